using Engine;
using Foundation.Ui;
using Game.Footballers;

namespace Game.Tutorial;

/// <summary>That lesson is still to come, and could begin.</summary>
public sealed class IsFTUEPending : TutorialConditionBase
{
    [Serialized] private TutorialStepCollection tutorialsStepCollection = null!;

    public override bool IsValid() => tutorialsStepCollection.CanStart();
}

public sealed class IsUpgradeAvailable : TutorialConditionBase
{
    public override bool IsValid() => FootballersManager.Instance!.AllFootballers.Values.Exists(static footballer => footballer.IsUpgradeAvailable() && footballer.IsOwned());
}

/// <summary>A window that no class of this name makes is never open.</summary>
public sealed class IsWindowOpen : TutorialConditionBase
{
    [Serialized] private string windowTypeName = "";

    public override bool IsValid() => OpenWindow.Find(windowTypeName) is not null;
}
