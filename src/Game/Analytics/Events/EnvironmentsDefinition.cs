namespace Game.Analytics;

/// <summary>The service's keys for each of its two environments. They are settings: the program fills them in, no value stands here.</summary>
public static class EnvironmentsDefinition
{
    private static readonly Dictionary<string, EnvironmentProperties> Environments = [];

    public static void Set(string environment, EnvironmentProperties properties) => Environments[environment] = properties;

    public static EnvironmentProperties? GetEnvironmentProperties(string environment) => Environments.GetValueOrDefault(environment);
}
