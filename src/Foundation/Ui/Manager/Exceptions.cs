/*
 * Failures of the UI manager: used before Initialize, given an unregistered type, or unable to
 * load.
 */
namespace Foundation.Ui;

internal sealed class NotInitializedException(string message) : Exception(message);

internal sealed class NotRegisteredException(string message) : Exception(message);

internal sealed class TaskCanceledOrFaultedException(string message, Exception? cause) : Exception(message, cause);
