using Foundation.Core;
using Game.Match.Modes;

namespace Game.Match.Phases;

public abstract class PreparationState(ZoStatesManager statesManager) : ZoState(statesManager), IClosable
{
    public void Initialize(IKickoffHandler kickoffHandler) { }
    public void RequestToExit() { }
}
