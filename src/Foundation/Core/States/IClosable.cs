namespace Foundation.Core;

/// <summary>A state that the back button asks to end. It may ask the player first.</summary>
public interface IClosable
{
    void RequestToExit();
}
