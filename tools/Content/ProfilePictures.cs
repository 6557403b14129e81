using Engine;
using SkiaSharp;

namespace ContentTool;

/// <summary>Makes the small photos that players and bots show beside their names, out of the footballers' portraits.</summary>
internal static class ProfilePictures
{
    private const int Side = 130;
    private const float PortraitSide = 240;

    /// <summary>For players without a picture: somebody in the dark.</summary>
    private const string Nobody = "Photo_Profile_Default";

    public static int Write(string content)
    {
        var target = Directory.CreateDirectory(Path.Combine(content, "server", "profiles")).FullName;
        var portraits = Directory.GetFiles(Path.Combine(content, "pictures", "portraits"), "*.svg");
        foreach (var file in portraits)
        {
            using var stream = File.OpenRead(file);
            var drawing = System.Xml.Linq.XDocument.Load(stream).Root!;
            Save(string.Concat(drawing.Elements()), Path.Combine(target, Path.GetFileNameWithoutExtension(file)));
        }
        Save("""
            <use href="#neck" width="240" height="240" color="#3B6E8F"/><use href="#shirt" width="240" height="240" color="#3B6E8F"/>
            <use href="#ears" width="240" height="240" color="#3B6E8F"/><use href="#head-oval" width="240" height="240" color="#3B6E8F"/>
            """, Path.Combine(target, Nobody));
        return portraits.Length + 1;
    }

    private static void Save(string body, string file)
    {
        using var picture = Picture.Compose(PortraitSide, PortraitSide, body, file);
        using var bitmap = picture.Paint(Side / PortraitSide);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file + ".png", data.ToArray());
    }
}
