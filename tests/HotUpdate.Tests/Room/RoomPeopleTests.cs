/*
 * Puts people into a furnished room and checks what they play, where they sit, what they hold and
 * what they say. A test usually calls Open with the furniture, then Enter with the people, then
 * UntilLoaded, and after that acts through SitDown, StartHold, LetPoke or Say. Results are read
 * from two sides: the animated bodies through Plays, AllOf and Sits, and the room's records
 * through Record and DataOf. Actions take effect some frames later, so a wait stands between most
 * actions and their checks. Replies and load faults must be set before whatever asks for them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests;

/// <summary>People in a room: how they stand and sit there, in their own clothes.</summary>
public class RoomPeopleTests : FurnishedRoomTest
{
    const string Me = "me", Mina = "mina", Theo = "theo", Outfits = "api/proxy/user/info/getusersdress";

    public RoomPeopleTests()
    {
        DataManager.SetMe(Me);
        new asset_user_info { user_info = new() { user_id = Me }, user_asset = Looks[0] }.TryGetAvatarInfo(out var me);
        DataManager.Instance.SetAvatarInfo(me);
    }

    /// <summary>
    /// Makes a record as the server would send it. Position counts grid cells, and posture 2
    /// stands, 1 squats and 0 sits on the floor.
    /// </summary>
    static UserAvatarInfo Person(string id, int x, int z, ObjRotation turn = ObjRotation.Zero, int posture = 2) =>
        new() { userid = id, object_id = id, Position = new(x, 0, z), Rotation = turn, Direction = FaceDirection.FaceY,
            AvatarAnimIndex = posture };

    /// <summary>
    /// When true, Enter sets no reply for outfits. A test sets it before Enter, either to keep its
    /// own reply or to leave people without clothes.
    /// </summary>
    bool isOffline;

    /// <summary>
    /// Adds each person to the room's records and creates the entity for them. Open must have run,
    /// as it provides the room and Info. The bodies load afterwards, so callers wait before looking
    /// at them.
    /// </summary>
    void Enter(params UserAvatarInfo[] people)
    {
        // The reply is made per request, from the id that was asked for, so one handler serves
        // everybody.
        if (!isOffline)
            OnServer(Outfits, request => new { user_profile_list = new[] { new { user_info = new { user_id = request["user_id"] },
                user_asset = Looks[(string)request["user_id"] == Mina ? 1 : 2] } } });
        foreach (var person in people)
        {
            (Info.UserAvatarInfos ??= []).Add(person);
            RoomEntityFactory.CreateAvatarEntity(person.userid, Home, person, RoomNewDataUtil.GetAvatarConf(person.userid), true);
        }
    }

    /// <summary>
    /// Null once the person has been removed from the room. While the body is still loading, the
    /// view exists but its Go is null.
    /// </summary>
    CRoomAvatarView Of(string id) => room.GetCRoomAvatarView(id, Home);

    /// <summary>
    /// Names the first animation that is playing, or gives null when there is none yet, which makes
    /// it fit for waiting. It hides a second one that plays alongside; AllOf shows those.
    /// </summary>
    string Plays(string id) => room.GetCRoomAvatarAnim(id, Home).Anim?.skillGraphs.Select(g =>
        g?.GetCurPlayNode()?.name).FirstOrDefault(n => n != null);

    /// <summary>
    /// Joins the names from all graphs in sorted order, as in "hold+stand", so the order of the
    /// graphs doesn't matter. A graph with nothing to play adds an empty name and a plus sign, so a
    /// match with "stand" means that nothing else is there. Anim must exist already.
    /// </summary>
    string AllOf(string id) => string.Join('+', room.GetCRoomAvatarAnim(id, Home).Anim.skillGraphs.Select(g => g?.GetCurPlayNode()?.name).Order());

    /// <summary>
    /// One person has a pose whose file fails to load, the other holds a cup that isn't in the
    /// room. Neither may be left without a posture.
    /// </summary>
    [Fact]
    public void Whose_pose_or_cup_cannot_be_had_stands_as_others_do()
    {
        Open(Thing("table_round", 6, 4));
        UserAvatarInfo mina = Person(Mina, 4, 9), theo = Person(Theo, 10, 9);
        mina.PoseAnimation = new() { ["card_akimbo"] = new() };
        theo.hold_with = new() { ["cup_of_tomorrow"] = new() };
        // The arguments after the path are the delay and whether the file never comes. The fault
        // has to be set before Enter starts the loading.
        PackageFaults.Add(AssetUtility.LoadAssetItemResourcePath("card_akimbo"), 0, true);
        Enter(mina, theo);
        UntilLoaded();
        Until(() => AllOf(Mina) == "stand" && AllOf(Theo) == "stand");
        // Looks again after 20 frames, so that something starting late would be noticed.
        Frame(20);
        Assert.Equal(("stand", "stand"), (AllOf(Mina), AllOf(Theo)));
        // The failed load is part of this test, so the errors it leaves are removed.
        Errors.Clear();
    }

    [Fact]
    public void People_stand_squat_and_sit_where_their_records_have_them()
    {
        Open(Thing("table_round", 6, 4), Thing("rug_round", 3, 3));
        // The three differ in posture, 2, 1 and 0, and Mina is turned once as well.
        Enter(Person(Me, 2, 9), Person(Mina, 8, 9, ObjRotation.Turn1, 1), Person(Theo, 11, 4, posture: 0));
        UntilLoaded();
        Until(() => new[] { Me, Mina, Theo }.All(id => Plays(id) != null));
        Frame(20);
        Look("room people");
        Assert.Equal(["stand", "squat", "sit"], new[] { Me, Mina, Theo }.Select(Plays));
        // A cell is a quarter of a unit and a person's middle lies half a unit in: cell 2 gives 2
        // / 4 + 0.5 = 1, and cell 9 gives 9 / 4 + 0.5 = 2.75.
        Assert.Equal((new(1, 0, 2.75f), 0), (Of(Me).Go.Transform.LocalPosition, MathF.Round(Of(Me).Go.Transform.LocalEuler.Y)));
        Assert.Equal(90, MathF.Round(Of(Mina).Go.Transform.LocalEuler.Y));
    }

    [Fact]
    public void A_friend_who_has_taken_a_pose_is_found_in_it_and_leaves_it_with_the_record()
    {
        Open(Thing("table_round", 6, 4));
        var mina = Person(Mina, 8, 9);
        mina.PoseAnimation = new() { ["card_akimbo"] = new() };
        Enter(mina);
        UntilLoaded();
        Until(() => room.GetCPoseAnim(Mina, Home).TruAnimGraph?.GetCurPlayNode() != null);
        // Setting the animation for somebody already in a pose succeeds and must leave the
        // position in the record as it was.
        Assert.True(RoomAnimHelper.TrySetAnimation(mina, Home));
        Assert.Equal(new(8, 0, 9), mina.Position);
        // Clearing the record is enough. No call follows, so the running room has to notice the
        // change by itself.
        mina.PoseAnimation = null;
        Until(() => Plays(Mina) == "stand");
    }

    /// <summary>
    /// Mina holds a pose and Theo repeats a movement, which are kept in different fields of the
    /// record. Both must give way to the poke completely and return after it.
    /// </summary>
    [Fact]
    public void A_friend_who_is_poked_starts_and_then_goes_on_as_before()
    {
        DataManager.GetMyAvatarInfo().accountState = AccountState.Normal;
        Open();
        UserAvatarInfo mina = Person(Mina, 4, 9), theo = Person(Theo, 10, 9);
        mina.PoseAnimation = new() { ["card_akimbo"] = new() };
        theo.PersistentAnimation = new() { ["card_wave"] = new() };
        Enter(mina, theo);
        UntilLoaded();
        foreach (var (id, usual) in new[] { (Mina, "idle_akimbo"), (Theo, "wave") })
        {
            Until(() => AllOf(id).Contains(usual));
            Assert.True(RoomAnimHelper.LetPoke(id, Home));
            Until(() => AllOf(id) == "poke");
            Frame(20);
            // The poke is still alone after 20 frames, so the usual animation has not crept back
            // in halfway.
            Assert.Equal("poke", AllOf(id));
            Until(() => !DataOf(id).IsPoke);
            Until(() => AllOf(id).Contains(usual));
        }
    }

    /// <summary>
    /// The suit brings its own way of standing, "idle_rock". When its dance files can't be loaded,
    /// the plain "stand" takes its place, and sitting down and getting up must lead back to the
    /// same one.
    /// </summary>
    [Theory, InlineData(false, "idle_rock"), InlineData(true, "stand")]
    public void Whoever_wears_a_special_suit_stands_in_its_way_again_after_sitting(bool isMissing, string usual)
    {
        var look = Looks[1];
        look.dress["normal"].item.Add("suit_bear_onesie_panda");
        OnServer(Outfits, _ => new { user_profile_list = new[] { new { user_info = new { user_id = Mina }, user_asset = look } } });
        // Enter would otherwise replace the reply above with one that lacks the suit.
        isOffline = true;
        foreach (string dance in isMissing ? ["card_jump", "card_rock"] : Array.Empty<string>())
            PackageFaults.Add(AssetUtility.LoadAssetItemResourcePath(dance), 0, true);
        Open(Thing("sofa_cloud", 4, 0));
        Enter(Person(Mina, 6, 11));
        UntilLoaded();
        Until(() => AllOf(Mina) == usual);
        SitDown(Mina, "sofa_cloud", 0);
        Until(() => AllOf(Mina) == "sit_sunk");
        DataOf(Mina).StopInteract(Marker("sofa_cloud").UID);
        Until(() => AllOf(Mina) == usual);
        // New clothes without the suit end its special stand at once, without leaving the room.
        Of(Mina).avatar.RefreshDressUpData(GameUtility.CreateDressUp("normal", Looks[2], false));
        Until(() => AllOf(Mina) == "stand");
        Errors.Clear();
    }

    [Fact]
    public void Who_stops_waving_just_as_it_begins_anew_has_stopped()
    {
        Open();
        var theo = Person(Theo, 10, 9);
        theo.PersistentAnimation = new() { ["card_wave"] = new() };
        Enter(theo);
        UntilLoaded();
        Until(() => AllOf(Theo).Contains("wave"));
        // Waits for the gap between two waves. Clearing the record in that gap hits the moment
        // when the next wave is about to begin.
        Until(() => !AllOf(Theo).Contains("wave"));
        theo.PersistentAnimation = null;
        Frame(5);
        // The record must stay empty: a wave that was just starting may not write itself back.
        Assert.Null(theo.PersistentAnimation);
        Until(() => AllOf(Theo) == "stand");
    }

    /// <summary>
    /// A poke takes the cup out of sight and must bring it back. The second round catches anything
    /// that the first failed to restore.
    /// </summary>
    [Fact]
    public void Whoever_holds_something_is_poked_with_free_hands_also_the_second_time()
    {
        DataManager.GetMyAvatarInfo().accountState = AccountState.Normal;
        Open(Thing("cup_cocoa", 10, 3));
        Enter(Person(Me, 12, 12), Person(Theo, 4, 9));
        UntilLoaded();
        DataOf(Theo).StartHold(Marker("cup_cocoa"));
        for (int time = 0; time < 2; time++)
        {
            Until(() => AllOf(Theo).Contains("hold"));
            // Moves the clock on before each poke, so the second doesn't follow directly upon the
            // first.
            Time.Skip(6);
            Assert.True(RoomAnimHelper.LetPoke(Theo, Home));
            Until(() => AllOf(Theo) == "poke");
            Frame(20);
            // During the poke nothing but the poke plays, and the cup is hidden though it is still
            // held.
            Assert.Equal(("poke", false), (AllOf(Theo), View("cup_cocoa").Go.ActiveSelf));
            Until(() => !DataOf(Theo).IsPoke);
        }
        Until(() => AllOf(Theo) == "hold+stand");
        // The cup hangs under the holder's own body, so comparing parents tells who has it.
        Assert.Same(Of(Theo).Go.Transform, View("cup_cocoa").Go.Transform.Parent);

        // Put down and taken by somebody else, and both is heard of at once.
        DataOf(Me).StartHold(Marker("cup_cocoa"));
        Until(() => View("cup_cocoa").Go.Transform.Parent == Of(Me).Go.Transform);
        Until(() => AllOf(Theo) == "stand");
    }

    /// <summary>
    /// The record may ask for seat 7, which the sofa lacks. The person must find another seat, and
    /// success must be reported once and not again on each try.
    /// </summary>
    [Fact]
    public void Whose_record_names_a_seat_that_there_is_not_sits_down_once_on_another()
    {
        Open(Thing("sofa_cloud", 4, 0));
        Enter(Person(Mina, 6, 11));
        UntilLoaded();
        int times = 0;
        var life = new Lifetime();
        life.Hear(MsgType.AnimInteractSucceed, () => times++);
        SitDown(Mina, "sofa_cloud", 7);
        Frame(40);
        // Stops listening before the checks, so that a failed check leaves no listener behind for
        // later tests.
        life.End();
        Assert.Equal(1, times);
        Assert.NotNull(Sits(Mina));
    }

    /// <summary>
    /// A seated body is moved under the seat, so the name of its parent is the name of the seat.
    /// Null means standing or still on the way. The person must be in the room.
    /// </summary>
    string Sits(string id) => Of(id).InteractingSit ? Of(id).Go.Transform.Parent.Name : null;

    /// <summary>
    /// Seats count from 0, so seat 0 is "seat_1". This only asks for the seat; the body gets there
    /// some frames later, and if the seat is taken the person waits. The "1" makes the id of the
    /// first thing of that name.
    /// </summary>
    void SitDown(string id, string thing, int seat) =>
        room.GetCRoomAvatarData(id, Home).Interact(room.GetCFurniture(thing + "1", Home), seat, 0);

    /// <summary>
    /// The room's record of a thing, where the users are noted. Marker gives the live component for
    /// the same id.
    /// </summary>
    static FurnitureInfo Record(string thing) => (FurnitureInfo)Info.FindFurnitureInfo(thing + "1");

    [Fact]
    public void Friends_sit_down_on_free_seats_and_get_up_again()
    {
        Open(Thing("sofa_cloud", 4, 0), Thing("chair_soft", 0, 9, ObjRotation.Turn1), Thing("table_low", 5, 5));
        Enter(Person(Me, 11, 11), Person(Mina, 6, 11), Person(Theo, 2, 5));
        UntilLoaded();
        // Their postures come from a file, which frames don't wait for.
        Until(() => new[] { Me, Mina, Theo }.All(id => Plays(id) != null));
        // Noted before anybody sits: 11 / 4 + 0.5 = 3.25 on both axes. The same place is expected
        // again after getting up.
        Assert.Equal(new(3.25f, 0, 3.25f), Of(Me).Go.Transform.LocalPosition);
        SitDown(Me, "sofa_cloud", 1);
        SitDown(Mina, "sofa_cloud", 0);
        SitDown(Theo, "chair_soft", 0);
        Frame(40);
        Look("room seats");
        Assert.Equal(["seat_2", "seat_1", "seat_1"], new[] { Me, Mina, Theo }.Select(Sits));
        // The sofa's record lists both people in the order in which they sat down.
        Assert.Equal([Me, Mina], Record("sofa_cloud").hold_with.Keys);

        // Whoever wants a seat that is taken stands and waits for it.
        SitDown(Theo, "sofa_cloud", 1);
        Frame(40);
        Assert.Null(Sits(Theo));
        Assert.Equal("stand", Plays(Theo));
        // Only the sitter's leaving is triggered here. Theo asked for this seat earlier and must
        // take it without asking again.
        room.GetCRoomAvatarData(Me, Home).StopInteract(RoomEntityFactory.GetEntityUid(Home, "sofa_cloud1"));
        Frame(40);
        Look("room seats change");
        Assert.Equal([null, "seat_1", "seat_2"], new[] { Me, Mina, Theo }.Select(Sits));
        Assert.Equal("stand", Plays(Me));
        // Getting up leads back to the spot where the person stood before sitting down.
        Assert.Equal(new(3.25f, 0, 3.25f), Of(Me).Go.Transform.LocalPosition);

        // Who sits already keeps that seat until the other one is free.
        SitDown(Theo, "sofa_cloud", 0);
        Frame(40);
        Assert.Equal("seat_2", Sits(Theo));
        room.GetCRoomAvatarData(Mina, Home).StopInteract(RoomEntityFactory.GetEntityUid(Home, "sofa_cloud1"));
        Frame(40);
        Assert.Equal("seat_1", Sits(Theo));
    }

    /// <summary>
    /// The file of the movement comes late in one case and never in the other. In neither may the
    /// poked person leave the seat.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Whoever_is_poked_stays_seated_until_the_movement_has_come(bool neverComes)
    {
        DataManager.GetMyAvatarInfo().accountState = AccountState.Normal;
        Open(Thing("sofa_cloud", 4, 0));
        Enter(Person(Mina, 6, 11));
        UntilLoaded();
        SitDown(Mina, "sofa_cloud", 0);
        Until(() => Sits(Mina) != null);
        PackageFaults.Add(AssetUtility.LoadAssetItemResourcePath("000_hd_contact_chuoyichuo"), neverComes ? 0 : .3, neverComes);
        Assert.True(RoomAnimHelper.LetPoke(Mina, Home));
        // Five frames pass while the file is still missing. Getting up already at the poke, before
        // the movement is there, would show here.
        Frame(5);
        Assert.NotNull(Sits(Mina));
        if (neverComes)
        {
            Frame(60);
            Errors.Clear();
        }
        else
        {
            Until(() => Plays(Mina) == "poke");
            // The seat is checked again after the poke is over, since returning to the former
            // state could lose it too.
            Until(() => !DataOf(Mina).IsPoke);
            Frame(5);
        }
        Assert.NotNull(Sits(Mina));
    }

    [Fact]
    public void Whoever_comes_in_anew_still_has_the_cup_in_the_hand()
    {
        Open(Thing("cup_cocoa", 10, 3));
        var theo = Person(Theo, 4, 9);
        Enter(theo);
        UntilLoaded();
        DataOf(Theo).StartHold(Marker("cup_cocoa"));
        Until(() => AllOf(Theo).Contains("hold"));
        // The old body is remembered because adding the same person again builds a new one. The
        // wait below ends when the new body exists and the cup hangs under it; both may be null
        // for a while.
        var before = Of(Theo).Go;
        RoomSyncFacade.AddAvatar(theo, new() { userid = Theo }, null, true);
        Until(() => Of(Theo).Go is { } now && now != before && View("cup_cocoa").Go?.Transform.Parent == now.Transform);
        Assert.True(View("cup_cocoa").Go.IsActive);
    }

    [Fact]
    public void Whoever_leaves_the_room_leaves_a_free_seat()
    {
        Open(Thing("sofa_cloud", 4, 0));
        room.AddRoomComponent<CRoomSync>(Home, nameof(CRoomSync));
        Enter(Person(Mina, 6, 11));
        UntilLoaded();
        SitDown(Mina, "sofa_cloud", 0);
        Until(() => Sits(Mina) != null);
        RoomSyncFacade.RemoveAvatar(Mina);
        Assert.Null(Of(Mina));
        // The list of users is there but empty, so the seat is free for the next person. The check
        // would fail on null.
        Assert.Empty(Record("sofa_cloud").hold_with);
    }

    /// <summary>
    /// The person's live data. Info in it is the record that the room and the server share a form
    /// for.
    /// </summary>
    CRoomAvatarData DataOf(string id) => room.GetCRoomAvatarData(id, Home);

    /// <summary>
    /// The live component of a thing. Interact and StartHold take it, while the matching stops take
    /// its UID.
    /// </summary>
    CFurniture Marker(string thing) => room.GetCFurniture(thing + "1", Home);

    [Fact]
    public void A_posture_without_room_is_passed_over()
    {
        Open();
        Enter(Person(Me, 6, 12));
        UntilLoaded();
        Until(() => Plays(Me) != null);
        var idle = room.GetCRoomAvatarDefaultAnim(Me, Home);
        // Sitting takes two cells more than there are before the edge.
        Assert.False(idle.SetNextAnim());
        Assert.Equal((2, "stand"), (DataOf(Me).Info.AvatarAnimIndex, Plays(Me)));
        Assert.True(idle.SetNextAnim());
        Assert.Equal((1, "squat"), (DataOf(Me).Info.AvatarAnimIndex, Plays(Me)));
        // The grid has been given the size for squatting as well, so that other things keep the
        // right distance.
        Assert.Equal(new(4, 6, 4), room.GetCRoomGrid(Home).GetInfo(Of(Me).UID).Conf.Size);
    }

    /// <summary>
    /// Checks the records directly, without waiting for the bodies. Sitting is noted in
    /// interacted_by of the person and hold_with of the chair; for holding it is the other way
    /// round. Both sides must change together.
    /// </summary>
    [Fact]
    public void Both_sides_know_who_uses_what()
    {
        Open(Thing("chair_soft", 0, 9), Thing("plant_leaves", 8, 0));
        Enter(Person(Me, 11, 11), Person(Mina, 6, 11));
        UntilLoaded();
        var (me, mina, chair, plant) = (DataOf(Me), DataOf(Mina), Record("chair_soft"), Record("plant_leaves"));
        // Starts from sitting on the floor, to show that taking a seat sets the posture back to 2.
        me.Info.AvatarAnimIndex = 0;
        me.Interact(Marker("chair_soft"), 2, 1);
        Assert.Equal(("chair_soft1", 2, 1, 2),
            (me.GetFirstInteractFurnitureId(), me.GetSeatIndex(), me.GetInteractAnimIndex(), me.Info.AvatarAnimIndex));
        Assert.Equal([Me], chair.hold_with.Keys);
        me.StopInteract(Marker("chair_soft").UID);
        // Without a seat the index is 0, the same as for the first seat. The empty furniture id is
        // what tells the two apart.
        Assert.Equal((null, null, "", 0, -1),
            (me.Info.interacted_by, chair.hold_with, me.GetFirstInteractFurnitureId(), me.GetSeatIndex(), me.GetInteractAnimIndex()));

        me.StartHold(Marker("plant_leaves"));
        // A thing has one holder at a time, so taking it from me must clear my record too.
        mina.StartHold(Marker("plant_leaves"));
        Assert.Null(me.Info.hold_with);
        Assert.Equal([Mina], plant.interacted_by.Keys);
        // Something took its place meanwhile.
        plant.Position = chair.Position;
        // The plant's old place is taken, so putting it down must find another. The record that
        // comes back is the room's own object, and the grid must agree with its new position.
        Assert.Same(plant, mina.StopHold(Marker("plant_leaves").UID, true));
        Assert.Equal((null, null), (mina.Info.hold_with, plant.interacted_by));
        Assert.NotEqual(chair.Position, plant.Position);
        Assert.Equal(plant.Position, room.GetCRoomGrid(Home).GetInfo(Marker("plant_leaves").UID).Placement.Position);
    }

    /// <summary>
    /// The chair comes a while after its sitter, and the sofa never comes. One sitter must stay
    /// hidden until the seat is there; the other must not be hidden for good.
    /// </summary>
    [Fact]
    public void Whoever_sits_on_a_late_chair_comes_with_it_and_stands_when_it_never_does()
    {
        const string chair = "Assets/GameRes/Room/chair_soft.prefab", sofa = "Assets/GameRes/Room/sofa_cloud.prefab";
        Forget(chair);
        PackageFaults.Add(chair, 1, false);
        PackageFaults.Add(sofa, 0, true);
        Open(Thing("chair_soft", 0, 9), Thing("sofa_cloud", 4, 0));
        UserAvatarInfo mina = Person(Mina, 11, 11), theo = Person(Theo, 6, 11);
        mina.interacted_by = new() { ["chair_soft1"] = new() };
        theo.interacted_by = new() { ["sofa_cloud1"] = new() };
        Enter(mina, theo);
        Until(() => Of(Mina).IsComplete());
        // The body is complete but not shown, as otherwise it would be seen standing before it
        // jumps to the chair.
        Assert.False(Of(Mina).Go.ActiveSelf);
        Until(() => Sits(Mina) != null && Plays(Theo) != null);
        Assert.True(Of(Mina).Go.ActiveSelf && Of(Theo).Go.ActiveSelf);
        // Theo stands at his recorded cell: 6 / 4 + 0.5 = 2 and 11 / 4 + 0.5 = 3.25.
        Assert.Equal(("stand", new Vector3(2, 0, 3.25f)), (Plays(Theo), Of(Theo).Go.Transform.LocalPosition));
        Errors.Clear();
    }

    /// <summary>
    /// Measures the update of the room alone, as garbage made there would come with each frame.
    /// </summary>
    [Fact]
    public void People_who_only_sit_and_stand_there_allocate_nothing()
    {
        Open(Thing("sofa_cloud", 4, 0));
        Enter(Person(Me, 11, 11), Person(Mina, 6, 11), Person(Theo, 2, 5));
        UntilLoaded();
        SitDown(Mina, "sofa_cloud", 0);
        Until(() => Sits(Mina) != null && Plays(Me) != null && Plays(Theo) != null);
        Frame(10);
        // Runs the update some times unmeasured, so that one-time work is done and lists have
        // grown to their size.
        for (int i = 0; i < 50; i++)
            room.Update();
        // The runtime itself may need something once.
        long least = long.MaxValue;
        // Up to five rounds of a hundred updates, ending with the first that allocates nothing.
        // One clean round is proof enough, while memory needed on each update would show in all
        // five.
        for (int round = 0; round < 5 && least > 0; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < 100; i++)
                room.Update();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
    }

    [Fact]
    public void Whoever_leaves_early_leaves_nothing_behind_and_nobody_waits_for_them()
    {
        Open();
        isOffline = true;
        Enter(Person(Me, 11, 11), Person(Mina, 6, 11));
        room.DestroyEntity(RoomEntityFactory.GetEntityUid(Home, Me));
        UntilLoaded();
        Frame(60);
        Assert.Null(Of(Mina).Go);
        Assert.Empty(Scene.FindAll<RoomPlayer>(true));
        Errors.Clear();
    }

    [Fact]
    public void A_new_thing_ends_what_needs_the_same_parts_of_the_body()
    {
        Open(Thing("chair_soft", 0, 9), Thing("sofa_cloud", 4, 0), Thing("plant_leaves", 12, 0));
        Enter(Person(Me, 11, 11));
        UntilLoaded();
        ConflictResult For(string assetId) =>
            RoomAnimHelper.GetConflictResult(DataOf(Me), room.GetCRoomAvatar(Me, Home), Of(Me), null,
                RoomAnimHelper.GetAssetConf(assetId), false, 0, null);
        var standing = For("chair_soft");
        Assert.Equal((0, AvatarChange.StandToSit), (standing.Conflicts.Count, standing.AvatarChange));
        Assert.Equal([Of(Me).UID], standing.ReplaceList);

        SitDown(Me, "chair_soft", 0);
        Until(() => Sits(Me) != null);
        // Listing the chair as mine makes it count as brought along. The conflict below therefore
        // names BagType.Self, and the chair vanishes from the room when it is removed.
        DataOf(Me).Info.OwnFurnitureID = ["chair_soft1"];
        // Going from one seat to another needs no change of posture, unlike the step from standing
        // to sitting above.
        Assert.Equal(AvatarChange.NoTouch, For("sofa_cloud").AvatarChange);
        // Acting with the hands leaves the legs alone.
        Assert.Empty(For("card_wave").Conflicts);
        // This pose needs the whole body, so the chair has to go. It is both the conflict and the
        // thing to be replaced.
        var pose = For("240702084831100400006710");
        Assert.Equal([new ConflictItem(Marker("chair_soft").UID, BagType.Self, true, AnimType.SitItem, "chair_soft", "")], pose.Conflicts);
        Assert.Equal([Marker("chair_soft").UID], pose.ReplaceList);
        List<FurnitureInfo> restored = null;
        Assert.Equal(["chair_soft"], pose.RemoveConflicted(ref restored).Values);
        Frame(40);
        Assert.Null(Info.FindFurnitureInfo("chair_soft1"));
        Until(() => Plays(Me) == "stand");
        Assert.Null(Sits(Me));

        // What belongs to the room goes back to its place.
        DataOf(Me).StartHold(Marker("plant_leaves"));
        var hold = For("chair_soft");
        Assert.Equal(BagType.Space, Assert.Single(hold.Conflicts).FromBag);
        hold.RemoveConflicted(ref restored);
        // The plant isn't mine, so it lands in the list of things put back, as the same record
        // that the room holds.
        Assert.Same(Record("plant_leaves"), Assert.Single(restored));
        var changes = new List<PostDynamicData>();
        hold.CollectPost2Server_Room(changes, restored, true);
        Assert.Equal(2, changes.Count);
    }

    /// <summary>
    /// Sends a chat message the way the chat does, by broadcast to this room. The number identifies
    /// the message, so saying the same number again stands for a new status of the same one.
    /// </summary>
    static void Say(string id, int number, string text, string status = IMChatData.SENT) => Messenger<IMChatData,
        string>.Broadcast(MsgType.RoomChatMsgRev,
        new() { senderUserId = id, messageId = number, content = text, messageType = IMChatData.Type_Text, sentStatus = status }, Home);

    /// <summary>
    /// Gives null when there is no bubble and also when there is one that isn't showing, so old
    /// text is never taken for visible.
    /// </summary>
    string Reads(string id) => room.GetFurnitureComponent<CRoomChat>(id, Home,
        nameof(CRoomChat)).curChatShowItem is { showing: true } bubble ? bubble.Text.Text : null;

    (float Low, float High) Covers(string id) => Covers(id, static corner => corner.Y);

    (float Low, float High) Covers(string id, Func<Vector3, float> side)
    {
        // Finds how far a bubble reaches on the screen along one axis, from the four corners of
        // its background. The values are shares of the picture: corners at heights .4 and .6 give
        // (.4, .6). The person must have a bubble already.
        var bubble = room.GetFurnitureComponent<CRoomChat>(id, Home, nameof(CRoomChat)).curChatShowItem;
        var corners = new Vector3[4];
        bubble.ColorObj[0].Rect.GetWorldCorners(corners);
        var places = corners.Select(corner => side(Camera.Main.WorldToViewport(corner)));
        return (places.Min(), places.Max());
    }

    [Fact]
    public void Those_who_stand_behind_each_other_speak_one_above_the_other()
    {
        Open();
        // The cells lie on a diagonal, which puts the three behind each other as seen by the
        // camera, so their bubbles would overlap if nothing moved them.
        Enter(Person(Me, 10, 10), Person(Mina, 9, 9), Person(Theo, 8, 8));
        UntilLoaded();
        Say(Theo, 1, "Who brought the biscuits?");
        Frame(60);
        var alone = Covers(Theo);
        Say(Mina, 2, "They were on the table when I came");
        Say(Me, 3, "Me. Take one!");
        Frame(90);
        Look("room talk together");
        // Sorted from low to high, each bubble is compared with the next one up: its top may touch
        // the other's bottom but not pass it. Who speaks in which place is left open.
        var lines = new[] { Covers(Me), Covers(Mina), Covers(Theo) }.OrderBy(static line => line.Low).ToArray();
        Assert.All(lines.Zip(lines.Skip(1)), static pair => Assert.True(pair.First.High <= pair.Second.Low, $"{pair}"));
        // Theo's bubble must have moved from where it was while he spoke alone, so the others
        // really were in its way.
        Assert.NotEqual(alone, Covers(Theo));
    }

    [Theory, InlineData(.95f), InlineData(.05f)]
    public void Whoever_speaks_at_the_edge_of_the_picture_can_be_read_to_the_end(float place)
    {
        Open();
        Enter(Person(Theo, 8, 8));
        UntilLoaded();
        var camera = Camera.Main;
        float Head() => camera.WorldToViewport(Of(Theo).Go.Transform.Position).X;
        // The second value tells how far one unit to the right moves a point across the picture.
        // Dividing the wanted shift by it gives the way for the camera.
        float before = Head(), meter = camera.WorldToViewport(Of(Theo).Go.Transform.Position + camera.Transform.Right).X - before;
        // With the head at .5, a target of .95 and .1 per unit, this is -4.5: the camera goes left
        // and the head moves right. The check that follows allows .01 for perspective and
        // rounding.
        camera.Transform.Position += camera.Transform.Right * ((before - place) / meter);
        Assert.Equal(place, Head(), .01f);
        Say(Theo, 1, "Tea?");
        Frame(60);
        var (left, right) = Covers(Theo, static corner => corner.X);
        Assert.InRange(left, .01f, .99f);
        Assert.InRange(right, .01f, .99f);
        // Takes the same way back, so the camera stands where it was before the test.
        camera.Transform.Position += camera.Transform.Right * ((place - before) / meter);
    }

    [Fact]
    public void What_is_said_stands_above_the_speaker_for_a_while()
    {
        Open(Thing("sofa_cloud", 4, 0));
        Enter(Person(Me, 11, 11), Person(Mina, 6, 11), Person(Theo, 2, 5));
        UntilLoaded();
        SitDown(Mina, "sofa_cloud", 0);
        Until(() => Sits(Mina) != null);
        Say(Mina, 1, "Tea?", IMChatData.SENDING);
        Say(Theo, 2, "Never arrives", IMChatData.FAILED);
        Frame(3);
        Assert.Equal((null, null), (Reads(Mina), Reads(Theo)));
        Say(Mina, 1, "Tea?");
        Say(Theo, 3, "Yes please, and some of those biscuits that we had last time!");
        Say(Me, 4, "Not sent", IMChatData.FAILED);
        Frame(20);
        Look("room talk");
        Assert.Equal("Tea?", Reads(Mina));
        // The next one waits until the last has gone.
        Say(Mina, 5, "Coming");
        Frame(2);
        // Two frames later the old bubble has gone and the new one hasn't come yet; the text must
        // not simply change in place.
        Assert.Null(Reads(Mina));
        Frame(30);
        Assert.Equal("Coming", Reads(Mina));
        Frame(200);
        // After 200 frames what the others said has run out, while my unsent message is still
        // there.
        Assert.Equal((null, null, "Not sent"), (Reads(Mina), Reads(Theo), Reads(Me)));
    }
}
