using System.Xml.Linq;
using Engine;
using SkiaSharp;

namespace ContentTool;

/// <summary>Makes the photos that players and bots show beside their names, out of the footballers' portraits.</summary>
internal static class ProfilePictures
{
    /// <summary>Large enough for two players who stand face to face before a match.</summary>
    private const int Side = 520;
    private const float PortraitSide = 240;

    public static int Write(string content)
    {
        var pictures = Path.Combine(content, "pictures");
        var target = Directory.CreateDirectory(Path.Combine(content, "server", "profiles")).FullName;
        var portraits = Directory.GetFiles(Path.Combine(pictures, "portraits"), "*.svg");
        foreach (var portrait in portraits) Save(portrait, Path.Combine(target, Path.GetFileNameWithoutExtension(portrait)));
        // For players without a picture.
        Save(Path.Combine(pictures, "ui", "supporter.svg"), Path.Combine(target, "Photo_Profile_Default"));
        return portraits.Length + 1;
    }

    private static void Save(string portrait, string file)
    {
        using var stream = File.OpenRead(portrait);
        using var picture = Picture.Compose(PortraitSide, PortraitSide, string.Concat(XDocument.Load(stream).Root!.Elements()), portrait);
        using var bitmap = picture.Paint(Side / PortraitSide);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file + ".png", data.ToArray());
    }
}
