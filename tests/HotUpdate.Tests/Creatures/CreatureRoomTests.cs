/*
 * Checks where a room's creatures are put and how they move, queue, sit and answer to touch. A
 * test opens a room with Open, waits with UntilLoaded, and calls Settle, which writes the creature
 * records, seeds the shared random generator, restarts loading and returns once all are placed and
 * animated. Creatures go by their index: record i has the id "c" plus i, and views are looked up
 * afresh by that id because reloading makes new ones. Touches are fed to Input at the point on the
 * screen where a creature stands.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;
using static BeanManager;

namespace HotUpdate.Tests;

/// <summary>Creatures in a room, from their records to where they stand, walk and sit.</summary>
public class CreatureRoomTests : FurnishedRoomTest
{
    /// <summary>
    /// Handed out in turn by index, so the ninth creature, c8, is a creature_mochi again.
    /// </summary>
    static readonly string[] kinds = ["creature_mochi", "creature_pip", "creature_rusty", "creature_puff", "creature_nougat", "creature_waddle", "creature_ribbit", "creature_berry"];

    const int OnFloor = 1, OnFurniture = 2, OnWall = 3, Outside = 4;

    public CreatureRoomTests()
    {
        _ = new SceneObject("events").Add<EventSystem>();
        // Input is shared, and a finger still down from before would spoil the taps.
        Input.ReleaseAll();
    }

    /// <summary>What somebody else draws between a creature's place and its model.</summary>
    int draws;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    /// <summary>As a device that has just got the room's data; 0 leaves it to chance where one lives.</summary>
    void Settle(int seed, params int[] where)
    {
        RoomUtil.DestroyAllPlimmo(true);
        Info.PlimmoInfos = [.. where.Select((kind, i) => new PlimmoInfo
        {
            object_id = $"c{i}", asset_id = kinds[i % kinds.Length], extra = new() { seed = i, nType = kind },
        })];
        // The seed never expires within a test, so places change only when a test changes the
        // seed.
        Store._plimmoSeedMsg = new() { seed = seed, expire = int.MaxValue };
        // Seeded before the resets below, so that loading starts from the beginning of the seed's
        // sequence.
        RoomUtil.RandomGenerator.SetNetSeed(seed);
        (room.GetCRoomData(Home).IsRoomDataRequesting, room.GetCRoomData(Home).IsRequestSelfData) = (true, true);
        room.GetCRoomSpace(Home).SetRoomSpaceInfo();
        room.GetCRoomPlimmoWallGroup(Home).Reset();
        room.GetCRoomLoadPlimmo(Home).Reset();
        for (; draws > 0; draws--)
        {
            Frame(1);
            RoomUtil.RandomGenerator.NetRange(0, 9);
        }
        // Only the first entry decides: either all are 0 and the room draws the places, or none is
        // and each creature is placed again below.
        if (where[0] != 0)
        {
            // Nobody moves, as happens to those who weren't drawn.
            Frame(1);
            // The views that chance has placed go, and the same records are placed anew with the
            // wanted kind of place written into them.
            RoomUtil.DestroyAllPlimmo(false);
            RoomUtil.ResetRandomPos(Info.PlimmoInfos);
            foreach (var (i, creature) in Info.PlimmoInfos.Index())
            {
                (creature.extra.nType, creature.drawn) = (where[i], 0);
                RoomUtil.NewRandomPlacePlimmo(creature, Home, false);
            }
        }
        UntilPlaced();
    }

    PlimmoInfo Creature(int i) => Info.PlimmoInfos[i];
    CPlimmoView View(PlimmoInfo creature) => room.GetCPlimmoView(creature.object_id, Home);
    /// <summary>
    /// Null as long as the view or its model is missing, which UntilPlaced counts as not there yet.
    /// </summary>
    BeanAnimationController Body(PlimmoInfo creature) => View(creature)?.Go?.GetInChildren<BeanAnimationController>();
    CPlimmoOnWall Walker(int i) => room.GetCPlimmoOnWall($"c{i}", Home);
    /// <summary>
    /// Throws if the creature has no view, so call it only after Settle or UntilPlaced.
    /// </summary>
    Vector3 PlaceOf(int i) => View(Creature(i)).Go.Transform.Position;

    Vector3[] Places() => [.. Info.PlimmoInfos.Select(c => View(c).Go.Transform.Position)];

    /// <summary>Those outside may have made a step meanwhile.</summary>
    static bool AreSame(Vector3[] some, Vector3[] others) => some.Zip(others).All(p => Vector3.Distance(p.First, p.Second) < .1f);

    /// <summary>
    /// Drops the depth of the projected point. The var pattern matches anything, so the default is
    /// never taken.
    /// </summary>
    static Vector2 At(Vector3 place) => Camera.Main.WorldToScreen(place) is var screen ? new(screen.X, screen.Y) : default;

    /// <summary>
    /// Presses a little above the creature's place and holds for the given game time. With 0 the
    /// finger is down for one frame and the whole touch takes two.
    /// </summary>
    void Touch(int i, float seconds = 0)
    {
        Input.FeedFinger(0, TouchPhase.Began, At(PlaceOf(i) + new Vector3(0, .25f, 0)));
        Frame(1);
        for (float held = 0; held < seconds; held += Time.Delta)
            Frame(1);
        // Lifted where the pointer is, not where the creature is by now, as it may have moved
        // during the press.
        Input.FeedFinger(0, TouchPhase.Ended, Input.PointerPosition);
        Frame(1);
    }

    [Fact]
    public void Everybody_sees_them_in_the_same_places_until_the_seed_changes()
    {
        Open(Thing("sofa_cloud", 4, 0), Thing("beanbag_peach", 0, 8));
        UntilLoaded();
        Settle(4711, 0, 0, 0, 0, 0, 0, 0, 0);
        var first = Places();
        Frame(60);
        Look("creatures-4711");
        // Three foreign draws during loading: if places came straight from the shared generator,
        // they would now differ.
        draws = 3;
        Settle(4711, 0, 0, 0, 0, 0, 0, 0, 0);
        Assert.True(AreSame(first, Places()));

        // Fresh data of the same room moves nobody.
        var shown = Info.PlimmoInfos.ConvertAll(c => View(c).Go);
        // The new records carry only the ids, yet the very same scene objects must still be shown.
        Info.PlimmoInfos = Info.PlimmoInfos.ConvertAll(c => new PlimmoInfo { object_id = c.object_id, asset_id = c.asset_id });
        RoomResMgr.Instance.RefreshRoom(Home);
        Frame(5);
        Assert.Equal(shown, Info.PlimmoInfos.ConvertAll(c => View(c).Go));
        Settle(815, 0, 0, 0, 0, 0, 0, 0, 0);
        // False as soon as one creature is .1 or more away from where it was.
        Assert.False(AreSame(first, Places()));
        Look("creatures-815");
    }

    /// <summary>
    /// A missing view or body makes a comparison false instead of throwing, so this can be polled
    /// from the first frame of loading.
    /// </summary>
    void UntilPlaced() => Until(() => Info.PlimmoInfos.TrueForAll(c => View(c)?.IsSetPositon == true && Body(c) is { currentClip: not null }));

    [Fact]
    public void After_the_hour_they_are_where_somebody_sees_them_who_enters_then()
    {
        Open(Thing("sofa_cloud", 4, 0), Thing("beanbag_peach", 0, 8));
        UntilLoaded();
        Settle(4711, 0, 0, 0, 0, 0, 0, 0, 0);
        var before = Places();
        // The seed changes as it does on the hour, with the creatures already in the room; Settle
        // below then plays the device that enters later.
        Store._plimmoSeedMsg = new() { seed = 815, expire = int.MaxValue };
        PlimmoMgr.Instance.RefreshPlimmoSeed(Store._plimmoSeedMsg);
        RoomUtil.RandomGenerator.SetNetSeed(815);
        // The old views must be gone at once, before a single frame has run, or UntilPlaced would
        // be content with them.
        Assert.All(Info.PlimmoInfos, c => Assert.Null(View(c)));
        UntilPlaced();
        var stayed = Places();
        Assert.False(AreSame(before, stayed));
        Settle(815, 0, 0, 0, 0, 0, 0, 0, 0);
        Assert.True(AreSame(stayed, Places()));
    }

    [Fact]
    public void Given_up_decorating_moves_nobody()
    {
        var (sofa, beanbag) = (Thing("sofa_cloud", 4, 0), Thing("beanbag_peach", 0, 8));
        Open(sofa, beanbag);
        UntilLoaded();
        Settle(815, 0, 0, 0, 0, 0, 0, 0, 0);
        var before = Places();
        Store.DeepClone();
        // A chair goes and comes back, in another order.
        Info.AllFurnitureInfos = [beanbag, sofa];
        // The creature records come back from the store's cache, and Settle isn't called again. So
        // all must return to their places although the furniture is now listed the other way
        // round.
        Info.PlimmoInfos = Store.GetCacheRoomInfoNew().PlimmoInfos;
        RoomUtil.DestroyAllPlimmo(false);
        room.GetCRoomLoadPlimmo(Home).Reset();
        UntilPlaced();
        Assert.True(AreSame(before, Places()));
    }

    [Fact]
    public void Three_on_a_wall_turn_round_together()
    {
        Open();
        UntilLoaded();
        Settle(3, OnWall, OnWall, OnWall, OnWall);
        // A queue holds three: c1 follows c0, c2 follows c1, and the fourth has nobody before it
        // and starts its own.
        Assert.Equal(["", "c0", "c1", ""], Enumerable.Range(0, 4).Select(i => Walker(i).prePlimmoId));
        // Waits until the queue is spread out and walking towards greater X, with c1 at least .4
        // ahead of c2.
        Until(() => Walker(0).IsHead && PlaceOf(2).X > .5f && PlaceOf(1).X > PlaceOf(2).X + .4f, 3000);
        Look("creatures-wall", 5);
        // The point compared with has the same X, so only height and depth are measured: all walk
        // along Y = 4, Z = 0.
        Assert.All(Enumerable.Range(0, 3), i => Assert.InRange(Vector3.Distance(PlaceOf(i), new(PlaceOf(i).X, 4, 0)), 0, .001f));

        // On turning the chain is reversed: the last becomes the head, c1 follows c2 and c0
        // follows c1.
        Until(() => Walker(2).IsHead, 3000);
        Assert.Equal(["c1", "c2", ""], Enumerable.Range(0, 3).Select(i => Walker(i).prePlimmoId));
        float before = PlaceOf(2).X;
        Until(() => PlaceOf(2).X < before - .3f, 900);

        // Who led is gone: the next one goes on ahead at once.
        RoomUtil.DestroyPlimmoByObjectId("c2", true);
        // No frame runs in between, so the succession has to happen within the removal itself.
        Assert.Equal((true, "c1"), (Walker(1).IsHead, Walker(0).prePlimmoId));
    }

    [Fact]
    public void A_queue_on_a_wall_walks_on_while_one_of_it_has_not_come()
    {
        Open();
        UntilLoaded();
        Settle(3, OnWall, OnWall);
        (Walker(1).prePlimmoId, Walker(1).isInited) = ("late", false);
        // c1 has been told to follow "late", an id that nobody here has. It must take the lead
        // itself instead of waiting for good.
        Until(() => Walker(1).IsHead, 3000);
        float before = PlaceOf(1).X;
        Until(() => MathF.Abs(PlaceOf(1).X - before) > .5f, 900);
    }

    [Fact]
    public void A_double_tap_pokes_and_a_long_press_charges_a_jump()
    {
        Open();
        UntilLoaded();
        Settle(1, OnFloor);
        var body = Body(Creature(0));
        Until(() => body.currentState == AniState.Idle);
        Look("creatures-floor");
        // With 12 frames between them, the second tap begins 14 frames after the first. That is
        // too late for a double tap, so the creature stays idle.
        Touch(0);
        Frame(12);
        Touch(0);
        Assert.Equal(AniState.Idle, body.currentState);
        Frame(12);
        // Also right after a tap on something else.
        Input.FeedFinger(0, TouchPhase.Began, new(5, 5));
        Frame(1);
        Input.FeedFinger(0, TouchPhase.Ended, new(5, 5));
        Frame(1);
        // Touches without a pause begin 2 frames apart and count as a double tap. The tap in the
        // corner must not be taken for the first of the two.
        Touch(0);
        Touch(0);
        Assert.Equal(AniState.Poke, body.currentState);
        Until(() => body.currentState == AniState.Idle);
        Frame(12);

        // Charges for the given time, lets go and answers the greatest height of the body until it
        // is idle again.
        float Jump(float seconds)
        {
            Touch(0, seconds);
            Assert.Equal(AniState.ChargeEnd, body.currentState);
            float highest = 0;
            Until(() =>
            {
                highest = MathF.Max(highest, body.Transform.LocalPosition.Y);
                return body.currentState == AniState.Idle;
            });
            // Keeps the next touch from being taken as the second half of a double tap.
            Frame(12);
            return highest;
        }

        // The longer press is about 2.6 times the shorter, but the jump only 1.4 to 1.7 times as
        // high.
        Assert.InRange(Jump(2.3f) / Jump(.9f), 1.4f, 1.7f);
    }

    [Fact]
    public void Whose_chair_is_taken_goes_elsewhere()
    {
        Open(Thing("sofa_cloud", 4, 0));
        UntilLoaded();
        Settle(1, OnFurniture, OnFurniture);
        Until(() => Info.PlimmoInfos.TrueForAll(c => c.furniture_id == "sofa_cloud1"));
        Assert.NotEqual(PlaceOf(0), PlaceOf(1));
        Frame(60);
        Look("creatures-sofa");
        var sofa = room.GetCFurnitureData("sofa_cloud1", Home).FurnitureInfo;
        Assert.Equal(2, sofa.hold_plimmo_with.Count);
        // Somebody sits down: within two frames both creatures lose their seats, and then they are
        // placed somewhere without furniture.
        sofa.hold_with = new() { ["somebody"] = new() };
        Frame(2);
        Assert.Empty(sofa.hold_plimmo_with);
        Until(() => Info.PlimmoInfos.TrueForAll(c => View(c).IsSetPositon));
        Assert.All(Info.PlimmoInfos, c => Assert.True(string.IsNullOrEmpty(c.furniture_id)));
    }

    [Fact]
    public void Who_is_poked_in_the_middle_of_a_leap_strolls_on_afterwards()
    {
        Open();
        UntilLoaded();
        Settle(11, [.. Enumerable.Repeat(Outside, 6)]);
        // At least one of the six must be strolling by itself; an index of -1 would throw on the
        // next line.
        int i = Info.PlimmoInfos.FindIndex(c => View(c).Go.Get<BeanSingle>().type == BeanSingleType.auto);
        var bean = View(Creature(i)).Go.Get<BeanSingle>();
        Until(() => bean.Body.currentState == AniState.Idle, 3000);
        Touch(i, .6f);
        Assert.Equal(AniState.ChargeEnd, bean.Body.currentState);
        // Nothing is waited for, so both taps land while the leap is still going on.
        Touch(i);
        Touch(i);
        Assert.Equal((AniState.Poke, BeanSingleType.idle), (bean.Body.currentState, bean.type));
        Until(() => bean.type == BeanSingleType.auto);
    }

    [Fact]
    public void A_lamp_is_switched_once_by_who_comes_to_it_and_then_its_owners_again()
    {
        Open(Thing("lamp_moon", 0, 11));
        UntilLoaded();
        Settle(1, OnFurniture);
        var lamp = View("lamp_moon").Go;
        var (lit, changes) = (PropSwitchHelper.IsLit(lamp), 0);
        for (int i = 0; i < 60 * 30; i++)
        {
            Frame(1);
            // Counts changes by parity: after an even number the lamp should be as at first, after
            // an odd number the opposite. If it starts dark and lights up, the count goes from 0
            // to 1, and from then on lit is what is expected.
            changes += PropSwitchHelper.IsLit(lamp) == (changes % 2 == 0 ? lit : !lit) ? 0 : 1;
        }
        Assert.Equal(1, changes);
        RoomUtil.DestroyPlimmoByObjectId("c0", true);
        // With the creature gone, the lamp must return to its first state within three frames.
        Frame(3);
        Assert.Equal(lit, PropSwitchHelper.IsLit(lamp));
    }

    [Fact]
    public void Nobody_waits_for_furniture_that_never_comes()
    {
        // Set before the room opens, so that the sofa's model fails to load. Settle returns only
        // when both creatures are placed, which already shows that they don't wait for it.
        PackageFaults.Add("Assets/GameRes/Room/sofa_cloud.prefab", 0, true);
        Open(Thing("sofa_cloud", 4, 0));
        UntilLoaded();
        Settle(1, OnFurniture, OnFurniture);
        Assert.All(Info.PlimmoInfos, c => Assert.Null(room.GetCPlimmoInteractFurniture(c.object_id, Home)));
        Errors.Clear();
    }

    [Fact]
    public void Twenty_cost_little_and_keep_apart_outside()
    {
        Open();
        UntilLoaded();
        // c0 to c3 are on walls, c4 to c7 on the floor and c8 to c19 outside; the loops below
        // start at 8 for that reason.
        Settle(11, [.. Enumerable.Range(0, 20).Select(i => i < 4 ? OnWall : i < 8 ? OnFloor : Outside)]);
        Frame(30);
        int Entities() => room.EntityManager.GetAllEntitiesByCompoentTypes([]).Count;
        var (entities, objects) = (Entities(), scene.GetAllInChildren<Transform>(true).Count);
        float apart = float.MaxValue;
        var spent = new List<double>();
        for (int frame = 0; frame < 900; frame++)
        {
            Frame(1);
            var clock = System.Diagnostics.Stopwatch.StartNew();
            // One more update of the room on its own, so that the rest of the frame isn't timed
            // with it.
            room.Update();
            spent.Add(clock.Elapsed.TotalMilliseconds);
            for (int i = 8; i < 20; i++)
            {
                var place = PlaceOf(i);
                // Outside means beyond 4.2 along at least one of the two axes.
                Assert.True(place.X > 4.2f || place.Z > 4.2f, place.ToString());
                for (int k = i + 1; k < 20; k++)
                    apart = MathF.Min(apart, Vector3.Distance(place, PlaceOf(k)));
            }
        }
        Look("creatures-twenty", 6);
        Assert.Equal(entities, Entities());
        // Entities must not grow at all over the 900 frames; up to five more scene objects are let
        // pass.
        Assert.InRange(scene.GetAllInChildren<Transform>(true).Count, 0, objects + 5);
        // The upper bound shows that distances were measured at all and that the creatures did
        // come near each other.
        Assert.InRange(apart, .4f, 5);
        // Half of the frames: the others tell how busy the computer was.
        Assert.InRange(spent.Order().ElementAt(450), 0, 1);
    }
}
