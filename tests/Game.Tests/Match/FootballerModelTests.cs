using System.Numerics;
using Engine;
using Game.Footballers;
using Game.Match.Pitch;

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
        applier.UpdateMeshColor(new Forward(), kit);
        Assert.Equal([kit.FootballerShoesMaterial, null, kit.FootballerShirtMaterial, null, kit.FootballerShortsMaterial, kit.FootballerSocksMaterial], body.SharedMaterials);
        Assert.Null(body.GlovesMaterial);

        applier.UpdateMeshColor(new GoalKeeper(), kit);
        Assert.Equal(
            [kit.GoalKeeperShoesMaterial, kit.GoalKeeperSleevesMaterial, kit.GoalKeeperShirtMaterial, null, kit.GoalKeeperShortsMaterial, kit.GoalKeeperSocksMaterial],
            body.SharedMaterials);
        Assert.Same(kit.GoalKeeperGlovesMaterial, body.GlovesMaterial);
    }

    [Fact]
    public void OneOpponentTurnsIntoASilhouetteAndLeavesHisTeamAlone()
    {
        var kit = Load<TeamMaterials>("footballers/kit-away");
        model.GetComponent<FootballerKitApplier>()!.SetFootballerMaterials(kit);
        var silhouette = model.GetComponent<FootballerSilhouetteApplier>()!;
        silhouette.Initialize(isOpponent: true);
        silhouette.ConvertToSilhouette();
        Assert.Equal((15, false), (body.Owner.Layer, body.IsOpaque));
        Assert.Equal(1, kit.FootballerShirtMaterial!.GetColor(BaseColor).A);

        silhouette.ConvertToOpaque();
        Assert.All(body.OwnMaterials, material => Assert.Equal(1, material.GetColor(BaseColor).A));
        Assert.True(body.IsOpaque);
    }

    [Fact]
    public void EveryFootballerHasALookThatCanBeBuilt()
    {
        var (looks, shape) = (Load<FootballerLooks>("footballers/looks"), Load<BodyShape>("footballers/body"));
        foreach (var footballer in Load<DataAsset>("data/footballers") is Footballers all ? all.Values : [])
        {
            var look = looks.Looks[footballer.ProductName];
            Assert.Contains(look.Head, shape.Heads.Keys);
            Assert.True(look.Hair == "bald" || shape.Hairs.ContainsKey(look.Hair), $"{footballer.ProductName}: {look.Hair}");
            Assert.InRange(look.Number, 1, 99);
        }
    }

    [Fact]
    public void SignsTurnToTheCameraWhereverTheyHang()
    {
        var camera = Load<Template>("pitch/camera").Copy().Transform;
        var sign = new SceneObject("sign").AddComponent<UILookAt>();
        sign.Transform.Position = new Vector3(3, 2, 1);
        loop.Step();
        Assert.True(Vector3.Distance(camera.Forward, sign.Transform.Forward) < 1e-4f);
        Assert.True(Vector3.Distance(camera.Up, sign.Transform.Up) < 1e-4f);
    }
}
