/*
 * Builds ten columns of fifty cells on a canvas and measures a loop step while they rest, move,
 * and change text and size. AddColumn collects the cells and labels in two lists, through which
 * the measurements reach them without searching the tree. The last measurement copies and destroys
 * a loaded template on the same canvas.
 */
using System.Numerics;
using Engine;

namespace Bench.Ui;

/// <summary>A canvas with 500 labelled pictures in columns: at rest, and while all of it moves and changes. No window is needed.</summary>
internal sealed class WidgetBenchmark : IBenchmark
{
    private readonly List<RectTransform> cells = [];
    private readonly List<Label> labels = [];
    private static readonly string[] Texts = ["12", "345", "6 789"];

    public void Run(Measure measure)
    {
        using var loop = new GameLoop();
        var canvas = new SceneObject("canvas");
        canvas.AddComponent<Canvas>();
        for (var column = 0; column < 10; column++) AddColumn(canvas);
        var frame = 0;

        measure.Alone("500 widgets at rest", () => loop.Step(), 200);
        measure.Alone("500 widgets move", () =>
        {
            frame++;
            // Odd frames go one unit left and even ones back, so each cell changes in every frame
            // but does not drift away.
            foreach (var cell in cells) cell.AnchoredPosition += new Vector2(frame % 2 == 0 ? 1 : -1, 0);
            loop.Step();
        }, 200);
        measure.Alone("500 widgets get new texts and sizes", () =>
        {
            frame++;
            // The counter runs on from the measurement before. Each frame takes the next of three
            // texts of different length, and the height alternates between 30 and 31, so no frame
            // repeats the values of the last.
            foreach (var label in labels) label.Text = Texts[frame % 3];
            foreach (var cell in cells) cell.SizeDelta = new Vector2(100, 30 + frame % 2);
            loop.Step();
        }, 50);

        // Loaded outside the measurement, which then covers only the copy, its destruction and a
        // step.
        var card = loop.Assets.Load<Template>("ui/card-small").Result!;
        measure.Alone("copy and destroy a card of 30 objects", () =>
        {
            card.Copy(canvas).Destroy();
            loop.Step();
        }, 50);
    }

    private void AddColumn(SceneObject canvas)
    {
        var column = new SceneObject("column");
        column.SetParent(canvas);
        column.AddComponent<VerticalLayout>().Spacing = 4;
        for (var i = 0; i < 50; i++)
        {
            var cell = new SceneObject("cell");
            cell.SetParent(column);
            cell.AddComponent<Image>();
            // The cast throws unless the cell has a RectTransform by now.
            cells.Add((RectTransform)cell.Transform);
            var label = new SceneObject("label");
            label.SetParent(cell);
            labels.Add(label.AddComponent<Label>());
        }
    }
}
