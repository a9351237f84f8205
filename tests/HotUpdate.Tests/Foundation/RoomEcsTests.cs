using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using KivoroFramework.RoomECS;

namespace HotUpdate.Tests;

public class RoomEcsTests : RunningTest
{
    /// <summary>
    /// Static because the nested classes write to it without a reference to the test; the
    /// constructor empties it before each test.
    /// </summary>
    static readonly List<string> ran = [];

    class Part(string uid, string type) : ComponentBase(uid)
    {
        public override void InitParam() => ran.Add($"init {UID}.{type}");
        public override bool IsRefresh() => false;
        public override bool IsComplete() => true;
        public override void Destroy() => ran.Add($"end {UID}.{type}");
    }

    class A(string uid) : Part(uid, "A");
    class B(string uid) : Part(uid, "B");
    class C(string uid) : Part(uid, "C");

    class Factory : ComponentFactory
    {
        /// <summary>
        /// An unknown type gives null rather than an exception. The large world relies on this for
        /// its "T" types, which have no component class.
        /// </summary>
        public override ComponentBase CreateComponent(string uid, string type, params object[] objs) => type switch
        {
            "A" => new A(uid),
            "B" => new B(uid),
            "C" => new C(uid),
            _ => null,
        };
    }

    /// <summary>
    /// A system whose wanted types are the characters of one string: "AB" asks for the types "A"
    /// and "B".
    /// </summary>
    class Visit(WorldBase world, string types, Action<WorldBase, ComponentGroup> update) : SystemBase(world)
    {
        readonly Action<WorldBase, ComponentGroup> update = update;

        public override void InitComponnentTypes() => _componenttypes = [.. types.Select(c => c.ToString())];
        public override void OnUpdate(ComponentGroup group) => update(_worldBase, group);
        public override bool CanUpdate() => true;
        public override void RegisterEvent() { }
        public override void UnRegisterEvent() => ran.Add("system ends");
    }

    class Systems(params Func<WorldBase, SystemBase>[] make) : SystemManagerBase
    {
        /// <summary>
        /// The systems are made here and not in the constructor because each one needs WorldBase,
        /// which the manager has to have by then.
        /// </summary>
        public override void InitSystem() => _componentSystems = [.. make.Select(m => m(WorldBase))];
    }

    public RoomEcsTests() => ran.Clear();

    static WorldBase World(params Func<WorldBase, SystemBase>[] systems) => new(new Systems(systems), new EntityManager(), new Factory());

    [Fact]
    public void Components_stay_the_same_objects_while_types_come_and_go()
    {
        var world = World();
        var entity = world.CreateEntity("x", ["A", "B"]);
        // Group 0 is the group of x, so the order in which types are named makes no difference.
        // The log below shows that y also starts A before B.
        Assert.Equal(0, world.CreateEntity("y", ["B", "A"]).GroupIndex);
        // Creating x again returns the existing entity and starts its A and B once more, while the
        // new type list is ignored: no C appears in the log.
        Assert.Same(entity, world.CreateEntity("x", ["C"]));
        Assert.Equal(["init x.A", "init x.B", "init y.A", "init y.B", "init x.A", "init x.B"], ran);
        ran.Clear();

        var a = world.GetComponent<A>("x", "A");
        Assert.IsType<C>(world.AddComponent("x", "C"));
        // Each new set of types gets the next index: A and B are group 0, adding C moves x to
        // group 1, and removing B moves it to group 2.
        Assert.Equal(1, entity.GroupIndex);
        world.RemoveComponent("x", "B", true);
        Assert.Equal(2, entity.GroupIndex);
        Assert.Same(a, world.GetComponent<A>("x", "A"));
        // Moving between groups neither ends nor restarts the components that stay, and
        // AddComponent didn't call InitParam on C.
        Assert.Equal(["end x.B"], ran);
        // An empty type list matches both entities. They come in the order of their groups, so y
        // in group 0 precedes x in group 2.
        Assert.Equal(["y", "x"], world.EntityManager.GetAllEntitiesByCompoentTypes([]));

        world.RemoveComponent("x", "B", true);
        Assert.Equal(["RemoveType Failed! componenttype = B"], Errors);
        Assert.Equal(2, entity.GroupIndex);
    }

    [Fact]
    public void Systems_run_while_a_matching_group_exists_and_visit_whom_is_left()
    {
        // The third system throws in each update; the error is reported with the system's class
        // name, and the fourth system still runs.
        Expect("InvalidOperationException: Visit : system");
        var seen = new List<string>();
        int runs = 0;
        var world = World(
            w => new Visit(w, "AB", (ecs, group) =>
            {
                runs++;
                ECSUtil.ForEach<A, B>(group.MetaGroupIndex, group.Types, ecs, (uid, _, _) =>
                {
                    seen.Add(uid);
                    // Destroying 2 during the visit to 1 takes it out of the running loop, so 3
                    // comes next. On the visit to 3 the entity is already gone, and the call does
                    // no harm.
                    ecs.DestroyEntity("2");
                    // Asking again inside a visit is fine.
                    ECSUtil.ForEach<A>(group.MetaGroupIndex, group.Types, ecs, (_, _) => { });
                });
            }),
            w => new Visit(w, "C", (_, _) => runs += 100),
            w => new Visit(w, "A", (_, _) => throw new InvalidOperationException("system")),
            w => new Visit(w, "A", (_, _) => seen.Add("last")));
        foreach (string uid in new[] { "1", "2", "3" })
            world.CreateEntity(uid, ["A", "B"]);
        world.Update();
        Assert.Equal(["1", "3", "last"], seen);
        world.DestroyEntity("1");
        world.DestroyEntity("3");
        world.Update();
        // The group outlives its entities: the second update still calls the first system, with
        // nobody to visit. The system for C adds 100 per run, so the 2 also shows that it never
        // ran.
        Assert.Equal(2, runs);
        Assert.Equal(["1", "3", "last", "last"], seen);
    }

    [Fact]
    public void Systems_end_before_components()
    {
        var world = World(w => new Visit(w, "A", (_, _) => { }));
        world.CreateEntity("x", ["A"]);
        world.Destroy();
        Assert.Equal(["init x.A", "system ends", "end x.A"], ran);
    }

    [Fact]
    public void A_frame_of_a_large_world_allocates_nothing()
    {
        int visits = 0;
        // One delegate is made up front and reused, since a lambda capturing visits inside the
        // update would be allocated again and fail the test.
        Action<string, A> visit = (_, _) => visits++;
        var system = (WorldBase w) => (SystemBase)new Visit(w, "A", (ecs, group) => ECSUtil.ForEach(group.MetaGroupIndex, group.Types, ecs, visit));
        var world = World([.. Enumerable.Repeat(system, 50)]);
        // Only the first 20 entities have A, each with another T type, so the systems find them
        // spread over 20 sets of types. The other 980 have B and must be passed over.
        for (int i = 0; i < 1000; i++)
            world.CreateEntity(i.ToString(), [i < 20 ? "A" : "B", "T" + i % 60]);
        // Lets buffers grow and first-use allocations happen before the measured hundred updates.
        for (int i = 0; i < 200; i++)
            world.Update();
        var watch = Stopwatch.StartNew();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            world.Update();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Console.WriteLine($"room world: {watch.Elapsed.TotalMilliseconds / 100:0.000} ms a frame");
    }
}
