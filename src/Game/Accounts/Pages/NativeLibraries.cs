namespace Game.Accounts;

/// <summary>
/// The functions of the company's native libraries, by library and name. On the desktop each is a method of the game that the program
/// registers at its start; a function that is missing fails at its call.
/// </summary>
public static class NativeLibraries
{
    private static readonly Dictionary<(string Library, string Function), Delegate> Functions = [];

    public static void Register(string library, string function, Delegate implementation) => Functions[(library, function)] = implementation;

    public static T Get<T>(string library, string function) where T : Delegate =>
        Functions.TryGetValue((library, function), out var found) && found is T typed
            ? typed
            : throw new EntryPointNotFoundException($"{library} has no function {function} of this form.");
}
