using Engine;
using Game.Accounts;

namespace Game.Match.Phases;

public sealed class ScoreBoardView : Component
{
    public void Initialize(UserProfileData localProfile, UserProfileData opponentProfile) { }
    public void SetExitButtonCallback(Action callback) { }
    public void EnableUserStartsIndicator(bool isOpponentStart) { }
    public void DisableUserStartsIndicator() { }
}
