using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Numerics;
using System.Text;
using HotUpdate.Tests.Avatar;
using Newtonsoft.Json;

namespace HotUpdate.Tests.Square;

/// <summary>People on a square: they come, act out what they said, stroll, answer a poke and go.</summary>
public class FiguresTests : AvatarTest
{
    const string Standing = "22092821120901010000015";

    readonly SquareMdu square;

    public FiguresTests()
    {
        Screen.Resize(540, 1170);
        Camera.SceneObject.SetActive(false);
        new SceneObject("loop").Add<Features>();
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        square = SquareClusterMgr.Instance.CreateSquareMdu("test", SquareMduType.MapSquare, null);
    }

    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.MapSquareWorld.DoUpdate(Time.Delta);
        }
    }

    static string Packed(object record)
    {
        using var bytes = new MemoryStream();
        using (var zip = new GZipStream(bytes, CompressionMode.Compress))
            zip.Write(Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(record)));
        return Convert.ToBase64String(bytes.ToArray());
    }

    static SquareUserInfo Friend(int index, string name) => new()
    {
        UserId = "u" + index, NickName = name, Index = index, _DressDataStr = Packed(Looks[index % Looks.Count]), OnlineStatus = new() { Status = index % 2 },
        IsVip = index % 4 == 0, IsBff = index % 3 == 0 ? 1 : 0,
    };

    static SquareShowOffInfo Post(int index, string name, string word, string action = "card_wave", string mood = "#F2776B") => new()
    {
        UserId = "p" + index, ShowOffId = "post" + index, NickName = name, Index = index, _DressDataStr = Packed(Looks[index % Looks.Count]),
        _ActionDataStr = JsonConvert.SerializeObject(new { resident_id = Standing, resident_node_id = "6060300210", preceding_id = action, preceding_node_id = "0" }),
        _ShowDataStr = JsonConvert.SerializeObject(new { final_text = "Look at " + word, voice_text_keywords_one = word, voice_emotion_color = mood, text_language = "en" }),
    };

    void Show(params ISquareItemBase[] items)
    {
        foreach (var item in items)
            square.Model.AddToSquareItemsDataDic(item);
        square.ControllerGroup.SquarePatrolCtr.InitSquareActors([.. items], true);
    }

    SquareBaseAgent Agent(ISquareItemBase item) => square.ControllerGroup.SquareAgentCtr.GetSquareAgent(item.UniqueId);

    void Shot(string name) => Save(square.Camera.Capture(540, 1170), name);

    static bool IsIn(SquareBaseAgent agent, params SquareItemStateType[] states) => states.Contains(agent.StateMachine.CurrentStateType);

    static readonly SquareItemStateType[] alive =
    [
        SquareItemStateType.ShowOffStay, SquareItemStateType.ShowOffCustom, SquareItemStateType.ShowOffWalking, SquareItemStateType.UserStay, SquareItemStateType.UserWalking,
    ];

    void Live(params ISquareItemBase[] items) => Until(() => items.All(i => IsIn(Agent(i), alive)), 3000);

    static int Objects => Scene.FindAll<Transform>(true).Count;

    [Fact]
    public void A_square_fills_with_people_whose_names_stay_on_their_plates()
    {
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
            var (letters, pill) = (plate.viewRef.Name.Layout.Characters.ToArray(), ((RectTransform)plate.viewRef.NameBg.Transform).Size);
            Assert.InRange(letters.Max(c => c.Right) - letters.Min(c => c.Left), 1, pill.X - 20);
            Assert.InRange(pill.X, 40, 420);
            Assert.InRange(letters.Max(c => c.TopLeft.Y), 1, pill.Y);
        }
        Assert.Equal("<size=500>x", Agent(items[3]).View.RootObject.GetInChildren<SquareShowOffName>().viewRef.Name.Text);
        square.ControllerGroup.SquareCameraCtrl.SetCameraZoomGear(CameraZoomGear.Near, true);
        Frame(5);
        Shot("near");
        Assert.Empty(Errors);
    }

    [Fact]
    public void People_appear_standing()
    {
        var friend = Friend(0, "Leo");
        Show(friend);
        Until(() => IsIn(Agent(friend), SquareItemStateType.UserBirth));
        for (int i = 0; i < 24; i++)
        {
            Frame(1);
            Shot($"birth{i:00}");
        }
    }

    [Fact]
    public void Feet_stay_where_they_step()
    {
        var friend = Friend(0, "Leo");
        Show(friend);
        Live(friend);
        var agent = (SquareUserAgent)Agent(friend);
        Until(() => agent.PredictNextState(true) == SquareItemStateType.UserWalking);
        agent.StateMachine.Enter(SquareItemStateType.UserWalking);
        Frame(25);
        var toes = new[] { "Toes_L", "Toes_R" }.Select(n => agent.View.RootObject.Transform.FindDeep(n)).ToArray();
        float slid = 0;
        var (from, before) = (agent.SquareActor.GetPosition(), toes.Select(t => t.Position).ToArray());
        for (int i = 0; i < 110 && IsIn(agent, SquareItemStateType.UserWalking); i++)
        {
            Frame(1);
            var now = toes.Select(t => t.Position).ToArray();
            int standing = now[0].Y < now[1].Y ? 0 : 1;
            slid += ((now[standing] - before[standing]) with { Y = 0 }).Length();
            before = now;
            if (i % 4 == 0)
                Shot($"walk{i:00}");
        }
        Assert.InRange(slid / (agent.SquareActor.GetPosition() - from).Length(), 0, .2f);
    }

    [Fact]
    public void Who_is_poked_reacts_and_goes_on()
    {
        ISquareItemBase[] items = [Friend(1, "Leo"), Post(0, "Mia", "Hi")];
        Show(items);
        Live(items);
        foreach (var item in items)
        {
            var poked = Agent(item) is SquareUserAgent ? SquareItemStateType.UserPoke : SquareItemStateType.ShowOffPoke;
            void Poke()
            {
                if (Agent(item) is SquareUserAgent user)
                    user.Poke();
                else
                    ((SquareShowOffAgent)Agent(item)).Poke();
            }
            Poke();
            Assert.True(IsIn(Agent(item), poked));
            Frame(20);
            Shot("poke" + item.UniqueId);
            Poke();
            Frame(5);
            Assert.True(IsIn(Agent(item), poked));
            Live(item);
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void An_unreadable_post_costs_only_that_person()
    {
        var (broken, naked) = (Post(0, "Broken", ""), Friend(2, "Naked"));
        broken._ActionDataStr = "{ no";
        naked._DressDataStr = "???";
        ISquareItemBase[] others = [Post(1, "Mia", "Hi"), Friend(3, "Leo"), naked];
        Show([broken, .. others]);
        Live(others);
        Frame(30);
        Assert.Null(Agent(broken).View);
        Errors.Clear();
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
        Visit();
        Visit();
        int before = Objects;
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
        Agent(item).CloakSelf(true);
        Frame(8);
        Shot("fading");
        Frame(15);
        Shot("faded");
        Agent(item).CloakSelf(false);
        Frame(20);
        Shot("back");
        Assert.True(IsIn(Agent(item), alive));
        Assert.Empty(Errors);
    }

    [Fact]
    public void Ghosts_hover_around_a_user_whom_nobody_sees()
    {
        Allow("GetAvatarInfo");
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
    }

    [Fact]
    public void Strolling_leaves_nothing_behind_and_nobody_walks_into_another()
    {
        ISquareItemBase[] items = [.. Enumerable.Range(0, 8).Select(i => i % 3 == 2 ? (ISquareItemBase)Post(i, "Mia", "Hi", "post_walk") : Friend(i, "Leo"))];
        Show(items);
        Live([.. items.Where(i => Agent(i) != null)]);
        float nearest = float.MaxValue;
        int strolls = 0;
        void Stroll(int seconds)
        {
            for (int i = 0; i < seconds * 4; i++)
            {
                Frame(8);
                var places = square.ControllerGroup.SquarePatrolCtr.AllSquareActors.Values.Select(a => a.GetPosition()).ToArray();
                strolls += items.Any(i => Agent(i) is { } a && IsIn(a, SquareItemStateType.UserWalking, SquareItemStateType.ShowOffWalking)) ? 1 : 0;
                for (int a = 0; a < places.Length; a++)
                    for (int b = 0; b < a; b++)
                        nearest = MathF.Min(nearest, (places[a] - places[b]).Length());
            }
        }
        Stroll(60);
        int objects = Objects;
        Stroll(600);
        Assert.InRange(Objects, 0, objects + 20);
        Assert.InRange(nearest, 2, 100);
        Assert.InRange(strolls, 100, 2600);
        Assert.Empty(Errors);
    }
}
