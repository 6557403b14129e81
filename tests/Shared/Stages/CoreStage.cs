using Engine;

namespace Shared;

/// <summary>An engine without a window, with the application core in place and a data folder of its own.</summary>
public abstract class CoreStage : IDisposable
{
    private readonly string formerFolder = App.DataFolder;

    protected CoreStage()
    {
        App.DataFolder = DataFolder;
        Loop = new GameLoop();
    }

    protected string DataFolder { get; } = Directory.CreateTempSubdirectory().FullName;

    protected GameLoop Loop { get; }

    public void Dispose()
    {
        Loop.Dispose();
        App.DataFolder = formerFolder;
        Directory.Delete(DataFolder, true);
        GC.SuppressFinalize(this);
    }
}
