/*
 * The possible answers of an action, and what it is given.
 */
namespace Foundation.Promotions;

public enum ActionResult
{
    Success,

    /// <summary>It is told later.</summary>
    Delayed,

    Fail,
}

public readonly record struct ActionParameters(Offer Offer, string ActionConfigParameter);
