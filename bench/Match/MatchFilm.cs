using System.Globalization;
using Engine;
using Game.Match.Phases;

namespace Bench.Match;

/// <summary>Saves pictures of rounds as the game shows them, always in the same steps of a sixtieth of a second: to look at a moment frame by frame.</summary>
internal static class MatchFilm
{
    private const double Frame = 1 / 60.0;

    /// <param name="arguments">The folder for the pictures, the stadium's number, the seed, the first and the last round, and how many frames lie between two pictures.</param>
    public static void Run(string[] arguments)
    {
        var folder = Directory.CreateDirectory(arguments[0]).FullName;
        var numbers = arguments.Skip(1).Select(text => int.Parse(text, CultureInfo.InvariantCulture)).ToArray();
        var (first, last, every) = (numbers[2], numbers[3], numbers[4]);
        using var window = new DesktopWindow("Film", 540, 960);
        window.Pace.ShortestFrame = 0;
        using var stage = new MatchStage(numbers[0], (ulong)numbers[1], window);
        while (stage.Match.Round < last && !stage.Match.IsOver)
        {
            stage.Prepare();
            if (stage.Match.Round >= first) Show(stage, window, folder, every);
        }
        foreach (var error in stage.Errors) Console.WriteLine(error);
    }

    private static void Show(MatchStage stage, DesktopWindow window, string folder, int every)
    {
        var finished = stage.Server.FinishedAnimations;
        stage.States.TransitionTo<PvPRoundResultState>();
        for (var frame = 0; stage.Server.FinishedAnimations == finished && frame < 60 * 90; frame++)
        {
            if (frame % every == 0) window.SaveScreenshotAsync(Path.Combine(folder, $"{stage.Match.Round}-{frame:0000}.png")).Forget();
            window.Step(stage.Loop, Frame);
            PictureBaker.Current.Finish(1);
        }
        stage.LeaveRound();
    }
}
