/*
 * Tests how a footballer's model is dressed, and that the data describing his looks agrees with
 * his pictures. The constructor copies the model template, and the kit and silhouette tests then
 * change the materials on that one body. The looks test leaves the model aside and compares
 * tables, data, portraits and body shapes with each other. The last test covers signs that face
 * the camera.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Game.Footballers;
using Game.Match.Pitch;
using Rules.Configuration;
using Rules.Tables;

namespace Game.Tests.Match;

public sealed class FootballerModelTests : IDisposable
{
    private static readonly int BaseColor = ShaderProperty.Id("_BaseColor");

    private readonly GameLoop loop = new();
    private readonly SceneObject model;
    private readonly FootballerBody body;

    public FootballerModelTests()
    {
        model = Load<Template>("footballers/model").Copy();
        body = model.GetComponent<FootballerBody>()!;
    }

    public void Dispose() => loop.Dispose();

    private T Load<T>(string key) where T : class => loop.Assets.Load<T>(key).Result!;

    [Fact]
    public void KeepersWearGlovesAndSleevesOfTheirOwn()
    {
        var (kit, applier) = (Load<TeamMaterials>("footballers/kit-away"), model.GetComponent<FootballerKitApplier>()!);
        applier.UpdateMeshColor(new GoalKeeper(), kit);
        // The order of the slots matters: shoes, sleeves, shirt, one that the kit leaves empty,
        // shorts and socks.
        Assert.Equal(
            [kit.GoalKeeperShoesMaterial, kit.GoalKeeperSleevesMaterial, kit.GoalKeeperShirtMaterial, null, kit.GoalKeeperShortsMaterial, kit.GoalKeeperSocksMaterial],
            body.SharedMaterials);
        Assert.Same(kit.GoalKeeperGlovesMaterial, body.GlovesMaterial);

        // The same body, as on a pack's podium.
        applier.UpdateMeshColor(new Forward(), kit);
        // The body has just been a keeper's, so the sleeves and gloves must be taken off again. A
        // kit that only set its own materials would leave them on.
        Assert.Equal([kit.FootballerShoesMaterial, null, kit.FootballerShirtMaterial, null, kit.FootballerShortsMaterial, kit.FootballerSocksMaterial], body.SharedMaterials);
        Assert.Null(body.GlovesMaterial);
    }

    [Fact]
    public void OneOpponentTurnsIntoASilhouetteAndLeavesHisTeamAlone()
    {
        var kit = Load<TeamMaterials>("footballers/kit-away");
        model.GetComponent<FootballerKitApplier>()!.SetFootballerMaterials(kit);
        var silhouette = model.GetComponent<FootballerSilhouetteApplier>()!;
        // Whose side he is on must be known before he is converted.
        silhouette.Initialize(isOpponent: true);
        silhouette.ConvertToSilhouette();
        Assert.Equal((15, false), (body.Owner.Layer, body.IsOpaque));
        // The kit's materials are shared by the team. The shirt there keeps its full alpha because
        // the body fades materials of its own.
        Assert.Equal(1, kit.FootballerShirtMaterial!.GetColor(BaseColor).A);

        silhouette.ConvertToOpaque();
        Assert.All(body.OwnMaterials, material => Assert.Equal(1, material.GetColor(BaseColor).A));
        Assert.True(body.IsOpaque);
    }

    [Fact]
    public void EveryFootballerLooksAsOnHisCard()
    {
        var (looks, shape) = (Load<FootballerLooks>("footballers/looks"), Load<BodyShape>("footballers/body"));
        var (content, everybody) = (loop.Assets.ContentFolder, Load<Game.Footballers.Footballers>("data/footballers").Values);
        var rows = new TableFolder(Path.Combine(content, "Configurations")).Get<FootballerInfo>().Values;
        // Sorting both sides makes the order of the rows irrelevant; only ids and product names
        // have to agree.
        var inTables = rows.Select(row => (row.Id, row.ProductId)).Order().ToArray();
        var inData = everybody.Select(footballer => (footballer.Id, footballer.ProductName)).Order().ToArray();
        Assert.True(inTables.SequenceEqual(inData), $"Only in the tables: {string.Join(", ", inTables.Except(inData))}\nOnly in data/footballers.json: {string.Join(", ", inData.Except(inTables))}");
        foreach (var footballer in everybody)
        {
            Assert.True(File.Exists(Path.Combine(content, "server", "profiles", $"{footballer.ProductName}.png")), $"{footballer.ProductName} has no profile picture.");
            Assert.True(looks.Looks.TryGetValue(footballer.ProductName, out var look), $"footballers/looks.json lacks {footballer.ProductName}.");
            var portrait = File.ReadAllText(Path.Combine(content, "pictures", "portraits", $"{footballer.ProductName}.svg"));
            // Part looks in the portrait for a reference like #hair-curly and a color after it on
            // the same line, and returns "curly" with that color. Names beginning with shadow are
            // skipped, and a part that isn't found gives two empty strings.
            var hair = Part("hair").Name;
            // The product name stands on both sides so that a failure tells whose looks differ. A
            // portrait draws a bald head as hair called shine, which the looks call bald.
            Assert.Equal(
                (footballer.ProductName, Part("head").Name, Part("beard").Name, hair == "shine" ? "bald" : hair, Part("back").Name, Part("extra").Name, Color.Parse(Part("head").Color), Color.Parse(Part("hair").Color)),
                (footballer.ProductName, look.Head, look.Beard, look.Hair, look.Behind, look.Worn, look.Skin, look.HairColor));
            Assert.Contains(look.Head, shape.Heads.Keys);
            // A beard may be missing, as may what is behind or worn, but a head has to exist and
            // missing hair has to be called bald.
            Assert.Contains(look.Beard, shape.Beards.Keys.Append(""));
            Assert.Contains(look.Hair, shape.Hairs.Keys.Append("bald"));
            Assert.Contains(look.Behind, shape.Behinds.Keys.Append(""));
            Assert.Contains(look.Worn, shape.Worn.Keys.Append(""));
            Assert.InRange(look.Number, 1, 99);

            (string Name, string Color) Part(string kind) =>
                Regex.Match(portrait, $"""#{kind}-(?!shadow)(\w+)".* color="(#\w+)""") is { Success: true } found ? (found.Groups[1].Value, found.Groups[2].Value) : ("", "");
        }
    }

    [Fact]
    public void SignsTurnToTheCameraWhereverTheyHang()
    {
        var camera = Load<Template>("pitch/camera").Copy().Transform;
        var sign = new SceneObject("sign").AddComponent<UILookAt>();
        sign.Transform.Position = new Vector3(3, 2, 1);
        loop.Step();
        // The sign takes over the camera's own direction instead of pointing at its position,
        // which would give another result from this place off to the side.
        Assert.True(Vector3.Distance(camera.Forward, sign.Transform.Forward) < 1e-4f);
        Assert.True(Vector3.Distance(camera.Up, sign.Transform.Up) < 1e-4f);
    }
}
