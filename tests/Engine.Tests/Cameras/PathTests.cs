/*
 * Checks the geometry of waypoint paths, the carts that ride on them, and reading both paths and
 * cameras from templates. PointAt takes a position counted in waypoints and gives a world point,
 * while a cart's Position is a distance along the path and is held within its Length. Carts move
 * during Loop.Frame, so tests set path and speed first, pass frames, and then compare transforms.
 */
using System;
using System.Numerics;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Engine.Tests;

public class PathTests
{
    /// <summary>
    /// Scene objects are created and frames run on the test's thread, so it is made the engine's
    /// main thread first.
    /// </summary>
    public PathTests() => MainThread.Adopt();

    static WaypointPath Make(bool looped, params Vector3[] points)
    {
        var path = new SceneObject("path").Add<WaypointPath>();
        (path.Looped, path.Waypoints) = (looped, points);
        return path;
    }

    static WaypointPath Circle(float radius) => Make(true, new(radius, 0, 0), new(0, 0, radius), new(-radius, 0, 0), new(0, 0, -radius));

    static void Near(Vector3 wanted, Vector3 found, float by = 0.001f) =>
        Assert.True(Vector3.Distance(wanted, found) <= by, $"{found} instead of {wanted}");

    [Fact]
    public void Four_points_make_a_circle_and_loops_take_any_number()
    {
        var path = Circle(3);
        // Runs from one round before the start to one after. Straight lines between the points
        // would dip to a radius of 2.12, below the bound.
        for (float at = -4; at < 8; at += 0.125f)
            Assert.InRange(path.PointAt(at).Length(), 2.9f, 3.001f);
        Near(path.PointAt(3.5f), path.PointAt(-0.5f));
        Near(path.PointAt(1), path.PointAt(9));
        // A circle of radius 3 measures 18.85 around.
        Assert.InRange(path.Length, 18, 19);
    }

    [Theory]
    [InlineData(false, 0, 0f)]
    [InlineData(false, 1, 0f)]
    [InlineData(true, 1, 0f)]
    [InlineData(true, 4, 0f)]
    [InlineData(false, 2, 5f)]
    public void Paths_that_lead_nowhere_hold_their_cart(bool looped, int count, float length)
    {
        // All points lie at the origin, so even a loop of four has length 0. The case with length
        // 5 gets two distinct points instead.
        var path = Make(looped, new Vector3[count]);
        if (length > 0)
            path.Waypoints = [default, new(0, 0, length)];
        Assert.Equal(length, path.Length, 3);
        var cart = new SceneObject("cart").Add<PathCart>();
        (cart.Path, cart.Speed) = (path, float.MaxValue);
        Loop.Frame(0.03);
        Loop.Frame(0.03);
        // The enormous speed must end exactly at the path's end, which is also 0 for a path
        // without extent.
        Assert.Equal(path.Length, cart.Position);
        Near(new(0, 0, length), cart.Transform.Position);
        // Without extent there is no direction to face, and normalizing a zero vector would put
        // NaN into the rotation.
        Assert.False(float.IsNaN(cart.Transform.Rotation.X));
    }

    [Fact]
    public void A_cart_goes_at_even_speed_looks_ahead_and_stays_on_a_path_that_moves()
    {
        // Gaps of 1, 8 and about 8.5 units: moving by waypoint number would make the speed jump,
        // moving by distance does not.
        var path = Make(false, default, new(0, 0, 1), new(0, 0, 9), new(8, 0, 12));
        var cart = new SceneObject("cart").Add<PathCart>();
        (cart.Path, cart.Speed) = (path, 4);
        var last = cart.Transform.Position;
        for (int i = 0; i < 30; i++)
        {
            Loop.Frame(0.05);
            // 4 units per second over 0.05 s is 0.2. The straight distance may be slightly less
            // where the path bends.
            Assert.InRange(Vector3.Distance(last, cart.Transform.Position), 0.19f, 0.202f);
            Assert.InRange(Vector3.Dot(Vector3.Normalize(cart.Transform.Position - last), cart.Transform.Forward), 0.98f, 1.01f);
            last = cart.Transform.Position;
        }
        cart.Speed = 1000;
        Loop.Frame(0.05);
        Near(new(8, 0, 12), cart.Transform.Position);
        // The cart already stands at the end and has nowhere left to go, yet it must be placed
        // again each frame to follow the path.
        path.Transform.Position = new(0, 5, 0);
        Loop.Frame(0.05);
        Near(new(8, 5, 12), cart.Transform.Position);
        Assert.Equal(1, cart.Position / path.Length);
    }

    [Fact]
    public void Paths_and_virtual_cameras_are_authored_in_templates()
    {
        // The delegate finds nothing, so references such as "#way" have to be resolved from ids
        // inside the template itself.
        var reader = new TemplateReader("boat", (_, _) => null);
        var template = reader.Read(JObject.Parse("""
            { "name": "boat", "children": [
              { "name": "way", "id": "way", "position": [0, 1, 0],
                "components": [{ "type": "WaypointPath", "Looped": true, "Waypoints": [[0, 0, 0], [4, 0, 0], [4, 0, 4]] }] },
              { "name": "view", "components": [
                { "type": "VirtualCamera", "FieldOfView": 40, "LookAt": "#way" }, { "type": "CameraOnPath", "Path": "#way", "Position": 1 }, "CameraAim"] }] }
            """));
        Assert.Empty(reader.Problems);
        var boat = EngineObject.Instantiate(template);
        var body = boat.GetInChildren<CameraOnPath>();
        // The reference must lead to the path inside the new boat, not to the one in the template.
        Assert.Same(boat.Transform, body.Path.Transform.Parent);
        Assert.True(body.Path.Looped);
        // Waypoint 1 is (4, 0, 0) in the path's own space, and the path object is raised by 1.
        Near(new(4, 1, 0), body.Path.PointAt(body.Position));
        EngineObject.DestroyNow(boat);
    }
}
