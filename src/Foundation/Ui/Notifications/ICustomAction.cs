namespace Foundation.Ui;

/// <summary>A control that says when the player has used it.</summary>
public interface ICustomAction
{
    event Action? CustomAction;
}
