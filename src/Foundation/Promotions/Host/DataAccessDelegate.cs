/*
 * Lets rules ask for facts such as version and platform through a number. Register fills the table
 * once, from the constructor, and Execute calls the method found there.
 */
using Engine;

namespace Foundation.Promotions;

public delegate object? DataAccessWrapperMethod(object?[] parameters);

/// <summary>Answers the questions of rules, by number. They are asked often: answers must be cheap.</summary>
public class DataAccessDelegate
{
    private readonly Dictionary<int, DataAccessWrapperMethod> methods = [];

    public DataAccessDelegate() => Register();

    /// <summary>Null for an unknown number.</summary>
    public object? Execute(int methodId, object?[] parameters) => methods.GetValueOrDefault(methodId)?.Invoke(parameters);

    protected virtual void Register()
    {
        RegisterMethod(40, static _ => VersionPart(0), "ClientVersionMajor");
        RegisterMethod(50, static _ => VersionPart(1), "ClientVersionMinor");
        RegisterMethod(60, static _ => VersionPart(2), "ClientVersionPatch");
        RegisterMethod(100, static _ => OperatingSystem.IsMacOS() ? "OSX" : OperatingSystem.IsWindows() ? "Windows" : "LinuxPlayer", "Platform");
        RegisterMethod(210, static parameters => RandomInt(parameters), "RandomInt");
    }

    /// <param name="name">Says what it asks.</param>
    protected void RegisterMethod(int id, DataAccessWrapperMethod method, string name)
    {
        // A number can be given only once, so a subclass must choose free ones; the name serves
        // only this message.
        if (!methods.TryAdd(id, method)) throw new ArgumentException($"\"{name}\": the number {id} is taken.");
    }

    /// <summary>
    /// For version "2.5" the parts are "2", "5" and, for the missing third, an empty string.
    /// </summary>
    private static string VersionPart(int index) => App.Version.Split('.').ElementAtOrDefault(index) ?? "";

    /// <summary>
    /// Both bounds must be ints in order, or the answer is null. For 3 and 5 it adds
    /// Chance.Below(3) to 3.
    /// </summary>
    private static object? RandomInt(object?[] parameters) => parameters is [int least, int most] && least <= most ? least + Chance.Below(most - least + 1) : null;
}
