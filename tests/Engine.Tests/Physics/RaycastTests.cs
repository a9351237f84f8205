/*
 * Checks rays against each shape of collider, the order and filters of hits, and the events of
 * triggers. Scene and physics are shared by the whole process, so the constructor, which xUnit
 * runs before each test, empties the active scene and makes a new root. Place then puts colliders
 * below that root, and the tests ask Physics directly or run frames to let triggers notice
 * changes.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Engine.Tests;

public class RaycastTests
{
    readonly SceneObject root;

    public RaycastTests()
    {
        MainThread.Adopt();
        // Taken from the end, as each destroyed root leaves the list at once.
        while (Scene.Active.Roots.Count > 0)
            EngineObject.DestroyNow(Scene.Active.Roots[^1]);
        root = new SceneObject("root");
    }

    T Place<T>(string name, Vector3 at, int layer = 0) where T : Collider
    {
        var o = new SceneObject(name, root.Transform) { Layer = layer };
        o.Transform.Position = at;
        return o.Add<T>();
    }

    /// <summary>
    /// Height of the ray, then the distance expected, or -1 for a miss. The colliders stand at 10
    /// with a radius or half width of .5. At height .4 the sphere's surface lies √(.25 - .16) = .3
    /// before its centre, so at 9.7. The capsule's upper cap is centred at .5, so height .9 gives
    /// 9.7 too.
    /// </summary>
    public static TheoryData<string, float, float> Shapes => new()
    {
        { "box", 0, 9.5f },
        { "box", 0.6f, -1 },
        { "sphere", 0, 9.5f },
        { "sphere", 0.4f, 9.7f },
        { "capsule", 0.9f, 9.7f },
        { "capsule", 1.1f, -1 },
        { "mesh", 0.2f, 10 },
    };

    [Theory, MemberData(nameof(Shapes))]
    public void Each_shape_is_hit_on_its_surface(string shape, float height, float expected)
    {
        var at = new Vector3(0, 0, 10);
        Collider collider = shape switch
        {
            "box" => Place<BoxCollider>(shape, at),
            "sphere" => Place<SphereCollider>(shape, at),
            "capsule" => Place<CapsuleCollider>(shape, at),
            _ => Place<MeshCollider>(shape, at),
        };
        if (collider is MeshCollider mesh)
            mesh.Mesh = new Mesh(new MeshData { Positions = [new(-1, -1, 0), new(0, 1, 0), new(1, -1, 0)], Submeshes = [[0, 1, 2]] });
        bool any = Physics.Raycast(new Ray(new(0, height, 0), Vector3.UnitZ), out var hit);
        Assert.Equal(expected > 0, any);
        if (!any)
            return;
        Assert.Equal(expected, hit.Distance, 1e-3f);
        // The ray flies towards +Z, so a normal that faces it has a negative Z.
        Assert.True(hit.Normal.Z < 0);
        Assert.Equal(shape, hit.SceneObject.Name);
    }

    [Fact]
    public void All_hits_come_nearest_first_within_length_and_layers()
    {
        Place<SphereCollider>("far", new(0, 0, 9));
        Place<SphereCollider>("near", new(0, 0, 2), layer: 5);
        Place<BoxCollider>("middle", new(0, 0, 5), layer: 3).Transform.LocalScale = new(4, 1, 1);
        // Scaled to nothing, it has no surface and must not be hit, nor upset the others.
        Place<SphereCollider>("gone", new(0, 0, 4)).Transform.LocalScale = Vector3.Zero;
        Place<SphereCollider>("off", new(0, 0, 3)).Enabled = false;
        var ray = new Ray(default, Vector3.UnitZ);
        Assert.Equal(["near", "middle", "far"], Physics.RaycastAll(ray).Select(h => h.SceneObject.Name));
        // The far sphere begins at 8.5, beyond the length of 6, while the box begins at 4.5.
        Assert.Equal(["near", "middle"], Physics.RaycastAll(ray, 6).Select(h => h.SceneObject.Name));
        Assert.Equal(["middle", "far"], Physics.RaycastAll(ray, mask: ~(1 << 5)).Select(h => h.SceneObject.Name));
        // The scale of 4 makes the box reach to 2 on each side, so this ray meets it and passes
        // the spheres.
        Assert.True(Physics.Raycast(new Ray(new(1.5f, 0, 0), Vector3.UnitZ), out var wide));
        Assert.Equal("middle", wide.SceneObject.Name);
    }

    [Fact]
    public void A_trigger_tells_what_enters_and_leaves()
    {
        var log = new List<string>();
        var trigger = Place<BoxCollider>("door", default);
        trigger.IsTrigger = true;
        trigger.Entered += other => log.Add("in " + other.Name);
        trigger.Left += other => log.Add("out " + other.Name);
        var guest = Place<SphereCollider>("guest", new(3, 0, 0));
        Loop.Frame(0.02);
        // The guest's edge is now at .9 - .5 = .4, inside the door, which reaches to .5. At 3 they
        // were apart.
        guest.Transform.Position = new(0.9f, 0, 0);
        Loop.Frame(0.04);
        // Being switched off counts as leaving, though the guest hasn't moved.
        guest.SceneObject.SetActive(false);
        Loop.Frame(0.02);
        Assert.Equal(["in guest", "out guest"], log);
    }
}
