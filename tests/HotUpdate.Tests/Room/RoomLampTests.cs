/*
 * Checks that lamps, tanks and windows show the right state, by their Light objects, their
 * materials or the pixels of a picture. Things are placed with Open and must be loaded, with some
 * frames passed, before they are looked at. They are then switched in one of two ways: Tap does
 * what a finger here does, and a broadcast content message brings "on" or "off" as an owner
 * elsewhere left it.
 */
using System.Linq;
using Xunit;

namespace HotUpdate.Tests;

/// <summary>Lamps light what is around them, and everybody sees what their owner has left on.</summary>
public class RoomLampTests : FurnishedRoomTest
{
    /// <summary>
    /// Inactive lights are included, because a lamp that is off would otherwise have none and
    /// Single would throw.
    /// </summary>
    Light LightOf(string id) => room.GetCFurnitureView(id, Home).Go.GetAllInChildren<Light>(true).Single();

    void Tap(string id)
    {
        var anim = room.GetCFurnitureAnim(id, Home);
        PropSwitchHelper.SwitchProp(anim.Anim, anim.SkillGraphGroup, anim.Go, anim.AssetConf, false);
        // Comes after the switching, when the light already has its new state, so that the lamp's
        // own component learns of it.
        room.GetFurnitureComponent<CLampState>(id, Home, nameof(CLampState)).OnSwitched();
        Frame(2);
    }

    /// <summary>How bright it is where the lamp stands, from floor to top.</summary>
    double Wall(string name)
    {
        var picture = Picture();
        Save(picture, name);
        // Pixels lie row after row, so the remainder is the column, and columns 561 to 649 are
        // kept over the full height. Red, green and blue are added up, which gives a value from 0
        // to 765.
        return picture.Pixels.Where((_, i) => i % picture.Width is > 560 and < 650).Average(p => (p & 255) + (p >> 8 & 255) + (p >> 16 & 255));
    }

    [Fact]
    public void A_window_shows_the_sky_of_its_rooms_light()
    {
        var window = Thing("window_sunny", 0, 5, y: 5);
        window.Direction = FaceDirection.FaceX;
        Open(window);
        Color Sky(string light)
        {
            RoomEntityFactory.CreateLightEntity("light", Home, light, false, false);
            UntilLoaded();
            Frame(3);
            // The sky is the one material with an emission map; Single fails if the window had
            // none or several.
            return room.GetCFurnitureView(window.object_id, Home).Go.GetAllInChildren<MeshRenderer>().Select(r => r.SharedMaterial)
                .Single(m => m.GetTexture("_EmissionMap") != null).GetColor("_EmissionColor");
        }
        // Only red is compared: full at night, none by day.
        Assert.Equal((1, 0), (Sky("roomlightNight").R, Sky("roomlightDaylight").R));
    }

