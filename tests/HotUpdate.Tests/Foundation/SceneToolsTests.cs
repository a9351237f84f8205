/*
 * Covers helpers that work on scene objects: bounds and heights of models, centre positions, the
 * lighting of a room, waiting for avatars to be dressed, and wrapping text. Tests build small
 * object trees, with Cube for the meshes, and compare plain numbers. Where a component works over
 * time, Frame lets the loop run before the result is read.
 */
using System.Collections.Generic;
using System.Numerics;

namespace HotUpdate.Tests;

public class SceneToolsTests : RunningTest
{
    static SceneObject Cube(string name, Transform parent, Vector3 place)
    {
        // The box has edge 1 around its centre, so a cube placed at height 10 reaches from 9.5 to
        // 10.5.
        var o = new SceneObject(name, parent);
        o.Transform.LocalPosition = place;
        o.Add<MeshRenderer>().Mesh = Primitives.RoundedBox(Vector3.One, 0.1f);
        return o;
    }

    [Fact]
    public void Boxes_of_a_model()
    {
        var root = new SceneObject("model");
        Cube("body", root.Transform, new(0, 10, 0));
        var effects = new SceneObject("vfx_glow", root.Transform);
        Cube("ray", effects.Transform, new(0, 50, 0));
        var hidden = Cube("hidden", root.Transform, new(0, 20, 0));
        hidden.SetActive(false);

        var all = BoundsUtility.GetBounds(root);
        // The ray gives the upper edge, 50 + 0.5. No cube reaches down to 0; that is the height at
        // which the model itself stands.
        Assert.Equal((0, 50.5f), (all.Min.Y, all.Max.Y));
        var meshes = BoundsUtility.GetMeshBoundsIgnoreParticleNode(root);
        // The ray under vfx_glow is left out, while the inactive cube still counts: 10 - 0.5 to 20
        // + 0.5.
        Assert.Equal((9.5f, 20.5f), (meshes.Min.Y, meshes.Max.Y));
        // The height runs over the meshes, effects included, and not from the model's origin: 50.5
        // - 9.5 = 41.
        Assert.Equal(41, MonoUtility.GetObjectHeight(root));
        // With nothing to measure the result is null, yet the list comes back empty rather than
        // null.
        Assert.Null(BoundsUtility.GetBoundsForAR([new SceneObject("empty")], out var list));
        Assert.Empty(list);
    }

    [Fact]
    public void The_middle_of_an_empty_object_is_its_place_and_nothing_is_left_behind()
    {
        var o = new SceneObject("o", new SceneObject("parent").Transform);
        o.Transform.Position = new(1, 2, 3);
        new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        Assert.Equal(new(1, 2, 3), MonoUtility.GetCenterPosition(o));
        MonoUtility.GetCenterScreenPos(o.Transform);
        // The parent still has o as its single child, so a helper object left beside it would show
        // up here.
        Assert.Equal(1, o.Transform.Parent.ChildCount);
    }

    [Fact]
    public void The_room_is_lit_by_its_probe()
    {
        // The environment is static, so it is put back at the end for the tests that follow.
        var before = RenderEnvironment.Current;
        var loader = new SceneObject("env").Add<EnvSettingsLoader>();
        loader.ChangeEnvSettings(CurrentScene.FloatingScene);
        Assert.True(RenderEnvironment.Current.Fog);
        Assert.Equal(0.001f, RenderEnvironment.Current.FogDensity);
        loader.ChangeEnvSettings(CurrentScene.PersonalSpace);
        Assert.False(RenderEnvironment.Current.Fog);
        Assert.Equal((0.3710849f, 0.02624843f, 0.06374706f), (RenderEnvironment.Current.Probe[0], RenderEnvironment.Current.Probe[10], RenderEnvironment.Current.Probe[26]));
        // A scene value without settings throws instead of keeping the former light.
        Assert.Throws<System.ArgumentOutOfRangeException>(() => loader.ChangeEnvSettings((CurrentScene)10));
        RenderEnvironment.Current = before;
    }

    class Clothed : ET_Entity
    {
        /// <summary>
        /// Lets the test decide when this entity counts as fully dressed.
        /// </summary>
        public bool IsThere;

        public override bool IsSkinComplete() => IsThere;
    }

    [Fact]
    public void Waiters_call_once_when_the_last_is_whole()
    {
        var calls = new List<int>();
        var late = new Clothed();
        for (int i = 0; i < 2; i++)
        {
            // The callback needs its own copy: the lambda would share i with the loop and record 2
            // for both waiters.
            int n = i;
            var waiter = ETListWaiter.Create();
            waiter.AddEntity(new Clothed { IsThere = true });
            // Both waiters share this entity, so neither can finish early, and both finish once it
            // is whole, in the order they were started.
            waiter.AddEntity(late);
            waiter.OnSkinAllComplete = () => calls.Add(n);
            waiter.Start();
        }
        Frame(3);
        Assert.Empty(calls);
        late.IsThere = true;
        Frame(2);
        Assert.Equal([0, 1], calls);
        var gone = new Clothed();
        var never = ETListWaiter.Create();
        never.AddEntity(gone);
        never.Start();
        // Releasing the last entity a waiter waits for also ends the waiter, so it doesn't stay in
        // the manager's list.
        gone.DoRelease();
        Frame();
        Assert.Empty(ETListWaiterMgr.Instance.GetWaiters());
    }

    [Fact]
    public void A_text_wraps_from_its_largest_width_on()
    {
        var bubble = new SceneObject("bubble", new SceneObject("canvas", ui: true).Transform, ui: true);
        bubble.Transform.Parent.SceneObject.Add<Canvas>();
        var fitter = bubble.Add<ContentSizeFitter>();
        var text = new SceneObject("text", bubble.Transform, ui: true);
        var label = text.Add<Label>();
        text.Add<TextAutoWrapMono>().MaxWidth = 300;
        label.Text = "short";
        Frame(2);
        // While the text is narrower than 300 the fitter sets the bubble's width. Beyond that it
        // is switched off and the width held at 300, and a short text switches it on again.
        Assert.True(fitter.Enabled);
        label.Text = "a text that is much longer than three hundred units can hold on a single line";
        Frame(2);
        Assert.False(fitter.Enabled);
        Assert.Equal(300, bubble.Rect.Size.X);
        label.Text = "short";
        Frame(2);
        Assert.True(fitter.Enabled);
    }
}
