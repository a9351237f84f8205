/*
 * Pins down the order of callbacks, destruction, copying, routines, awaits and transform
 * arithmetic. Test behaviours append to one static log, and the tests compare it after creating
 * objects, switching them or passing frames with Loop.Frame. Scene, loop and log are shared static
 * state: the constructor empties scene and log before each test, and parallel running is switched
 * off for the whole assembly so that tests cannot disturb one another.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;
using Xunit;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Engine.Tests;

public class LifeCycleTests
{
    static readonly List<string> log = [];

    class Base : Behaviour
    {
        /// <summary>
        /// Has the same private name as the method in Derived; its entry must be missing from every
        /// expected log.
        /// </summary>
        void Awake() => log.Add("base awake");
    }

    class Derived : Base
    {
        public SceneObject Friend;
        public List<Component> Others = [];
        /// <summary>
        /// Marked Runtime, so a copy starts at 0 instead of taking the value over, unlike Friend
        /// and Others.
        /// </summary>
        [Runtime] public int Count;
        public bool FoundItself;

        void Awake()
        {
            log.Add("awake " + Name);
            // Searched from inside Awake, which requires the component to be registered with the
            // scene before its first callback.
            FoundItself = Scene.FindFirst<Derived>() == this || Scene.FindAll<Derived>().Contains(this);
        }

        void OnEnable() => log.Add("enable " + Name);
        void Start() => log.Add("start " + Name);
        void Update() => log.Add("update " + Name);
        void OnDisable() => log.Add("disable " + Name);
        void OnDestroy() => log.Add("destroy " + Name + " with " + Transform.ChildCount);
    }

    public LifeCycleTests()
    {
        // Must come before the clean-up, which already destroys engine objects on this thread.
        MainThread.Adopt();
        while (Scene.Active.Roots.Count > 0)
            EngineObject.DestroyNow(Scene.Active.Roots[^1]);
        log.Clear();
    }

    [Fact]
    public void Callbacks_come_in_order_and_only_from_the_most_derived_class()
    {
        var o = new SceneObject("a");
        var c = o.Add<Derived>();
        Assert.True(c.FoundItself);
        // Adding to an active object wakes and enables it at once; Start waits for the next frame
        // and runs just before the first Update.
        Assert.Equal(["awake a", "enable a"], log);
        Loop.Frame(0.03);
        o.SetActive(false);
        // A frame while inactive adds no update, and destroying the inactive object adds no second
        // disable.
        Loop.Frame(0.03);
        EngineObject.DestroyNow(o);
        Assert.Equal(["awake a", "enable a", "start a", "update a", "disable a", "destroy a with 0"], log);
        // The variable still holds the managed object. Equality with null reports its destroyed
        // state, and using it throws.
        Assert.True(c == null);
        Assert.Throws<MissingObjectException>(() => c.Transform);
    }

    [Fact]
    public void Inactive_objects_wake_on_first_activation()
    {
        var parent = new SceneObject("p");
        parent.SetActive(false);
        var child = new SceneObject("c", parent.Transform);
        // An inactive parent holds back even Awake, though the child itself is switched on.
        child.Add<Derived>();
        Assert.Empty(log);
        parent.SetActive(true);
        Assert.Equal(["awake c", "enable c"], log);
    }

    [Fact]
    public void A_child_moved_out_while_its_parent_is_destroyed_survives()
    {
        var parent = new SceneObject("p");
        var child = new SceneObject("c", parent.Transform);
        parent.Add<Rescuer>();
        // Destroy waits for the frame, so the parent still counts as alive on the next line.
        // OnDestroy then runs while the child is attached and can still be moved out.
        EngineObject.Destroy(parent);
        Assert.True(parent);
        Loop.Frame(0.03);
        Assert.False(parent);
        Assert.True(child);
        Assert.Equal(["1 child left"], log);
    }

    class Rescuer : Behaviour
    {
        void OnDestroy()
        {
            log.Add(Transform.ChildCount + " child left");
            Transform.GetChild(0).SetParent(null);
        }
    }

    [Fact]
    public void A_copy_points_into_itself_and_keeps_run_time_state_out()
    {
        var original = new SceneObject("o");
        var child = new SceneObject("child", original.Transform);
        var c = original.Add<Derived>();
        c.Friend = child;
        c.Others.Add(child.Add<Derived>());
        c.Count = 7;
        // Drops the entries of the originals, so the log below belongs to the copies alone.
        log.Clear();

        // Given a component, Instantiate copies its whole object and returns the matching
        // component of the copy. References that pointed into the original must point to their
        // counterparts.
        var copy = EngineObject.Instantiate(c);
        Assert.Equal("o(Clone)", copy.Name);
        Assert.Same(copy.Transform.GetChild(0).SceneObject, copy.Friend);
        Assert.Same(copy.Friend.Get<Derived>(), copy.Others[0]);
        Assert.Equal(0, copy.Count);
        // The parent is both woken and enabled before its child wakes, and the name suffix goes to
        // the topmost object alone.
        Assert.Equal(["awake o(Clone)", "enable o(Clone)", "awake child", "enable child"], log);
    }

    /// <summary>
    /// The captured parameter lives in a private field, so copying just the public fields would
    /// lose the length.
    /// </summary>
    struct Span(int length)
    {
        public readonly int Length => length;
    }

    class Measured : Behaviour
    {
        public Span Span;
        public float? Limit;
    }

    /// <summary>Also when a class has been copied so often that it is done another way.</summary>
    [Fact]
    public void Structs_are_copied_whole()
    {
        var last = new SceneObject("o").Add<Measured>();
        (last.Span, last.Limit) = (new(3), 2);
        for (int i = 0; i < 40; i++)
        {
            // Each copy is made from the previous one, so a value lost in any round stays lost and
            // is noticed.
            last = EngineObject.Instantiate(last);
            Assert.Equal((3, 2), (last.Span.Length, last.Limit));
        }
    }

    class Thrower : Behaviour
    {
        void Update() => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void An_exception_stops_only_its_own_callback()
    {
        // Added before the healthy behaviour, so an exception that broke off the update round
        // would keep "update a" out of the log.
        new SceneObject("t").Add<Thrower>();
        new SceneObject("a").Add<Derived>();
        Loop.Frame(0.03);
        Assert.Contains("update a", log);
    }

    [Fact]
    public void Routines_keep_their_frames()
    {
        var host = new SceneObject("host").Add<Derived>();
        int start = Time.Frame;
        var at = new Dictionary<string, int>();
        IEnumerator Steps()
        {
            at["first"] = Time.Frame - start;
            yield return null;
            at["next frame"] = Time.Frame - start;
            yield return Inner();
            at["after the nested one"] = Time.Frame - start;
            yield return new WaitSeconds(0.09f);
            at["0.09 s"] = Time.Frame - start;
            yield return new WaitEndOfFrame();
            at["end of that frame"] = Time.Frame - start;
        }
        IEnumerator Inner()
        {
            yield return null;
        }
        // Runs up to its first yield inside this call, hence 0 for the first entry.
        host.StartRoutine(Steps());
        Assert.Equal(0, at["first"]);
        for (int i = 0; i < 8; i++)
            Loop.Frame(0.03);
        // The nested routine costs one frame, 0.09 s takes three frames of 0.03, and waiting for
        // the end of the frame stays within the same one: 1, 2, 5, 5.
        Assert.Equal(new Dictionary<string, int>
        {
            ["first"] = 0, ["next frame"] = 1, ["after the nested one"] = 2, ["0.09 s"] = 5, ["end of that frame"] = 5,
        }, at);

        host.StartRoutine(Steps());
        EngineObject.DestroyNow(host.SceneObject);
        // Removes the entry written while starting; anything found after the next frame would come
        // from a routine that outlived its host.
        at.Clear();
        Loop.Frame(0.03);
        Assert.Empty(at);
    }

    sealed class OtherLoop : System.Threading.SynchronizationContext
    {
        /// <summary>
        /// Any continuation sent to the foreign context fails the test.
        /// </summary>
        public override void Post(System.Threading.SendOrPostCallback call, object state) => Assert.Fail("resumed elsewhere");
    }

    [Fact]
    public void What_another_loop_calls_for_goes_on_in_the_frame_in_which_it_is_due()
    {
        bool isDone = false;
        static async System.Threading.Tasks.Task Due() => await Loop.NextFrame();
        async void Work(int _)
        {
            await Due();
            isDone = true;
        }
        var own = System.Threading.SynchronizationContext.Current;
        System.Threading.SynchronizationContext.SetSynchronizationContext(new OtherLoop());
        // Starts Work while the foreign context is current. The awaits inside must still resume
        // through the engine's frame.
        MainThread.Within(Work, 0);
        System.Threading.SynchronizationContext.SetSynchronizationContext(own);
        // One frame has to finish both the inner await and the one waiting for Due.
        Loop.Frame(0.1);
        Assert.True(isDone);
    }

    [Fact]
    public void An_await_goes_on_in_the_frame()
    {
        bool done = false;
        async void Work()
        {
            await System.Threading.Tasks.Task.Run(() => { });
            Assert.True(MainThread.IsCurrent);
            done = true;
        }
        Work();
        // The task ends on a pool thread at an unknown moment, hence up to 200 tries. Sleeping
        // must not resume the method; that may happen only inside Loop.Frame.
        for (int i = 0; i < 200 && !done; i++)
        {
            System.Threading.Thread.Sleep(1);
            Assert.False(done);
            Loop.Frame(0.03);
        }
        Assert.True(done);
    }

    [Fact]
    public void Placement_survives_a_new_parent_and_a_parent_without_extent()
    {
        var parent = new SceneObject("p").Transform;
        parent.LocalPosition = new(1, 2, 3);
        parent.LocalEuler = new(10, 200, 30);
        parent.LocalScale = new(2);
        var child = new SceneObject("c").Transform;
        child.LocalPosition = new(4, 5, 6);
        child.LocalEuler = new(5, 6, 7);
        // Reparenting keeps the world placement, so the local scale becomes 1 / 2 = 0.5.
        child.SetParent(parent);
        Near(new(4, 5, 6), child.Position);
        Near(new(5, 6, 7), child.Euler);
        Near(new(0.5f), child.LocalScale);

        // World scale cannot be divided by zero or read back from it: the child must still come
        // out with finite numbers and a scale other than 0.
        parent.LocalScale = Vector3.Zero;
        child.SetParent(null);
        Assert.True(float.IsFinite(child.LocalPosition.X));
        Assert.NotEqual(0, child.LocalScale.X);
    }

    [Theory]
    [InlineData(0, 90, 0, 1, 0, 0)]
    [InlineData(90, 0, 0, 0, -1, 0)]
    [InlineData(30, 0, 90, 0, -0.5, 0.8660254)]
    public void Forward_turns_left_handed(float x, float y, float z, float fx, float fy, float fz) =>
        Near(new(fx, fy, fz), Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(x, y, z)));

    [Fact]
    public void Angles_come_back()
    {
        var random = new Random(1);
        for (int i = 0; i < 200; i++)
        {
            var q = Angles.ToRotation(random.Next(360), random.Next(360), random.Next(360));
            var back = Angles.ToRotation(Angles.FromRotation(q));
            // Different angles can describe the same turn, and q equals -q, so the rotations are
            // compared by the size of their dot product.
            Assert.True(MathF.Abs(Quaternion.Dot(q, back)) > 0.9999f);
        }
        Near(Vector3.Normalize(new(0.3f, -0.4f, 0.5f)), Vector3.Transform(Vector3.UnitZ, Angles.Look(new(0.3f, -0.4f, 0.5f))));
    }

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True((expected - actual).Length() < 1e-3f, $"{expected} expected, {actual} found");
}
