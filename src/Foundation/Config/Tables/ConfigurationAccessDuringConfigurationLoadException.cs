/*
 * Tells a synchronous caller that the table it wants is still being loaded, instead of letting it
 * wait.
 */
namespace Foundation.Config;

public sealed class ConfigurationAccessDuringConfigurationLoadException(Type tableType) : Exception(
    $"The table type {tableType.FullName} was accessed while the configuration was being loaded, please use the async API to do this.");
