/*
 * Puts made-up friends and posts on a map square and checks how their figures behave and look.
 * Friend and Post build the records, Show puts them into the model and lets the patrol controller
 * create actors, and Live waits until each has finished appearing. Tests then reach a figure
 * through Agent and push it into states, move it or measure it frame by frame. The constructor has
 * to set up screen, update loop, UI and square first, because the figures only advance when the
 * loop object calls the world's update. Some tests save pictures with Shot for a look by eye.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Numerics;
using System.Text;
using App.Common.Localization;
using HotUpdate.Tests.Avatar;
using Newtonsoft.Json;

namespace HotUpdate.Tests.Square;

/// <summary>People on a square: they come, act out what they said, stroll, answer a poke and go.</summary>
public class FiguresTests : AvatarTest
{
    const string Standing = "22092821120901010000015";

    /// <summary>
    /// xUnit constructs the class anew for each test, so this field is never handed from one test
    /// to the next.
    /// </summary>
    readonly SquareMdu square;

    public FiguresTests()
    {
        Screen.Resize(540, 1170);
        Camera.SceneObject.SetActive(false);
        new SceneObject("loop").Add<Features>();
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        square = SquareClusterMgr.Instance.CreateSquareMdu("test", SquareMduType.MapSquare, null);
    }

    /// <summary>
    /// Passes each scene update on to the app and the map square world, with the same delta for
    /// both. Without it in the scene, nothing in this class would drive them.
    /// </summary>
    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.MapSquareWorld.DoUpdate(Time.Delta);
        }
    }

    /// <summary>
    /// Encodes a record as JSON, then gzip, then Base64, the form in which the dress data fields
    /// are filled here.
    /// </summary>
    static string Packed(object record)
    {
        using var bytes = new MemoryStream();
        // The inner using has to end before ToArray: gzip writes its last block and trailer only
        // when it is closed. ToArray still works on the memory stream that is closed along with
        // it.
        using (var zip = new GZipStream(bytes, CompressionMode.Compress))
            zip.Write(Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(record)));
        return Convert.ToBase64String(bytes.ToArray());
    }

    /// <summary>
    /// The index decides the mix. Friend(3) gets status 1, is no VIP and is a BFF; Friend(4) gets
    /// status 0, is a VIP and no BFF; Friend(0) is both. Looks repeat once the index passes their
    /// count.
    /// </summary>
    static SquareUserInfo Friend(int index, string name) => new()
    {
        UserId = "u" + index, NickName = name, Index = index, _DressDataStr = Packed(Looks[index % Looks.Count]), OnlineStatus = new() { Status = index % 2 },
        IsVip = index % 4 == 0, IsBff = index % 3 == 0 ? 1 : 0,
    };

    /// <summary>
    /// Ids start with "p" and "post", so Post(0) and Friend(0) can share a square without sharing a
    /// user id. An empty word leaves the keyword empty, while the full text still reads "Look at ".
    /// </summary>
    static SquareShowOffInfo Post(int index, string name, string word, string action = "card_wave", string mood = "#F2776B") => new()
    {
        UserId = "p" + index, ShowOffId = "post" + index, NickName = name, Index = index, _DressDataStr = Packed(Looks[index % Looks.Count]),
        _ActionDataStr = JsonConvert.SerializeObject(new { resident_id = Standing, resident_node_id = "6060300210", preceding_id = action, preceding_node_id = "0" }),
        _ShowDataStr = JsonConvert.SerializeObject(new { final_text = "Look at " + word, voice_text_keywords_one = word, voice_emotion_color = mood, text_language = "en" }),
    };

    /// <summary>
    /// Fills the model before the controller creates actors, so that each item can already be found
    /// there when its figure is set up.
    /// </summary>
    void Show(params ISquareItemBase[] items)
    {
        foreach (var item in items)
            square.Model.AddToSquareItemsDataDic(item);
        square.ControllerGroup.SquarePatrolCtr.InitSquareActors([.. items], true);
    }

    /// <summary>
    /// Looks the agent up anew each time, which matters after a square was cleared and filled
    /// again. It can be null when an item got no place.
    /// </summary>
    SquareBaseAgent Agent(ISquareItemBase item) => square.ControllerGroup.SquareAgentCtr.GetSquareAgent(item.UniqueId);

    void Shot(string name) => Save(() => square.Camera.Capture(540, 1170), name);

    static bool IsIn(SquareBaseAgent agent, params SquareItemStateType[] states) => states.Contains(agent.StateMachine.CurrentStateType);

    /// <summary>
    /// States in which somebody has fully arrived. Fading and poke states are left out on purpose,
    /// so Live also serves to wait for the end of a poke.
    /// </summary>
    static readonly SquareItemStateType[] alive =
    [
        SquareItemStateType.ShowOffStay, SquareItemStateType.ShowOffCustom, SquareItemStateType.ShowOffWalking, SquareItemStateType.UserStay, SquareItemStateType.UserWalking,
    ];

    /// <summary>
    /// Each item needs an agent already, since IsIn reads its state machine without a null check.
    /// </summary>
    void Live(params ISquareItemBase[] items) => Until(() => items.All(i => IsIn(Agent(i), alive)), 3000);

    /// <summary>
    /// Counts transforms as a measure of scene objects, to notice what is left behind.
    /// </summary>
    static int Objects => Scene.FindAll<Transform>(true).Count;

    [Fact]
    public void A_square_fills_with_people_whose_names_stay_on_their_plates()
    {
        // Names in several scripts, a long one, one with markup and a post without a keyword: the
        // cases that strain the plate's layout.
        ISquareItemBase[] items =
        [
            Post(0, "Mia", "Sunny!"), Friend(1, "สวัสดีครับผมชื่อสมชายใจดี"), Post(2, "在花园里喝茶的小明和他的朋友们", "喝茶吗"), Friend(3, "<size=500>x"),
            Post(4, "A name that has exactly forty letters ok", "Dance with me"), Friend(5, "Leo"), Post(6, "Nora", ""),
        ];
        Show(items);
        Live(items);
        Frame(30);
        Shot("crowd");
        foreach (var item in items)
        {
            var plate = Agent(item).View.RootObject.GetInChildren<SquareShowOffName>();
            // Letters are measured from their laid-out boxes, not from the text's length, so wide
            // scripts count with their true width.
            var (letters, pill) = (plate.viewRef.Name.Layout.Characters.ToArray(), ((RectTransform)plate.viewRef.NameBg.Transform).Size);
            Assert.InRange(letters.Max(c => c.Right) - letters.Min(c => c.Left), 1, pill.X - 20);
            Assert.InRange(pill.X, 40, 420);
            Assert.InRange(letters.Max(c => c.TopLeft.Y), 1, pill.Y);
        }
        // The size tag must remain plain text; if it were obeyed, a user could blow up their own
        // plate.
        Assert.Equal("<size=500>x", Agent(items[3]).View.RootObject.GetInChildren<SquareShowOffName>().viewRef.Name.Text);
        square.ControllerGroup.SquareCameraCtrl.SetCameraZoomGear(CameraZoomGear.Near, true);
        Frame(5);
        Shot("near");
        Assert.Empty(Errors);
    }

    [Fact]
    public void With_nobody_on_the_water_a_plate_never_tells_how_many()
    {
        string Told(string number) => LanguageManager.Instance.GetStringForKey("map_square_floating_entrance_guide_" + number);
        var plate = SquareFloatingName.CreateSquareFloatingName();
        plate.Init(new SceneObject("boat").Transform, square.Camera);
        // After the third hint the first follows again, so the list runs past one full round to
        // show that it repeats.
        foreach (string number in new[] { "01", "02", "03", "01", "02" })
            Until(() => plate.viewRef.Position.Text == Told(number), 600);
        Assert.Empty(Errors);
    }

    /// <summary>From the camera one would see their soles first.</summary>
    [Theory]
    [InlineData("card_lie")]
    [InlineData("status_sleep")]
    [InlineData("home_sleep")]
    public void Whoever_lies_shows_their_side(string skill) =>
        Assert.InRange(MathF.Abs(Angles.Delta(180, ShowOffPlayHelper.GetAnimDefaultDirection(skill, "0", false, default).Y)), 45, 135);

    [Fact]
    public void A_name_can_be_read_whoever_stands_before_it()
    {
        ISquareItemBase[] items = [Friend(0, "Leo"), Friend(1, "Mia")];
        Show(items);
        Live(items);
        Agent(items[0]).View.Position = Vector3.Zero;
        var plate = Agent(items[0]).View.RootObject.GetInChildren<SquareShowOffName>();
        // Returns the colour that the camera really sees on the plate, at a tenth of the way from
        // its left to its right edge.
        Color Pill()
        {
            Frame(2);
            var corners = new Vector3[4];
            ((RectTransform)plate.viewRef.NameBg.Transform).GetWorldCorners(corners);
            // Between the edge and the letters.
            var place = square.Camera.WorldToViewport(Vector3.Lerp((corners[0] + corners[1]) / 2, (corners[2] + corners[3]) / 2, .1f));
            var picture = square.Camera.Capture(540, 1170);
            // Pixels lie row by row, 540 to a row. A place at (.5, .5) gives row 585 and column
            // 270, hence index 585 * 540 + 270 = 316170.
            return Color.Unpack(picture.Pixels[(int)(place.Y * 1170) * 540 + (int)(place.X * 540)]);
        }
        // First Mia stands far to the side, for a reading of the uncovered plate; then she is
        // moved in front of it for the second.
        Agent(items[1]).View.Position = new(9, 0, 0);
        var free = Pill();
        Agent(items[1]).View.Position = new(-.3f, 0, -3);
        var covered = Pill();
        Shot("covered");
        // The differences of the three channels are added up. A slight tint passes, a body drawn
        // over the pill does not.
        Assert.InRange(MathF.Abs(free.R - covered.R) + MathF.Abs(free.G - covered.G) + MathF.Abs(free.B - covered.B), 0, .35f);
    }

    [Fact]
    public void Two_appear_when_both_are_dressed_though_a_piece_is_missing()
    {
        Expect("gone_hat");
        var (mine, others) = (Looks[0], Looks[1]);
        // A piece that can't be found is added to one of the two, who must still count as complete
        // when the callback comes.
        mine.dress["normal"].item.Add("gone_hat");
        SquareStatePostInfo two = new()
        {
            UserId = "a", DressData = mine, HaveCouple = true, CoupleInfo = new() { CoupleUser = new() { Userid = "b", DressData = Packed(others) } },
        };
        SquareCoupleView view = new(two, square.ItemRootRootTrans, square);
        List<(bool, bool, bool)> loaded = [];
        // The state of both avatars is noted inside the callback, because it is at that moment
        // that they have to be ready.
        view.LoadSquareStatePost(isLoaded => loaded.Add((isLoaded, view.AvatarGroup.Mine.IsSkinComplete(), view.AvatarGroup.Others.IsSkinComplete())));
        Until(() => loaded.Count > 0);
        // Gives a second callback time to arrive; it would add another entry and break the
        // comparison below.
        Frame(60);
        Assert.Equal([(true, true, true)], loaded);
    }

    [Fact]
    public void People_grow_out_of_the_ground_and_nobody_flashes_up_before()
    {
        ISquareItemBase[] items = [Friend(0, "Leo"), Post(1, "Nora", "Hi")];
        Show(items);
        var sizes = new float[items.Length];
        Until(() =>
        {
            for (int i = 0; i < items.Length; i++)
            {
                var view = (SquareAvatarView)Agent(items[i]).View;
                // Counts as 0 while the avatar is missing or inactive, so only what can be seen
                // has a size.
                float size = view?.GetAvatar()?.SceneObject is { IsActive: true } ? view.RootObject.Transform.LocalScale.Y : 0;
                // Sizes start at 0. Somebody who shows up at full size at once makes a step of 1
                // and fails, and so does one who vanishes again after a flash.
                Assert.InRange(size - sizes[i], -.5f, .5f);
                sizes[i] = size;
            }
            return items.All(item => IsIn(Agent(item), alive));
        }, 3000);
        Assert.All(sizes, size => Assert.Equal(1, size, .01f));
    }

    [Fact]
    public void Feet_stay_where_they_step_and_nobody_walks_sideways_or_turns_on_the_spot()
    {
        var friend = Friend(0, "Leo");
        Show(friend);
        Live(friend);
        var agent = (SquareUserAgent)Agent(friend);
        // Asks again until walking is the answer, then enters that state by hand, so the test
        // needn't wait for the agent's own turn.
        Until(() => agent.PredictNextState(true) == SquareItemStateType.UserWalking);
        agent.StateMachine.Enter(SquareItemStateType.UserWalking);
        var body = agent.View.RootObject.Transform;
        var toes = new[] { "Toes_L", "Toes_R" }.Select(n => body.FindDeep(n)).ToArray();
        // The sideways drift of the standing foot and the distance walked. The slide may reach .2
        // plus a tenth of the way: after a way of 3 that is .5.
        float slid = 0, gone = 0;
        var (place, ahead, before) = (body.Position, body.Forward, toes.Select(t => t.Position).ToArray());
        // Goes on until 30 frames outside the walking state were seen, so stopping and the moments
        // after it are checked too.
        for (int i = 0, stands = 0; stands < 30; i++)
        {
            Frame(1);
            stands += IsIn(agent, SquareItemStateType.UserWalking) ? 0 : 1;
            var now = toes.Select(t => t.Position).ToArray();
            var step = body.Position - place;
            // A dot product below .9999 means a turn of more than about 0.8 degrees within the
            // frame. Such frames are left out of the slide, since turning moves the feet by
            // itself.
            bool turns = Vector3.Dot(ahead, body.Forward) < .9999f;
            // Whoever moves has to move along their own forward direction, within about 8 degrees.
            // Whoever stays in place may turn by at most about 11 degrees in a frame.
            if (step.Length() > 1e-4f)
                Assert.InRange(Vector3.Dot(Vector3.Normalize(step), body.Forward), .99f, 1.01f);
            else
                Assert.InRange(Vector3.Dot(ahead, body.Forward), .98f, 1.01f);
            if (!turns)
            {
                // The lower toe is taken for the foot that carries the weight.
                int standing = now[0].Y < now[1].Y ? 0 : 1;
                // Height is dropped, so that rolling over the toes doesn't count as sliding.
                slid += ((now[standing] - before[standing]) with { Y = 0 }).Length();
                gone += step.Length();
            }
            (place, ahead, before) = (body.Position, body.Forward, now);
            if (i % 4 == 0)
                Shot($"walk{i:00}");
        }
        // The first and the last step drag a little, however short the way was.
        Assert.InRange(slid, 0, .2f + gone * .1f);
    }

    [Fact]
    public void Who_is_poked_reacts_and_goes_on()
    {
        ISquareItemBase[] items = [Friend(1, "Leo"), Post(0, "Mia", "Hi")];
        Show(items);
        Live(items);
        foreach (var item in items)
        {
            // Friends and posts have separate poke states, and the agent's type tells which one to
            // expect.
            var poked = Agent(item) is SquareUserAgent ? SquareItemStateType.UserPoke : SquareItemStateType.ShowOffPoke;
            void Poke()
            {
                if (Agent(item) is SquareUserAgent user)
                    user.Poke();
                else
                    ((SquareShowOffAgent)Agent(item)).Poke();
            }
            Poke();
            // Checked without a frame in between: the poke has to take effect within the call.
            Assert.True(IsIn(Agent(item), poked));
            Frame(20);
            Shot("poke" + item.UniqueId);
            // A second poke during the reaction must neither end it nor lock the figure;
            // afterwards Live waits for the normal states.
            Poke();
            Frame(5);
            Assert.True(IsIn(Agent(item), poked));
            Live(item);
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void Under_rain_friends_share_an_umbrella_and_who_needs_both_hands_puts_theirs_down()
    {
        var busy = Post(2, "Nora", "Hi");
        // Replaces the action made by Post with one in the newer format, whose pose leaves no hand
        // for an umbrella.
        busy._ActionDataStr = """{"new_version": true, "resident_actions": [{"asset_id": "post_victory", "node_id": "0"}]}""";
        ISquareItemBase[] friends = [Friend(0, "Leo"), Friend(1, "Mia")], items = [.. friends, busy];
        (square.Model.SquareWeatherInfo, square.Model.GetWeatherDone) = (new() { Weather = "rain" }, true);
        Show(items);
        Live(items);
        // Gives null when there is no umbrella, which the last wait of this test relies on.
        Umbrella Of(ISquareItemBase item) => ((SquareAvatarView)Agent(item).View).Umbrella.Alive();
        // Being close together isn't enough: exactly one of the two may hold an umbrella, or they
        // wouldn't be sharing it.
        Until(() => Vector3.Distance(Agent(friends[0]).SquareActor.GetPosition(), Agent(friends[1]).SquareActor.GetPosition()) < 1.2f
            && friends.Count(one => Of(one) is { IsHeld: true }) == 1, 1500);
        // Put down means that it still exists, isn't held and rests near the ground, between 0 and
        // .3 high.
        Until(() => Of(busy) is { IsHeld: false } umbrella && umbrella.Transform.Position.Y is > 0 and < .3f);
        Shot("rain");
        // It grows darker, and the sun doesn't come out meanwhile.
        var sun = square.Root.GetInChildren<SquareDaylight>().sun;
        // The sun's red channel stands for its brightness; the value under rain is what the change
        // is compared with.
        var (rain, brightest) = (sun.Color.R, 0f);
        square.Model.SquareWeatherInfo = new() { Weather = "rainstorm" };
        // The condition also does the checking: at each poll the sun must cast no visible shadow,
        // and the highest brightness is noted. It ends once the sun is darker by more than .03 and
        // a single sky is left.
        Until(() =>
        {
            Assert.False(sun.CastsShadow && sun.ShadowStrength > .01f);
            brightest = Math.Max(brightest, sun.Color.R);
            return sun.Color.R < rain - .03f && Scene.FindAll<SquareSky>(true).Count == 1;
        });
        // A passage through clear weather would have raised the maximum above the rain's value.
        Assert.InRange(brightest, rain - .01f, rain + .01f);
        square.Model.SquareWeatherInfo = new() { Weather = "sunny" };
        Until(() => items.All(one => Of(one) == null) && Scene.FindAll<SquareSky>(true).Count == 0);
        Assert.Empty(Errors);
    }

    [Fact]
    public void An_unreadable_post_costs_only_that_person()
    {
        var (broken, naked) = (Post(0, "Broken", ""), Friend(2, "Naked"));
        // One string is no JSON and the other no Base64, so each fails at the first step of
        // reading.
        broken._ActionDataStr = "{ no";
        naked._DressDataStr = "???";
        // They are readable, but hold nothing where something should be.
        var (holey, empty) = (Post(0, "Holey", ""), Post(4, "Empty", ""));
        // Shares index 0 with the broken post and needs an id of its own to be told apart.
        holey.ShowOffId = "holey";
        holey._ActionDataStr = """{"new_version": true, "resident_actions": [{"asset_id": "card_wave", "node_id": "0"}, null]}""";
        empty._ActionDataStr = """{"new_version": true, "resident_actions": [{"asset_id": "card_wave", "node_id": "0"}, {}]}""";
        // Those who have to appear in spite of the others. A list with a null action and
        // unreadable clothes are among them; the empty post is shown but not waited for.
        ISquareItemBase[] others = [Post(1, "Mia", "Hi"), Friend(3, "Leo"), Friend(8, "Far"), naked, holey];
        Show([broken, empty, .. others]);
        Live(others);
        Frame(30);
        // The agent exists all the same, only without a view, so code that goes through agents has
        // to expect null there.
        Assert.Null(Agent(broken).View);
        var worn = ((SquareUserView)Agent(naked).View).GetAvatar().GetAllPartIds();
        // Somebody with unreadable clothes must still wear something: at least one worn piece is a
        // top or an outfit.
        Assert.Contains(worn, PiecesOf("Tops").Concat(PiecesOf("Outfits")).Contains);
        Errors.Clear();
    }

    [Fact]
    public void Whose_suit_misses_its_dances_takes_part_all_the_same()
    {
        Expect("nowhere");
        // Points both dances to a resource that doesn't exist, as though the suit had come without
        // them.
        foreach (string dance in new[] { "card_jump", "card_rock" })
            AssetCfg.AssetConfig<AssetCfg.AssetItem>.Get(dance).LowValues = ["nowhere"];
        var (friend, look) = (Friend(0, "Leo"), Looks[0]);
        look.dress["normal"].item = ["suit_bear_onesie_panda"];
        friend._DressDataStr = Packed(look);
        Show(friend);
        // Staying, walking and staying again in this order proves that the missing dance blocks
        // neither the way into a walk nor the way out.
        foreach (var state in new[] { SquareItemStateType.UserStay, SquareItemStateType.UserWalking, SquareItemStateType.UserStay })
            Until(() => IsIn(Agent(friend), state), 6000);
        Assert.True(((SquareUserView)Agent(friend).View).GetAvatar().GetIsWearT0Suit());
    }

    [Fact]
    public void Who_leaves_gives_everything_back()
    {
        void Visit()
        {
            ISquareItemBase[] items = [Friend(0, "Leo"), Post(1, "Mia", "Hi"), Post(2, "Ivy", "")];
            Show(items);
            Live(items);
            square.ControllerGroup.SquarePatrolCtr.ClearAllSquareActors();
            Frame(20);
        }
        // Two visits go first, so that whatever is loaded once and kept is already counted in the
        // baseline.
        Visit();
        Visit();
        int before = Objects;
        // Five rounds make a small leak visible: one forgotten object per visit would leave five
        // more than before.
        for (int i = 0; i < 5; i++)
            Visit();
        Assert.InRange(Objects, 0, before);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Who_stands_in_the_way_fades_and_comes_back()
    {
        var item = Post(0, "Mia", "Hi");
        Show(item);
        Live(item);
        // Takes the most visible part, so 0 means that all of them are gone. A part without
        // properties of its own counts as 1, fully visible.
        float Seen() => Agent(item).View.RootObject.GetAllInChildren<SkinnedRenderer>()
            .Max(part => part.GetProperties()?.GetFloat("_DitherAlpha") ?? 1);
        Agent(item).CloakSelf(true);
        // After 8 frames the fade must be under way, and after 15 more complete. A jump from 1 to
        // 0 would fail the first check.
        Frame(8);
        Assert.InRange(Seen(), .1f, .9f);
        Shot("fading");
        Frame(15);
        Assert.Equal(0, Seen());
        Shot("faded");
        // Fingers and pokes reach those behind.
        var belly = square.Camera.WorldToScreen(Agent(item).SquareActor.GetPosition() + new Vector3(0, 1, 0));
        // Sends a ray through the middle of the body as a finger would. With nobody else on the
        // square, a hit means that the figure still catches touches.
        bool IsHit() => Physics.Raycast(square.Camera.ScreenRay(new(belly.X, belly.Y)), out _);
        Assert.False(IsHit());
        ((SquareShowOffAgent)Agent(item)).Poke();
        // Poking somebody faded must not pull them out of that state, or they would stand in the
        // way again.
        Assert.True(IsIn(Agent(item), SquareItemStateType.ShowOffFadeIn));
        Agent(item).CloakSelf(false);
        Frame(20);
        Assert.Equal(1, Seen());
        Assert.True(IsHit());
        Shot("back");
        Assert.True(IsIn(Agent(item), alive));
        Assert.Empty(Errors);
    }

    [Fact]
    public void Whoever_is_in_nobodys_way_any_more_comes_back()
    {
        ISquareItemBase[] items = [Friend(0, "Leo"), Friend(1, "Mia")];
        Show(items);
        Live(items);
        var bounds = square.ControllerGroup.SquareAgentActorBoundsCtrl;
        var agents = items.Select(Agent).ToArray();
        agents[0].SquareActor.SetPosition(new(0, 0, -3));
        agents[1].SquareActor.SetPosition(new(0, 0, -5));
        // A box from z = -9 to the given z. Up to -2 it holds both figures, at -3 and -5; up to -4
        // only the second.
        Bounds UpTo(float z) => Bounds.Between(new(-9, 0, -9), new(9, 0, z));
        bounds.CreateInvisibleArea("somebody", UpTo(-2));
        Assert.All(agents, agent => Assert.True(IsIn(agent, SquareItemStateType.UserFadeIn)));
        bounds.UpdateInvisibleArea("somebody", UpTo(-4));
        // No frame passes after the update, so whoever is outside the smaller box has to return
        // within the call itself.
        Assert.Equal([true, false], agents.Select(agent => IsIn(agent, alive)));
        bounds.DeleteInvisibleArea("somebody");
        Assert.All(agents, agent => Assert.True(IsIn(agent, alive)));
    }

    [Fact]
    public void The_camera_goes_once_to_whom_one_came_for()
    {
        int told = 0;
        Messenger.AddListener<string>(MsgType.MapSquareFocusOnTheAvatar, _ => told++);
        // Names the user id that Friend(0) has, which makes this friend the one to be focused on.
        square.Model.EnterMapSquareParameters = new() { UserId = "u0" };
        var friend = Friend(0, "Leo");
        Show(friend);
        Live(friend);
        // The same friend arrives a second time with the parameters still set; the message must
        // not be sent again.
        square.ControllerGroup.SquarePatrolCtr.ClearAllSquareActors();
        Show(friend);
        Live(friend);
        Assert.Equal(1, told);
    }

    [Fact]
    public void Whoever_is_announced_twice_stands_there_once()
    {
        var friend = Friend(0, "Leo");
        Show(friend);
        Live(friend);
        // Registers the same item with the actor it already has. The second agent must take the
        // place of the first, not leave another plate or body beside it.
        square.ControllerGroup.SquareAgentCtr.RegisterAgentByItemAndActor(friend, Agent(friend).SquareActor);
        Live(friend);
        Assert.Single(Scene.FindAll<SquareShowOffName>(true));
        Assert.Single(Agent(friend).View.RootObject.GetAllInChildren<EntityDestroyChecker>(true));
    }

    [Fact]
    public void Whoever_has_just_said_something_comes_along_to_the_square()
    {
        DataManager.Instance.Init();
        var (anchor, post) = (DataManager.Instance.AnchorAvatar, Post(0, "Mia", "Hi"));
        var made = Dressed(Looks[0]);
        // With the type None nothing is taken over, and null comes back.
        Assert.Null(anchor.SetAnchorAvatarTask(AnchorAvatarBusinessType.None, post.ShowOffId, made, Camera));
        // Deposits the avatar under the post's id; the figure created for that post then picks it
        // up instead of loading one.
        anchor.SetAnchorAvatarTask(AnchorAvatarBusinessType.ShowoffToMapSquare, post.ShowOffId, made, Camera);
        Show(post);
        Live(post);
        anchor.UpdateCamera(square.Camera);
        // The very same object must be used, not one that merely looks alike.
        Assert.Same(made, ((SquareShowOffView)Agent(post).View).GetAvatar());
        Frame(60);
        Assert.Empty(anchor.GetAllInChildren<Camera>(true));
        // Now the avatar hangs below the view and shares its fate: clearing the square destroys
        // it.
        Assert.True(made.Transform.IsBelow(Agent(post).View.RootObject.Transform));
        square.ControllerGroup.SquarePatrolCtr.ClearAllSquareActors();
        Frame(20);
        Assert.True(made.SceneObject == null);

        // Nobody waits for this one.
        var other = Dressed(Looks[1]);
        // No post has this id, so nobody ever takes the avatar from the anchor.
        anchor.SetAnchorAvatarTask(AnchorAvatarBusinessType.ShowoffToMapSquare, "elsewhere", other, Camera);
        Expect("Avatar is not destroyed");
        other.SetDestroy(true);
        // While it is deposited, a direct request to destroy it is refused; it goes only later,
        // once the anchor gives it up.
        Assert.False(other.data.isDestroy);
        Frame(60);
        Assert.True(other.SceneObject == null);
        Assert.Equal(0, anchor.Transform.ChildCount);
    }

    [Fact]
    public void Ghosts_hover_around_a_user_whom_nobody_sees()
    {
        Allow("GetAvatarInfo");
        // Makes Friend(0) the user themselves, so that their own privacy setting applies to the
        // figure.
        DataManager.SetMe("u0");
        DataManager.GetMyModel().privacy_area_status = 1;
        var me = Friend(0, "Mia");
        Show(me);
        Live(me);
        square.ControllerGroup.SquareCameraCtrl.SetCameraZoomGear(CameraZoomGear.Near, true);
        Frame(90);
        Shot("hidden");
        var plate = Agent(me).View.RootObject.GetInChildren<SquareShowOffName>();
        Assert.True(plate.viewRef.TxtInvisible.SceneObject.ActiveSelf);
        Assert.NotNull(Agent(me).View.RootObject.GetInChildren<GrowingEffect>());
        DataManager.GetMyModel().privacy_area_status = 0;
        // Fading out and in again lets the figure take up the changed setting.
        Agent(me).CloakSelf(true);
        Frame(2);
        Agent(me).CloakSelf(false);
        Frame(2);
        Assert.Null(Agent(me).View.RootObject.GetInChildren<GrowingEffect>());
    }

    [Fact]
    public void Strolling_leaves_nothing_behind_and_nobody_walks_into_another()
    {
        // Indexes 2 and 5 become posts that walk, the other six friends.
        ISquareItemBase[] items = [.. Enumerable.Range(0, 8).Select(i => i % 3 == 2 ? (ISquareItemBase)Post(i, "Mia", "Hi", "post_walk") : Friend(i, "Leo"))];
        Show(items);
        // Items that got no agent are left out, since Live can't handle null.
        Live([.. items.Where(i => Agent(i) != null)]);
        float nearest = float.MaxValue;
        int strolls = 0;
        void Stroll(int seconds)
        {
            // Four samples of 8 frames for each second asked for: 60 gives 240 samples and 600
            // gives 2400.
            for (int i = 0; i < seconds * 4; i++)
            {
                Frame(8);
                var places = square.ControllerGroup.SquarePatrolCtr.AllSquareActors.Values.Select(a => a.GetPosition()).ToArray();
                strolls += items.Any(i => Agent(i) is { } a && IsIn(a, SquareItemStateType.UserWalking, SquareItemStateType.ShowOffWalking)) ? 1 : 0;
                // With b below a, each pair is measured once: 28 pairs for eight actors.
                for (int a = 0; a < places.Length; a++)
                    for (int b = 0; b < a; b++)
                        nearest = MathF.Min(nearest, (places[a] - places[b]).Length());
            }
        }
        Stroll(60);
        // Counted after a first stretch, when things made once for walking are there already; the
        // long stretch may add 20 at most.
        int objects = Objects;
        Stroll(600);
        Assert.InRange(Objects, 0, objects + 20);
        Assert.InRange(nearest, 2, 100);
        // Out of 2640 samples, at least 100 must show somebody walking and at least 40 nobody, so
        // neither standing still nor endless walking passes.
        Assert.InRange(strolls, 100, 2600);
        Assert.Empty(Errors);
    }
}
