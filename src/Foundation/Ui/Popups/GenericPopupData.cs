using System.Globalization;
using Engine;
using Foundation.Config;

namespace Foundation.Ui;

/// <summary>What a popup says and how its buttons look.</summary>
public sealed class GenericPopupData : DataAsset
{
    [Serialized] public string Title { get; set; } = "";

    /// <summary>May hold the tags of a rich text.</summary>
    [Serialized] public string Body { get; set; } = "";

    /// <summary>Shown above the text.</summary>
    [Serialized] public Picture? Picture { get; set; }

    [Serialized] public string ConfirmButton { get; set; } = "";

    /// <summary>None: the template's own.</summary>
    [Serialized] public Picture? ConfirmSprite { get; set; }
    [Serialized] public Color ConfirmTextColor { get; set; } = Color.FromBytes(8, 41, 33);

    [Serialized] public string CancelButton { get; set; } = "";
    [Serialized] public Picture? CancelSprite { get; set; }
    [Serialized] public Color CancelTextColor { get; set; } = Color.FromBytes(110, 46, 0);

    /// <summary>A question that code words itself. Each text may be a "@key".</summary>
    public static GenericPopupData CreateQuestion(string title, string body, string confirm, string cancel, string picture)
    {
        var question = Create<GenericPopupData>();
        (question.Title, question.Body, question.ConfirmButton, question.CancelButton) = (title, body, confirm, cancel);
        (question.ConfirmTextColor, question.CancelTextColor) = (Color.White, Color.Parse("#2B1138"));
        question.Picture = GameLoop.Current.Assets.Load<Picture>(picture).Result;
        return question;
    }

    /// <summary>The same popup with a number in the place of "{0}".</summary>
    public GenericPopupData WithNumber(int number) => With(number.ToString(CultureInfo.InvariantCulture));

    /// <summary>The same with a text.</summary>
    public GenericPopupData With(string value)
    {
        var copy = (GenericPopupData)MemberwiseClone();
        copy.Body = Captions.Translate(Body).Replace("{0}", value);
        return copy;
    }
}
