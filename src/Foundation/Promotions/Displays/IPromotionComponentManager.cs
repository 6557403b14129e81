using Engine;

namespace Foundation.Promotions;

/// <summary>Beside a promotion component: brings its layouts on the screen and takes them away.</summary>
public interface IGenericPromotionComponentManager;

public interface IPromotionComponentManager : IGenericPromotionComponentManager
{
    /// <returns>Whether it is on the screen now.</returns>
    bool ShowDisplay(SceneObject displayHolder);

    /// <param name="forceExit">At once, without a farewell.</param>
    void RemoveDisplay(bool forceExit);
}

public interface IPromotionCyclicTableComponentManager : IGenericPromotionComponentManager
{
    /// <returns>Whether it is on the screen now.</returns>
    bool SwitchDisplay(SceneObject displayHolder, DisplayDirection direction);

    void RemoveTable();
    void OnNextOfferButtonClick();
    void OnPreviousOfferButtonClick();
}

/// <summary>Carried by components that go from offer to offer.</summary>
public interface IPromotionComponentAutoCycling;

/// <summary>Where a display slides in from.</summary>
public enum DisplayDirection
{
    FromTop = 0,
    FromBottom = 10,
    FromLeft = 20,
    FromRight = 30,
}
