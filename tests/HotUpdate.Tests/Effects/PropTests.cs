/*
 * Sets up small scene props one at a time, runs a few frames and checks what they do to
 * transforms, child objects and materials. Where a component needs its fields when it wakes, its
 * object is kept inactive until they are set.
 */
using System.Numerics;

namespace HotUpdate.Tests.Effects;

public class PropTests : FeatureTest
{
    static SceneObject Child(SceneObject parent, string name) => new(name, parent.Transform);

    [Fact]
    public void A_parcel_is_as_large_as_its_thing_and_a_sheet_covers_flat_ones()
    {
        var box = new SceneObject("parcel");
        var fitted = box.Add<SelfAdaptionBox>();
        (fitted.boxGameObject, fitted.planeGameObject) = (Child(box, "box"), Child(box, "plane"));
        // A height of .5 counts as flat: the plane is shown instead of the box, and its own height
        // stays 1.
        fitted.SetSizeScele(new(3, .5f, 2));
        Assert.Equal((false, true, new Vector3(3, 1, 2)), (fitted.boxGameObject.ActiveSelf, fitted.planeGameObject.ActiveSelf, fitted.planeGameObject.Transform.LocalScale));
        // This one is tall enough for the box. It is turned by 90 degrees about Y, so width and
        // depth change places in its scale: (3, 2, 1) becomes (1, 2, 3).
        fitted.SetSizeScele(new(3, 2, 1));
        Assert.Equal((true, new Vector3(1, 2, 3)), (fitted.boxGameObject.ActiveSelf, fitted.boxGameObject.Transform.LocalScale));
        Assert.Equal(90, fitted.boxGameObject.Transform.LocalEuler.Y, 1f);
    }

    [Fact]
    public void Several_things_share_one_sky()
    {
        SpaceCubemapObject Bring()
        {
            var thing = new SceneObject("thing");
            // Inactive until m_cube is set, because switching the object on is what brings the
            // sky.
            thing.SetActive(false);
            var brings = thing.Add<SpaceCubemapObject>();
            brings.m_cube = Child(thing, "cube");
            thing.SetActive(true);
            return brings;
        }

        var (one, two) = (Bring(), Bring());
        // The sky outlives the first thing, since the second still uses it, and goes when that one
        // is switched off. Either name is accepted for the sky object.
        one.SceneObject.SetActive(false);
        Assert.NotNull(SceneObject.Find("cube(Clone)") ?? SceneObject.Find("cube"));
        two.SceneObject.SetActive(false);
        Assert.Null(SceneObject.Find("cube(Clone)") ?? SceneObject.Find("cube"));
    }

    [Fact]
    public void Ghosts_come_and_are_used_again()
    {
        // With an interval of 100 no second ghost comes by itself during the test, so the later
        // one is due to the explicit SpawnObject call. A lifetime of 1 is over within the 40
        // frames.
        var spawner = new SceneObject("spawner").Add<GhostRandomSpawner>();
        (spawner.objectToSpawn, spawner.minMaxSpawnInterval, spawner.minMaxLifeTime) = (new SceneObject("ghost"), new(100), new(1));
        Frame(2);
        Assert.Single(spawner.GetAllInChildren<GhostObject>());
        Frame(40);
        Assert.Empty(spawner.GetAllInChildren<GhostObject>(true));
        spawner.SpawnObject();
        Assert.Equal(2, spawner.Transform.ChildCount);
    }

    [Fact]
    public void Shadows_keep_off_by_the_cameras_size()
    {
        var drawn = new SceneObject("prop").Add<MeshRenderer>();
        drawn.SharedMaterial = new(Shader.Find("Lit"));
        drawn.SceneObject.SetActive(false);
        var bias = drawn.SceneObject.Add<DotShadowBiasController>();
        // The camera's size 5 lies between the entries for 4 and 6. The expected bias is a plain
        // 4, so the smaller entry is taken whole and not blended to 5.
        bias.ShadowBiasList = [new() { orthographicSize = 4, Noon = new(4) }, new() { orthographicSize = 6, Noon = new(6) }];
        var camera = new SceneObject("camera").Add<Camera>();
        camera.OrthographicSize = 5;
        drawn.SceneObject.SetActive(true);
        bias.SetCamera(camera);
        Frame(3);
        Assert.Equal(new Vector4(4), drawn.Material.GetVector(DotShadowBiasController.CamBias));
    }

    [Fact]
    public void What_is_pinned_keeps_its_place_on_the_screen()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        (camera.Orthographic, camera.OrthographicSize) = (true, 5);
        var pinned = new SceneObject("pinned").Add<PinToInitialScreenPosition>();
        (pinned.StartCamera, pinned.targetCamera, pinned.camScaleRatio) = (camera, camera, 0.5f);
        pinned.Transform.Position = new(1, 2, 10);
        // The place on the screen has to be recorded before the camera moves, or there would be
        // nothing to hold on to.
        Frame(2);
        var before = camera.WorldToScreen(pinned.Transform.Position);
        (camera.Transform.Position, camera.OrthographicSize) = (new(30, 0, -5), 10);
        Frame(60);
        Assert.InRange(Vector3.Distance(before, camera.WorldToScreen(pinned.Transform.Position)), 0, 0.5f);
        // The view doubles from 5 to 10, and a ratio of 0.5 passes on half of that growth: 1 + (10
        // / 5 - 1) * 0.5 = 1.5.
        Assert.Equal(1.5f, pinned.Transform.LocalScale.X, 0.01f);
    }
}
