using Engine;

namespace Game.Match.Pitch;

/// <summary>How one footballer looks, whatever he wears.</summary>
[Serialized]
public sealed class FootballerLook
{
    public string Head = "oval", Beard = "", Hair = "crop", Behind = "", Worn = "";
    public Color Skin = Color.FromBytes(0xE0, 0xA3, 0x7E), HairColor = Color.FromBytes(0x3A, 0x24, 0x18), WornColor = Color.White;
    public Color EyeColor = Color.FromBytes(0x5A, 0x30, 0x18);

    /// <summary>How far his brows are drawn together: 1 looks fierce, below 0 they are arched.</summary>
    public float Frown;
    public bool HasLashes;

    /// <summary>On the back, 1 to 99.</summary>
    public int Number = 10;
}

/// <summary>The looks of all footballers, by product name.</summary>
public sealed class FootballerLooks : DataAsset
{
    private static readonly FootballerLook Unknown = new();

    [Serialized] public Dictionary<string, FootballerLook> Looks { get; private set; } = [];

    public FootballerLook Of(string productName) => Looks.GetValueOrDefault(productName, Unknown);
}
