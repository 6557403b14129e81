/*
 * Checks that LogProcessor keeps log messages with their source place once it is initialized as
 * inside an editor, and not before. The processor is static, so Dispose removes the listener and
 * switches it back.
 */
using Engine;
using Foundation.Core;

namespace Foundation.Tests.Core;

public sealed class LogProcessorTests : IDisposable
{
    private sealed class Echo : ILogListener
    {
        /// <summary>
        /// Logs from inside a listener; Recent must not take this in, as the last assertion checks.
        /// </summary>
        public void Log(LogInfo info) => Engine.Log.Info("echo of " + info.Message);
    }

    private readonly GameLoop loop = new();
    private readonly Echo echo = new();

    public void Dispose()
    {
        LogProcessor.RemoveListener(echo);
        LogProcessor.LoggerProcessorInit(runsInEditor: false);
        loop.Dispose();
    }

    [Fact]
    public void MessagesAreKeptWithTheirPlaceInsideAnEditorOnly()
    {
        Log.Warning("unheard of");
        LogProcessor.LoggerProcessorInit(runsInEditor: true);
        LogProcessor.AddListener(echo);
        Log.Warning("Assets/one.txt(12,3): wrong");
        var mine = LogProcessor.Recent.Single(info => info.Message!.StartsWith("Assets/one.txt", StringComparison.Ordinal));
        Assert.Equal(("Assets/one.txt", 12), (mine.Callstack[0].FileName, mine.Callstack[0].LineNumber));
        Assert.Equal(nameof(MessagesAreKeptWithTheirPlaceInsideAnEditorOnly), mine.OriginatingSourceLocation!.MethodName);
        // The exception was thrown in Fail, so its own stack gives the origin, not the method that
        // logs it.
        Log.Exception(Assert.Throws<InvalidOperationException>(Fail), "a try");
        Assert.Equal(nameof(Fail), LogProcessor.Recent.Single(info => info.Message!.StartsWith("a try", StringComparison.Ordinal)).OriginatingSourceLocation!.MethodName);
        Assert.DoesNotContain(LogProcessor.Recent, info => info.Message == "unheard of" || info.Message!.StartsWith("echo", StringComparison.Ordinal));
    }

    private static void Fail() => throw new InvalidOperationException();
}
