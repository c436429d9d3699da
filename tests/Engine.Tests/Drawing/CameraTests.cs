using System.Numerics;

namespace Engine.Tests;

public sealed class CameraTests : Stage
{
    readonly Camera camera;

    public CameraTests() => camera = new GameObject("camera").Add<Camera>();

    [Fact]
    public void Shows_the_highest_priority_and_blends_from_what_was_seen()
    {
        var far = Eye(new(1000, 0), size: 760, priority: 1);
        Steps(1);
        Assert.Equal(Vector2.Zero, Seen(new(1000, 0)));
        Assert.Equal(560 / 760f, Seen(new(1001, 0)).X, 3);

        camera.BlendTime = 0.5f;
        var near = Eye(new(0, 0), size: 560, priority: 2);
        Steps(1);
        Assert.Equal(0, Seen(new(1000, 0)).X, 2);               // nothing jumps
        Steps(15);
        Assert.Equal(500, camera.Object.World.X, 0);
        Steps(15);
        Assert.Equal(new(1000, 0), Seen(new(1000, 0)));

        near.Active = false;
        Steps(10);
        far.Snap();
        Steps(1);
        Assert.Equal(1000, camera.Object.World.X);
        camera.Cuts = true;
        near.Active = true;
        Steps(1);
        Assert.Equal(0, camera.Object.World.X);
    }

    [Fact]
    public void A_new_scene_is_not_blended_from_where_nobody_has_looked()
    {
        Eye(new(-300, 0), 560, 1);
        Steps(1);
        camera.Object.Destroy();
        var next = new GameObject("next").Add<Camera>();
        next.BlendTime = 1;
        Eye(new(500, 0), 560, 2);
        Steps(1);
        Assert.Equal(500, next.Object.World.X);
    }

    [Fact]
    public void Follows_with_a_hundredth_left_after_the_damping()
    {
        var walker = new GameObject("walker") { World = new(300, 0) };
        var eye = Eye(default, 560, 1);
        (eye.Follow, eye.Damping) = (walker, 0.8f);
        eye.Snap();
        Steps(1);
        Assert.Equal(300, camera.Object.World.X);
        walker.World = new(400, 0);
        Steps(48);
        Assert.Equal(399, camera.Object.World.X, 1);
        walker.Destroy();
        Steps(1);
        Assert.Equal(399, camera.Object.World.X, 1);
    }

    [Fact]
    public void Places_go_to_the_canvas_and_back()
    {
        Eye(new(100, 50), 1120, 0);
        Steps(1);
        Assert.Equal(new(50, 0), camera.ToCanvas(new(200, 50)));
        Assert.Equal(new(200, 50), camera.ToWorld(new(50, 0)));
    }

    Vector2 Seen(Vector2 world) => camera.ToCanvas(world);

    static VirtualCamera Eye(Vector2 at, float size, int priority)
    {
        var eye = new GameObject("eye") { World = at }.Add<VirtualCamera>();
        (eye.Size, eye.Priority) = (size, priority);
        return eye;
    }
}
