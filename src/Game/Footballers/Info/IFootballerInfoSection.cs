namespace Game.Footballers;

/// <summary>A part of the footballer's window that fills itself. It hides what the footballer does not have.</summary>
public interface IFootballerInfoSection
{
    void Initialize(FootballerInfoWindowData windowData, FootballerInfoPopupVisual infoPopupVisual);
}
