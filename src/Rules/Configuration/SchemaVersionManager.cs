namespace Rules.Configuration;

public static class SchemaVersionManager
{
    private static readonly Version MinimumCompatibleGeneratorVersion = new(0, 4, 0);
    private static readonly Version MaxCompatibleGeneratorVersion = new(2, 0, 0);

    /// <summary>A version that leaves a component out is lower than any that has it.</summary>
    public static bool IsCompatibleVersion(Version version) =>
        version >= MinimumCompatibleGeneratorVersion && version < MaxCompatibleGeneratorVersion;
}
