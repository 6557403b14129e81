/*
 * Builds one row per entry of ZoDebugger.Options when it opens and destroys the rows when it
 * closes, so each opening shows the options and values of that moment. The serialized label,
 * button and value row are models that AddRow duplicates, and the copies are kept in rows for
 * Close to clear. An option with a Run becomes a button; the others get a switch or a text field
 * that writes back through the option's Set.
 */
using System.Globalization;
using Engine;
using Foundation.Core;

namespace Desktop;

/// <summary>Shows what objects offer to developers, by category. F12 opens and closes it in runs that were started for debugging; Escape closes it, too.</summary>
public sealed class DebugPanel : Component
{
    [Serialized] private SceneObject panel = null!;
    [Serialized] private Label category = null!;
    [Serialized] private Button action = null!;
    [Serialized] private RectTransform value = null!;

    private readonly List<SceneObject> rows = [];

    /// <summary>Stays until the program ends.</summary>
    public static void Add() =>
        GameLoop.Current.Assets.Load<Template>("debug/panel").Result?.Copy().KeepAcrossScenes();

    public void Open()
    {
        // The ordinal comparer keeps the order of categories the same under each system language.
        // OrderBy is stable, so options of equal SortPriority stay in the order in which
        // ZoDebugger lists them.
        foreach (var group in ZoDebugger.Options.GroupBy(option => option.Category).OrderBy(group => group.Key, StringComparer.Ordinal))
        {
            AddRow(category).Text = group.Key;
            foreach (var option in group.OrderBy(option => option.SortPriority)) AddOption(option);
        }
        panel.SetActive(true);
    }

    public void Close()
    {
        panel.SetActive(false);
        foreach (var row in rows) row.Destroy();
        rows.Clear();
    }

    protected override void OnFrame()
    {
        var input = GameLoop.Current.Input;
        // The two cases exclude each other within a frame; otherwise the F12 press that closes the
        // panel would open it again at once.
        if (panel.ActiveSelf)
        {
            // What the panel hides must not go back meanwhile, nor be touched: its own buttons have had the press.
            input.TakePointerPress();
            if (input.Take(Key.Escape) || input.WentDown(Key.F12)) Close();
        }
        else if (input.WentDown(Key.F12))
        {
            Open();
        }
    }

    private void AddOption(DebugOption option)
    {
        // This case returns before Get, Set or ValueType is looked at, so an option with a Run can
        // leave them null.
        if (option.Run is { } run)
        {
            var button = AddRow(action);
            button.GetComponent<ButtonFace>()!.Text = option.Name;
            button.Clicked += run;
            return;
        }
        var row = AddRow(value).Owner;
        row.Find("Name")!.GetComponent<Label>()!.Text = option.Name;
        if (option.ValueType == typeof(bool)) ShowSwitch(row.Find("Switch")!, option);
        else ShowField(row.Find("Field")!, option);
    }

    private static void ShowSwitch(SceneObject place, DebugOption option)
    {
        var toggle = place.GetComponent<Toggle>()!;
        // Shows the present value without raising Changed, so opening the panel sets no option.
        toggle.SetIsOnWithoutNotify(option.Get!() is true);
        toggle.Changed += on => option.Set!(on);
        place.SetActive(true);
    }

    private static void ShowField(SceneObject place, DebugOption option)
    {
        var field = place.GetComponent<InputField>()!;
        Show();
        field.Submitted += text =>
        {
            try
            {
                option.Set!(ContentValues.Parse(text, option.ValueType!));
            }
            catch (FormatException e)
            {
                Log.Warning($"{option.Name}: {e.Message}");
            }
            // Runs after success and failure alike: refused text gives way to the value still in
            // force, and accepted text to the value as the option now reports it.
            Show();
        };
        place.SetActive(true);

        void Show() => field.Text = Convert.ToString(option.Get!(), CultureInfo.InvariantCulture) ?? "";
    }

    private T AddRow<T>(T model) where T : Component
    {
        var row = model.Owner.Duplicate();
        row.SetActive(true);
        // Close destroys just what is listed here, so a copy left out would remain in the panel
        // after closing.
        rows.Add(row);
        return row.GetComponent<T>()!;
    }
}
