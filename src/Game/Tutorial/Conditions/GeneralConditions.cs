using Engine;
using Game.Footballers;

namespace Game.Tutorial;

/// <summary>That lesson is still to come, and could begin.</summary>
public sealed class IsFTUEPending : TutorialConditionBase
{
    [Serialized] private TutorialStepCollection tutorialsStepCollection = null!;

    public override bool IsValid() => tutorialsStepCollection.CanStart();
}

/// <summary>Of somebody in the player's deck: the lesson shows it there.</summary>
public sealed class IsUpgradeAvailable : TutorialConditionBase
{
    public override bool IsValid()
    {
        var decks = TutorialManager.Instance.Resolve<DeckManager>();
        return FootballersManager.Instance!.AllFootballers.Values.Exists(footballer => footballer.IsUpgradeAvailable() && decks.IsInDeck(0, footballer.Id));
    }
}

/// <summary>A window that no class of this name makes is never open.</summary>
public sealed class IsWindowOpen : TutorialConditionBase
{
    [Serialized] private string windowTypeName = "";

    public override bool IsValid() => OpenWindow.Find(windowTypeName) is not null;
}
