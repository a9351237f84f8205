/*
 * Tests the helper methods for scene objects, transforms, colours and UI rectangles. Tree builds
 * small hierarchies for the searches and layer rules, and Gone gives an object that is destroyed
 * but still referenced. Several tests set similar helpers side by side, because they differ in
 * search order, in whether the root counts and in what they do with a destroyed object. Delayed
 * calls are stepped with Frame, and one test measures allocation.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace HotUpdate.Tests;

public class SceneExtensionTests : FeatureTest
{
    /// <summary>
    /// The children are built before the call, so a nested expression makes the leaves first. Their
    /// order in the arguments becomes their order under the parent, on which the searches depend.
    /// </summary>
    static Transform Tree(string name, params Transform[] children)
    {
        var root = new SceneObject(name).Transform;
        foreach (var child in children)
            child.SetParent(root, false);
        return root;
    }

    /// <summary>
    /// The reference is not null in C#, although the engine object behind it is destroyed; the
    /// helpers have to tell the two apart.
    /// </summary>
    static SceneObject Gone()
    {
        var o = new SceneObject("gone");
        EngineObject.DestroyNow(o);
        return o;
    }

    [Fact]
    public void What_is_gone_is_passed_by_or_raises()
    {
        var label = new SceneObject("x").Add<CanvasGroup>();
        EngineObject.DestroyNow(label.SceneObject);
        // Show on a destroyed object returns null, while Hide on one raises further down. Hide on
        // a component that is plainly null returns null again.
        Assert.Null(Gone().Show());
        Assert.Null(label.SetActive(true));
        Assert.False(label.GetActiveSelf());
        Assert.Null(((CanvasGroup)null).Hide());
        label.DestroyGameObjGracefully();
        label.SetVisible(true, true);
        Assert.Equal(Vector3.Zero, ((SceneObject)null).GetPosition());
        Assert.ThrowsAny<NullReferenceException>(() => Gone().Hide());
        Assert.Equal("component", Assert.Throws<ArgumentNullException>(() => ((Component)null).GetRectTransform()).ParamName);
        Assert.True(((CanvasGroup)null).IsNil());
        // An object that is merely named "null" also counts as nil, although it is alive.
        Assert.True(new SceneObject("null").Add<CanvasGroup>().IsNil());
    }

    [Fact]
    public void Searches_keep_their_own_orders()
    {
        var deep = Tree("BtnClose");
        // Root a holds b, with the deep BtnClose below it, and then a second BtnClose, with
        // another a below that. So both names occur twice at different depths.
        var root = Tree("a", Tree("b", deep), Tree("BtnClose", Tree("a")));
        // Goes down the first branch before looking at the next child, so it finds the deep
        // button. SeekTrans below finds the nearer one, child 1 of the root.
        Assert.Equal(deep.SceneObject, root.FindChildByName("BtnClose"));
        Assert.Null(root.FindChildByName("Btn"));
        Assert.Equal(deep.SceneObject, root.FindChildByName("Btn", true));
        // This search leaves out the object it starts from, whereas the next two return the root
        // itself.
        Assert.NotEqual(root.SceneObject, root.FindChildByName("a"));
        Assert.Equal(root, UnityUtility.FindDeepChildTransform(root, "a"));
        Assert.Equal(root, root.FindChildRecursion("A", StringComparison.OrdinalIgnoreCase));
        Assert.Equal(root.GetChild(1), root.SeekTrans("BtnClose"));
        Assert.Equal(deep, Tree("top", root).SeekTrans("b/BtnClose"));
        var order = new List<string>();
        root.GetAllChild(t => order.Add(t.Name));
        // Children are visited before their parent, and the root is left out.
        Assert.Equal(["BtnClose", "b", "a", "BtnClose"], order);
        // The root has hung under "top" since the search by path, so the partial name "to" is
        // found among the ancestors.
        Assert.True(UnityUtility.CheckPathContains(deep.SceneObject, "to"));
    }

    /// <summary>
    /// Unforced, the walk stops at the middle part, which already has layer 5, and the leaf below
    /// keeps 0. Forced, it goes on and the leaf gets 5.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 5)]
    public void A_layer_stops_at_a_part_that_has_it_unless_forced(bool force, int below)
    {
        var leaf = Tree("leaf");
        var middle = Tree("middle", leaf);
        middle.SceneObject.Layer = 5;
        Tree("root", middle).SceneObject.SetLayer(5, force);
        Assert.Equal(below, leaf.SceneObject.Layer);
    }

    [Fact]
    public void Hidden_by_group_or_by_place()
    {
        var t = Tree("a");
        Assert.True(t.GetIsShowByCanvasGroup());
        Assert.False(t.SetIsShowByCanvasGroup(false, 1).GetIsShowByCanvasGroup());
        // Hiding by place moves the object to the largest depth and ignores the given position;
        // showing it puts it there.
        Assert.Equal(float.MaxValue, t.SetIsShowByPosition(false, Vector3.One).LocalPosition.Z);
        Assert.Equal(Vector3.One, t.SetIsShowByPosition(true, Vector3.One).LocalPosition);
    }

    [Fact]
    public void Delayed_calls_count_frames()
    {
        var host = UnityCoroutineHelper.Create("later");
        int calls = 0;
        // With a delay of 0 the call happens within StartRoutine, before any frame has passed.
        host.StartRoutine(UnityUtility.DelayCallIE(0, () => calls++));
        Assert.Equal(1, calls);
        // With a delay of 2 nothing has happened after one frame, and after three in all the call
        // has been made just once.
        host.StartRoutine(UnityUtility.DelayCallIE(2, () => calls++));
        Frame();
        Assert.Equal(1, calls);
        Frame(2);
        Assert.Equal(2, calls);
    }

    [Fact]
    public void Everyday_calls_allocate_nothing()
    {
        var o = new SceneObject("a");
        var t = o.Transform;
        // A first run outside the measurement, so that compiling the methods and one-time set-up
        // are not counted.
        Run();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            Run();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        // A local function called directly captures its variables without an object on the heap,
        // where a lambda would allocate one.
        void Run()
        {
            o.Show().Layer(LayerUtility.UILayer).SetActiveIfNeed(true);
            t.LocalPositionY(3).LocalScale(2).SetActive(true);
            o.SetLayer(LayerUtility.DefaultLayer, true);
        }
    }

    /// <summary>
    /// Six digits give an opaque colour and eight add the alpha: 80 is 128, and 128 / 255 is about
    /// 0.502. With five or seven digits, or null, all four parts are 0, the alpha too.
    /// </summary>
    [Theory]
    [InlineData("FF8000", 1, 0.5019608f, 0, 1)]
    [InlineData("#FF800080", 1, 0.5019608f, 0, 0.5019608f)]
    [InlineData("#FF800", 0, 0, 0, 0)]
    [InlineData("#FF8000A", 0, 0, 0, 0)]
    [InlineData(null, 0, 0, 0, 0)]
    public void Digits_make_a_colour(string text, float r, float g, float b, float a) => Assert.Equal(new Color(r, g, b, a), text.HexToColor());

    [Fact]
    public void Colours_have_names_and_numbers()
    {
        // A name that is not known gives black with the alpha passed in.
        Assert.Equal(new Color(0, 0, 0, 0.5f), "nonsense".HtmlStringToColor(0.5f));
        Assert.Equal(Color.White, "white".HtmlStringToColor());
        Assert.Equal("gray".HtmlStringToColor(), "Grey".HtmlStringToColor());
        Assert.Equal(128 / 255f, "grey".HtmlStringToColor().R);
        // Of four digits the last is the alpha, so this is a fully transparent red.
        Assert.Equal(new Color(1, 0, 0, 0), "#F000".HtmlStringToColor());
        // Half of 255 is 127.5 and is cut to 127, hence 7F in the middle.
        Assert.Equal(0xFF7F00, new Color(1, 0.5f, 0).Color2Int());
        Assert.Equal("FF0000", new Color(1, 0, 0).ColorToHex());
    }

    [Fact]
    public void Elements_overlap_by_their_size_in_the_world()
    {
        var canvas = new SceneObject("canvas", null, ui: true).Rect;
        // Makes a rectangle 10 by 10 under the canvas; the scale stretches its width alone.
        RectTransform At(float x, float scale)
        {
            var rect = new SceneObject("r", canvas, ui: true).Rect;
            rect.SizeDelta = new(10, 10);
            rect.LocalPosition = new(x, 0, 0);
            rect.LocalScale = new(scale, 1, 1);
            return rect;
        }
        var first = At(0, 1);
        // The first spans -5 to 5 and this one 5 to 15: touching edges do not count as overlap. At
        // scale 2 the other spans 0 to 20 and does overlap.
        Assert.False(first.Overlaps(At(10, 1)));
        Assert.True(first.Overlaps(At(10, 2)));
        // A negative scale turns the width around, and the overlap is then found when the last
        // argument is true.
        Assert.False(first.Overlaps(At(2, -1)));
        Assert.True(first.Overlaps(At(2, -1), true));
        // The child keeps its place in the world and reaches from 15 to 25. Together with its
        // parent that makes -5 to 25, so the width is 30 and the centre lies at 10.
        At(20, 1).SetParent(first, true);
        Assert.Equal(new Vector2(30, 10), first.GetWorldSize());
        Assert.Equal(new Vector2(10, 0), first.GetPosInRootTrans(canvas));
    }
}
