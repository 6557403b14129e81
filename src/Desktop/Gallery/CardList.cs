/*
 * Fills a virtual list with invented cards whose contents are computed from the item's index
 * alone, so a card looks the same whichever holder shows it. OnStarted loads the pictures and then
 * sets the number of items. CreateHolder makes a Card from the template, and UpdateHolder writes
 * the texts and pictures for the index that the holder has at that time.
 */
using Engine;

namespace Desktop;

/// <summary>Shows how a list of many cards scrolls.</summary>
public sealed class CardList : VirtualList<ListParameters, CardList.Card>
{
    private static readonly string[] Rarities = ["common", "rare", "epic", "legendary"];
    private static readonly string[] Positions = ["forward", "defender", "midfielder", "goalkeeper"];

    [Serialized] private Template card = null!;
    [Serialized] private int count = 0;

    private Picture[] portraits = [];
    private Picture[] frames = [];
    private Picture[] fronts = [];
    private Picture[] badges = [];

    protected override void OnStarted()
    {
        var assets = GameLoop.Current.Assets;
        // GetFiles promises no order; sorting gives an index the same portrait in each run.
        portraits = [.. Directory.GetFiles(Path.Combine(assets.ContentFolder, "pictures/portraits")).Order().Select(file => Load($"portraits/{Path.GetFileNameWithoutExtension(file)}"))];
        frames = [.. Rarities.Select(rarity => Load($"cards/small-{rarity}"))];
        fronts = [.. Rarities.Select(rarity => Load($"cards/small-front-{rarity}"))];
        badges = [.. Positions.Select(position => Load($"icons#i-{position}"))];
        // Must follow the loading: UpdateHolder indexes these arrays and divides by the lengths of
        // two of them, so they may not be empty.
        ResetItems(count);

        Picture Load(string name) => assets.Load<Picture>($"pictures/{name}").Result!;
    }

    protected override Card CreateHolder(int index)
    {
        var holder = new Card();
        holder.Create(card, Content!, index);
        return holder;
    }

    protected override void UpdateHolder(Card holder)
    {
        var i = holder.ItemIndex;
        // Scatters the rarities instead of cycling through them: indices 0 to 6 give 0, 3, 3, 2,
        // 2, 2, 1, and the pattern repeats after 11. The last remainder must match the number of
        // Rarities, as it indexes frames and fronts.
        var rarity = i * 7 % 11 % 4;
        holder.Frame.Picture = frames[rarity];
        holder.Front.Picture = fronts[rarity];
        holder.Portrait.Picture = portraits[i % portraits.Length];
        holder.Position.Picture = badges[i % badges.Length];
        holder.Name.Text = $"No. {i + 1}";
        holder.Level.Text = $"{i % 12 + 1}";
        // Each stat has its own factor, so the four numbers of a card differ in their course.
        // Index 2 gives 12 for the first stat and 14 for the second; the range is 1 to 17.
        for (var stat = 0; stat < holder.Stats.Length; stat++) holder.Stats[stat].Text = $"{(i * (stat + 3) + 5) % 17 + 1}";
        // The f makes this a float division. With whole numbers, each remainder below 9 would give
        // 0.
        holder.Cards.Value = i % 10 / 9f;
        holder.CardsText.Text = $"{i % 10}/9";
    }

    public sealed class Card : ItemHolder
    {
        public Image Frame { get; private set; } = null!;
        public Image Front { get; private set; } = null!;
        public Image Portrait { get; private set; } = null!;
        public Image Position { get; private set; } = null!;
        public Label Name { get; private set; } = null!;
        public Label Level { get; private set; } = null!;
        public Label[] Stats { get; private set; } = [];
        public Slider Cards { get; private set; } = null!;
        public Label CardsText { get; private set; } = null!;

        protected override void CollectViews()
        {
            Frame = Root.GetComponent<Image>()!;
            Front = Find<Image>("Front");
            Portrait = Find<Image>("Window/Portrait");
            Position = Find<Image>("Position");
            Name = Find<Label>("Name");
            Level = Find<Label>("Level/Text");
            // The order decides which factor a stat gets in UpdateHolder, from 3 for Attack to 6
            // for Block.
            Stats = [Find<Label>("Attack"), Find<Label>("Defend"), Find<Label>("Shoot"), Find<Label>("Block")];
            Cards = Find<Slider>("Cards");
            CardsText = Find<Label>("Cards/Text");
        }

        private T Find<T>(string path) where T : class => Root.Owner.Find(path)!.GetComponent<T>()!;
    }
}
