using System.Numerics;
using Engine;
using Foundation.Ui;

namespace Foundation.Tests.Ui;

public sealed class InputManagerTests : IDisposable
{
    private const int Pitch = 6, Other = 7;

    private readonly GameLoop loop = new();

    public void Dispose() => loop.Dispose();

    [Fact]
    public void ThePointerMeetsTheNearestColliderOfItsLayerWithinReach()
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        var input = new SceneObject("Input").AddComponent<InputManager>();
        loop.Input.SetPointer(new Vector2(Screen.Width, Screen.Height) / 2, held: false);
        loop.Step();

        AddWall(5, Other);
        var far = AddWall(220, Pitch);
        Assert.Equal(Vector3.Zero, input.GetMousePositionOn(Pitch));
        far.Position = camera.Transform.Forward * 40;
        AddWall(20, Pitch);
        Assert.Equal(19, Vector3.Dot(input.GetMousePositionOn(Pitch), camera.Transform.Forward), 0.01f);

        Transform AddWall(float distance, int layer)
        {
            var wall = new SceneObject("Wall") { Layer = layer };
            wall.AddComponent<BoxCollider>().Size = new Vector3(50, 50, 2);
            wall.Transform.Position = camera.Transform.Forward * distance;
            return wall.Transform;
        }
    }
}
