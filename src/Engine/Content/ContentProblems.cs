namespace Engine;

/// <summary>What is wrong with a content file. Reading goes on past a problem, so that one run tells all of them.</summary>
public sealed class ContentProblems(string file)
{
    private readonly List<string> all = [];

    public string File { get; } = file;

    public IReadOnlyList<string> All => all;

    /// <param name="line">0 when the problem belongs to the whole file.</param>
    public void Add(int line, string text)
    {
        var problem = line > 0 ? $"{File}({line}): {text}" : $"{File}: {text}";
        all.Add(problem);
        Log.Error(problem);
    }
}
