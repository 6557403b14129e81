/*
 * Checks two uses of the pointer: finding a point on a collider of a given layer, and keeping a
 * button from being clicked while a swipe is going on. The second test drives windows.Loop with
 * Point, which places the pointer and takes one step. It goes through the moments at which a
 * screen can disappear or appear during a touch. After each of them the button has to be
 * interactable.
 */
using System.Numerics;
using Engine;
using Engine.Container;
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
        // In the middle of the screen the pointer's ray runs along the camera's forward axis, so
        // the walls below are placed by distance alone.
        loop.Input.SetPointer(new Vector2(Screen.Width, Screen.Height) / 2, held: false);
        loop.Step();

        // The nearest wall of all is on the other layer and must not catch the ray.
        AddWall(5, Other);
        var far = AddWall(220, Pitch);
        // The only wall of the layer is 220 away, which is out of reach. A miss gives
        // Vector3.Zero.
        Assert.Equal(Vector3.Zero, input.GetMousePositionOn(Pitch));
        far.Position = camera.Transform.Forward * 40;
        AddWall(20, Pitch);
        // The wall at 20 is 2 thick, so its front face is at 19. It also wins over the one at 40,
        // which was there first.
        Assert.Equal(19, Vector3.Dot(input.GetMousePositionOn(Pitch), camera.Transform.Forward), 0.01f);

        Transform AddWall(float distance, int layer)
        {
            var wall = new SceneObject("Wall") { Layer = layer };
            wall.AddComponent<BoxCollider>().Size = new Vector3(50, 50, 2);
            wall.Transform.Position = camera.Transform.Forward * distance;
            return wall.Transform;
        }
    }

    [Fact]
    public void ASwipeKeepsItsButtonFromBeingClickedUntilItsEndOrThatOfItsScreen()
    {
        using var container = new DiContainer();
        container.Bind<HorizontalSwipeInputManager>().AsSingle();
        using var windows = new WindowStage();
        new SceneObject("Camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        new SceneObject("Input").AddComponent<InputManager>();
        var swipes = container.Resolve<HorizontalSwipeInputManager>();
        swipes.Register();
        var screen = new SceneObject("Screen");
        // The blocker is injected by hand with the container that holds the single swipe manager,
        // so both work on the same touch.
        container.Inject(screen.AddComponent<HorizontalSwipeUIClickBlocker>());
        var tab = new SceneObject("Tab").AddComponent<Button>();

        Swipe();
        // Lifting the finger ends the swipe and gives the button back.
        Point(0.9f, held: false);
        Assert.True(tab.Interactable);

        // The player has gone on to another tab before he lifts his finger.
        Swipe();
        // The finger is still down, so no end of the swipe will be heard. Unregistering and
        // destroying the screen have to release the button instead.
        swipes.Unregister();
        screen.Destroy();
        windows.Loop.Step();
        Assert.True(tab.Interactable);

        // Or before he moves it.
        Point(0.5f, held: false);
        swipes.Register();
        screen = new SceneObject("Screen");
        container.Inject(screen.AddComponent<HorizontalSwipeUIClickBlocker>());
        windows.Loop.Step();
        Point(0.5f, held: true);
        EventSystem.Current!.Selected = tab.Owner;
        screen.Destroy();
        windows.Loop.Step();
        // The swipe becomes one only now, after its screen is gone. No blocker is left to release
        // the button, so none may disable it.
        Point(0.9f, held: true);
        Assert.True(tab.Interactable);

        // Or before the next screen was there.
        screen = new SceneObject("Screen");
        container.Inject(screen.AddComponent<HorizontalSwipeUIClickBlocker>());
        windows.Loop.Step();
        Point(0.9f, held: false);
        swipes.Unregister();
        Point(0.9f, held: true);
        EventSystem.Current!.Selected = tab.Owner;
        // The finger went down while the manager was unregistered. The move that follows belongs
        // to a touch whose beginning it did not hear and must not count as a swipe.
        swipes.Register();
        Point(0.1f, held: true);
        Assert.True(tab.Interactable);

        // Presses in the middle, selects the tab and moves 0.4 of the width. The tab is selected
        // before the move because that is when it gets disabled.
        void Swipe()
        {
            Point(0.5f, held: true);
            EventSystem.Current!.Selected = tab.Owner;
            Point(0.9f, held: true);
            Assert.False(tab.Interactable);
        }

        // Takes x as a fraction of the screen's width. The step is needed for the new pointer
        // state to be noticed.
        void Point(float x, bool held)
        {
            windows.Loop.Input.SetPointer(new Vector2(Screen.Width * x, Screen.Height / 2), held);
            windows.Loop.Step();
        }
    }
}
