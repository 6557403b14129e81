using Foundation.Ui;

namespace Game.Match.Phases;

public sealed class ResolutionPhaseWindow : UIFoundationComponent;
