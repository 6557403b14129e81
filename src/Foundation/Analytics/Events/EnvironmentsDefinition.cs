namespace Foundation.Analytics;

/// <summary>The service's keys for each of its two environments. They are settings: the program fills them in, no value stands here.</summary>
public static class EnvironmentsDefinition
{
    private static readonly Dictionary<string, EnvironmentProperties> Environments = [];

    public static void Set(string environment, EnvironmentProperties properties) => Environments[environment] = properties;

    /// <summary>Null for any other name than "production" and "staging".</summary>
    public static EnvironmentProperties? GetEnvironmentProperties(string? environment) =>
        environment is null ? null : Environments.GetValueOrDefault(environment);
}
