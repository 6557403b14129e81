/*
 * Checks how a camera gets its place from virtual cameras through the blender, and how a
 * ParentConstraint follows its sources. Each test sets up scene objects, lets time pass with
 * loop.Step and only then reads Live or a Transform, because placement happens inside a step.
 * xUnit makes a new instance for each test, so loop and blender start afresh.
 */
using System.Numerics;
using Engine;

namespace Engine.Tests.Drawing;

public sealed class CameraTests : IDisposable
{
    private readonly GameLoop loop = new();
    private readonly CameraBlender blender = new SceneObject("camera").AddComponent<CameraBlender>();

    public void Dispose() => loop.Dispose();

    [Fact]
    public void TheCameraGoesToTheVirtualCameraThatWasSwitchedOnLast()
    {
        blender.Seconds = 1;
        var (far, near) = (NewCamera(new Vector3(0, 10, 0)), NewCamera(new Vector3(4, 10, 0)));
        near.Enabled = false;
        loop.Step(0.1);
        Assert.Equal((far, new Vector3(0, 10, 0)), (blender.Live, blender.Transform.Position));

        // All off for a moment, as when presets change.
        far.Enabled = false;
        near.Enabled = true;
        // Five steps of 0.1 are half of the 1 second blend, so X is halfway from 0 to 4. Six more
        // make 1.1 seconds, past the end, where X must be exactly 4.
        for (var i = 0; i < 5; i++) loop.Step(0.1);
        Assert.True(blender.IsBlending);
        Assert.Equal(2, blender.Transform.Position.X, 0.01f);
        for (var i = 0; i < 6; i++) loop.Step(0.1);
        Assert.Equal(4, blender.Transform.Position.X);

        // With near gone and far still off, no virtual camera is left, and the blender stays where
        // it was.
        near.Owner.Destroy();
        loop.Step(0.1);
        loop.Step(0.1);
        Assert.Equal(4, blender.Transform.Position.X);
    }

    [Fact]
    public void AVirtualCameraFollowsAndLooksAndTellsWhereItStands()
    {
        var runner = new SceneObject("runner");
        var camera = NewCamera(default);
        (camera.Follow, camera.FollowOffset, camera.LookAt) = (runner.Transform, new Vector3(0, 0, -5), runner.Transform);
        var listener = camera.Owner.AddComponent<Listener>();
        runner.Transform.Position = new Vector3(3, 0, 0);
        loop.Step();
        Assert.Equal(new Vector3(3, 0, -5), listener.Heard);
        Assert.Equal(0.5f, blender.GetComponent<Camera>()!.WorldToViewport(new Vector3(3, 0, 0)).X, 0.001f);

        // With Lag the camera covers only a small part of the way from 3 to 5 in 0.1 seconds.
        // CutToNext then drops the delay for the next step, though Lag is still 1.
        camera.Lag = 1;
        runner.Transform.Position = new Vector3(5, 0, 0);
        loop.Step(0.1);
        Assert.InRange(blender.Transform.Position.X, 3.1f, 3.5f);

        blender.CutToNext();
        loop.Step(0.1);
        Assert.Equal(5, blender.Transform.Position.X);
    }

    [Fact]
    public void TimelinesBorrowTheCameraForTheirShots()
    {
        var (usual, close) = (NewCamera(Vector3.Zero), NewCamera(Vector3.One));
        close.Enabled = false;
        var timeline = new Timeline();
        // The shot lasts from 0.2 to 0.7 seconds: four steps end inside it, ten end after it. Its
        // camera goes live although it is disabled.
        timeline.Tracks.Add(new CameraTrack { Name = "Camera", Shots = { new CameraShot { At = 0.2f, Seconds = 0.5f, Camera = "Close" } } });
        var player = new SceneObject("player").AddComponent<TimelinePlayer>();
        player.Bind("Camera", blender.Owner);
        player.Bind("Close", close.Owner);

        loop.Step(0.1);
        player.Play(timeline, TimelineEnd.Hold);
        for (var i = 0; i < 4; i++) loop.Step(0.1);
        Assert.Equal(close, blender.Live);
        for (var i = 0; i < 6; i++) loop.Step(0.1);
        Assert.Equal(usual, blender.Live);

        player.Play();
        for (var i = 0; i < 4; i++) loop.Step(0.1);
        player.Stop();
        loop.Step(0.1);
        Assert.Equal(usual, blender.Live);
    }

    [Fact]
    public void AConstrainedObjectIsWhereItsSourcesAre()
    {
        var (first, second, held) = (new SceneObject("first"), new SceneObject("second"), new SceneObject("held").AddComponent<ParentConstraint>());
        second.Transform.Position = new Vector3(4, 0, 0);
        second.Transform.Rotation = Rotations.Euler(0, 90, 0);
        held.AddSource(first.Transform);
        // The other source has the default weight of 1, so X is (0 * 1 + 4 * 3) / 4 = 3 and the
        // turn is 90 * 3 / 4 = 67.5 degrees.
        held.AddSource(second.Transform, 3);
        loop.Step();
        Assert.Equal(new Vector3(3, 0, 0), held.Transform.Position);
        Assert.Equal(67.5f, Rotations.Angle(Quaternion.Identity, held.Transform.Rotation), 0.1f);

        first.Destroy();
        loop.Step();
        Assert.Equal(second.Transform.Position, held.Transform.Position);
    }

    private static VirtualCamera NewCamera(Vector3 place)
    {
        var camera = new SceneObject("virtual").AddComponent<VirtualCamera>();
        camera.Transform.Position = place;
        return camera;
    }

    private sealed class Listener : Component, IVirtualCameraExtension
    {
        public Vector3 Heard { get; private set; }

        /// <summary>
        /// Heard keeps the value from the moment of the call, so the test also proves that the
        /// camera has been moved by then.
        /// </summary>
        public void OnCameraPlaced(VirtualCamera camera) => Heard = camera.Transform.Position;
    }
}
