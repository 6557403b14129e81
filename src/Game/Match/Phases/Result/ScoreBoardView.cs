/*
 * Fills the strip with both profiles, marks the side that starts, and offers a way out only once a
 * callback is given. OnCreated hides the exit button, so SetExitButtonCallback has to come after
 * it.
 */
using Engine;
using Game.Accounts;

namespace Game.Match.Phases;

/// <summary>The strip over the pitch: both players, who starts, and the way out.</summary>
public sealed class ScoreBoardView : Component
{
    [Serialized] private ScoreBoardStartIndicatorView localStartIndicator = null!, opponentStartIndicator = null!;
    [Serialized] private UserProfileView localUserProfileView = null!, opponentUserProfileView = null!;
    [Serialized] private Button exitButton = null!;

    public void Initialize(UserProfileData localProfile, UserProfileData opponentProfile)
    {
        localUserProfileView.Load(localProfile);
        opponentUserProfileView.Load(opponentProfile);
    }

    /// <summary>Without one there is no button.</summary>
    public void SetExitButtonCallback(Action callback)
    {
        exitButton.Owner.SetActive(true);
        // Added to those already there: a second call would make one click run both callbacks.
        exitButton.Clicked += callback;
    }

    public void EnableUserStartsIndicator(bool isOpponentStart)
    {
        // Exactly one side is lit: true stops the local indicator and plays the opponent's.
        localStartIndicator.ToggleIndicator(!isOpponentStart);
        opponentStartIndicator.ToggleIndicator(isOpponentStart);
    }

    public void DisableUserStartsIndicator()
    {
        localStartIndicator.ToggleIndicator(false);
        opponentStartIndicator.ToggleIndicator(false);
    }

    protected override void OnCreated() => exitButton.Owner.SetActive(false);
}