    [Fact]
    public void Fish_and_weeds_rest_when_their_tank_is_switched_off_or_nobody_has_touched_anything_for_long()
    {
        // Both are counts of frames: 70 to come to rest, and 122 * 30 = 3660 without a touch until
        // the tank counts as forgotten.
        const int asleep = 70, forgotten = 122 * 30;
        Open(Thing("tank_reef", 4, 4));
        UntilLoaded();
        Frame(10);
        var tank = room.GetCFurnitureView("tank_reef1", Home).Go;
        // Joins the positions of all parts with the revisions of their materials, so it changes
        // when something moves and also when only a material is animated.
        string Moment() => string.Join(' ', tank.GetAllInChildren<Transform>(true).Select(t => $"{t.Position}"))
            + tank.GetAllInChildren<MeshRenderer>(true).Sum(r => r.SharedMaterials.Sum(m => m.Revision));
        void Moves(bool does)
        {
            string before = Moment();
            Frame(5);
            Assert.Equal(does, before != Moment());
        }

        void Touch() => Input.Watch(new(WindowEventKind.PointerMove));

        // A touch first, so that waiting done before doesn't bring the rest on too early.
        Touch();
        Moves(true);
        Tap("tank_reef1");
        Frame(asleep);
        Moves(false);
        Tap("tank_reef1");
        Moves(true);

        Frame(forgotten);
        Frame(asleep);
        Moves(false);
        // They go on from where they were.
        var fish = tank.GetInChildren<Animator>().Transform.GetChild(0);
        // Taken at rest. Two frames after the touch the fish may be less than .05 away, so the
        // long pause isn't made up for in one jump.
        var place = fish.Position;
        Touch();
        Frame(2);
        Assert.True(System.Numerics.Vector3.Distance(place, fish.Position) < .05f);
        Moves(true);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_tap_changes_the_wall_beside_a_lamp_at_night(int quality)
    {
        // The quality holds for the whole program, so it is put back in the finally even if the
        // test fails.
        int before = Drawing.Quality;
        Drawing.SetQuality(quality);
        try
        {
            Open(Thing("lamp_moon", 0, 11));
            RoomEntityFactory.CreateLightEntity("light", Home, "roomlightNight", false, false);
            UntilLoaded();
            Frame(3);
            double lit = Wall("lamp on " + quality);
            Tap("lamp_moon1");
            double dark = Wall("lamp off " + quality);
            // Asks for 2 percent more light: with 300 when dark, lit has to be above 306.
            Assert.True(lit > dark * 1.02, $"{lit} lit, {dark} dark");
        }
        finally
        {
            Drawing.SetQuality(before);
        }
    }

    [Theory]
    [InlineData("on")]
    [InlineData("off")]
    public void A_lamp_that_comes_back_shows_whether_it_is_on(string state)
    {
        var lamp = Thing("lamp_mushroom", 8, 8);
        Open(lamp);
        UntilLoaded();
        Frame(3);
        (bool, string) Looks() => (LightOf("lamp_mushroom1").SceneObject.IsActive,
            string.Join(' ', View("lamp_mushroom").Go.GetAllInChildren<MeshRenderer>().SelectMany(r => r.SharedMaterials).Select(m => m.Name)));
        // The state is told only to the first lamp. The one created later under the same id gets
        // no message and must find it by itself.
        Messenger.Broadcast(MsgType.RoomTextBoardContentUpdateMessage, new RoomPropContentMsg { ObjectId = lamp.object_id, SpaceId = Home, Content = state });
        var before = Looks();
        room.DestroyEntity(RoomEntityFactory.GetEntityUid(Home, lamp.object_id));
        Frame(3);
        RoomEntityFactory.CreateFurnitureEntity(lamp.object_id, Home, lamp.asset_id, true);
        // Until the skin is complete the materials compared in Looks aren't the final ones.
        Until(() => View("lamp_mushroom").SkinComplete);
        Frame(3);
        Assert.Equal(before, Looks());
    }

    [Fact]
    public void Four_tubes_shine_and_a_fifth_waits_for_its_turn()
    {
        var tubes = Enumerable.Range(0, 5).Select(i =>
        {
            var tube = Thing("lamp_tube", i * 3, 1);
            // Thing would give the five the same id, and then Tap couldn't tell them apart.
            tube.object_id = "tube" + i;
            return tube;
        }).ToArray();
        Open(tubes);
        UntilLoaded();
        Frame(3);
        Look("lamps five");
        bool[] Shine() => [.. tubes.Select(t => room.GetCFurnitureView(t.object_id, Home).Go.GetAllInChildren<Light>(true).Any(l => l.SceneObject.IsActive))];
        Assert.Equal(4, Shine().Count(on => on));
        // Takes the tube that had to wait and the next one, starting over after the last: if 4 is
        // dark, other is 0.
        int dark = System.Array.IndexOf(Shine(), false), other = (dark + 1) % 5;
        // The waiting tube was switched on though it didn't shine, so this tap turns it off. Once
        // other is off too, three shine, and the last tap lets the waiting one become the fourth.
        Tap("tube" + dark);
        Assert.False(Shine()[dark]);
        Tap("tube" + other);
        Tap("tube" + dark);
        Assert.Equal((true, false, 4f), (Shine()[dark], Shine()[other], ShaderGlobals.GetFloat("_LineLightCount")));
    }

    [Fact]
    public void What_its_owner_does_reaches_a_lamp_elsewhere()
    {
        Open(Thing("lamp_mushroom", 8, 8));
        UntilLoaded();
        Assert.True(LightOf("lamp_mushroom1").SceneObject.IsActive);
        void Hear(string thing, string state)
        {
            Messenger.Broadcast(MsgType.RoomTextBoardContentUpdateMessage, new RoomPropContentMsg { ObjectId = thing, SpaceId = Home, Content = state });
            Frame(2);
        }
        // A message for another id must not touch this lamp.
        Hear("another", "off");
        Assert.True(LightOf("lamp_mushroom1").SceneObject.IsActive);
        Hear("lamp_mushroom1", "off");
        // Sent twice on purpose: the content sets the state, and a repeated "off" doesn't turn the
        // lamp on again.
        Hear("lamp_mushroom1", "off");
        Assert.False(LightOf("lamp_mushroom1").SceneObject.IsActive);
        Hear("lamp_mushroom1", "on");
        Assert.True(LightOf("lamp_mushroom1").SceneObject.IsActive);
    }

    [Fact]
    public void A_lamp_goes_out_as_its_owner_left_it_though_the_server_couldnt_tell_at_first()
    {
        const string Contents = "api/proxy/order-api/orvane/merrow/assets/props_content_list";
        InTrouble(Contents);
        Open(Thing("lamp_mushroom", 8, 8));
        UntilLoaded();
        // Time for requests to fail. Without an answer the lamp stays on, as it begins.
        Frame(300);
        Assert.True(LightOf("lamp_mushroom1").SceneObject.IsActive);
        OnServer(Contents, new { list = new[] { new { object_id = "lamp_mushroom1", content = "off" } } });
        // No message is sent here, so the lamp goes out only if the list is asked for again after
        // the failure.
        Until(() => !LightOf("lamp_mushroom1").SceneObject.IsActive);
    }
}
