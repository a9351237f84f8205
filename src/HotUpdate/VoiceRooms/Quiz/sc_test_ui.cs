/*
 * Shows the quiz's stage on a bench and drives it by buttons instead of a server. Build takes the
 * settings from a JSON file, loads the map, seats one player per place and then offers the phases.
 * Ask, Show, End and Over make up the data that a server would send and pass it to the same core
 * and phases as a real game. PlayAlone clears the seats and plays a whole game against a referee
 * and robots on this computer.
 */
using System.ComponentModel;
using System.Linq;
using Google.Protobuf.WellKnownTypes;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GameEvent;
using Kivoro.Kivshow.Protobuf.GameRoundResult;
using Kivoro.Kivshow.Protobuf.GameTurn;
using Newtonsoft.Json.Linq;
using Join = Kivoro.Medgame.Protobuf.ApiMedRoomGameJoin.Request;
using Config = Kivoro.Kivshow.Protobuf.APIGameResourcesConfig;
using Phase = VoiceRooms.MedGameStateMachine.StateType;

namespace VoiceRooms;

/// <summary>The stage of the quiz, with players who say what one wants.</summary>
[Description("The quiz's stage: a question, answers, and what follows from them")]
public class sc_test_ui : Bench
{
    const string List = "Assets/GameRes/Kivshow/quiz.json";
    const string Chat = "Assets/IncludeRes/ExportBundle/ui/ab_ui_panel/medGame/MedChatPanel.prefab";
    /// <summary>
    /// Milliseconds, as MapMgr.Init also gets them from MedGameLoadingState.
    /// </summary>
    const int LoadLimit = 5000;

    /// <summary>Of the buttons, above the chat.</summary>
    const float Buttons = 110;
    /// <summary>
    /// One answer per seat. In order they are -3, 7, 12.5, 12.5, 30, so the middle is 12.5, given
    /// by seats 0 and 4 in two spellings; that is why the button passes 0 and 4 to Show.
    /// </summary>
    static readonly string[] answers = ["12.50", "30", "7", "-3", "12.5"];

    MedCore core;
    MedChatPanel chat;
    /// <summary>
    /// Runs through 0, 1, 2 with each call of Show, so that one after the other the levels can be
    /// seen.
    /// </summary>
    int level;

    /// <summary>
    /// The count is needed too: TrueForAll is true for an empty list, and the bench would seem
    /// ready before anybody sits.
    /// </summary>
    public override bool IsSettled => MedCore.CurMap is { IsLoadFinish: true } && core.CharacterMgr.ListPlayer.Count == MedMap.Seats && core.CharacterMgr.ListPlayer.TrueForAll(static p => p.IsLoadFinish && p.Avatar.IsSkinComplete());

    protected override void Build()
    {
        core = MedCore.Instance;
        // Registered before anything is loaded, so the core is torn down however far the steps
        // below have come.
        this.Life.OnEnd(core.OnDestroy);
        var list = ResourcesMgr.LoadAssetSyncByHandle<TextAsset>(List);
        // Without this setting the parser throws at a field that the message type doesn't know.
        core.DataMgr.EnvironmentInfo = new(new Google.Protobuf.JsonParser(Google.Protobuf.JsonParser.Settings.Default.WithIgnoreUnknownFields(true))
            .Parse<Config.Response>(list.GetAssetObject<TextAsset>().Text));
        list.Release();
        // These two replace what the JSON says. The phases read them as their Whole, so the times
        // on the bench don't depend on the file.
        core.DataMgr.EnvironmentInfo.Logic.TurnAnsweringCountDown = 30;
        core.DataMgr.EnvironmentInfo.Logic.TurnShowAnswersCountDown = 40;
        core.CharacterMgr.World = World;
        core.InitStage();
        this.Life.EachFrame(core.Update);
        this.Life.Play(async () =>
        {
            core.Answers.Init();
            if (!await core.MapMgr.Init(LoadLimit))
            {
                YLog.Error("The quiz's stage can't be shown");
                return;
            }
            MedCore.CurMap.MapObj.Transform.SetParent(Transform);
            core.CharacterMgr.Init();
            core.UIMgr.Init(MedCore.CurMap.MapObj);
            (core.DataMgr.PlayerFrozenStatus["1"], core.DataMgr.PlayerGlitchStatus["2"]) = (true, true);
            // The uid is the seat number as text, so the keys "1" and "2" above mean the players
            // at seats 1 and 2. The pose handler and RemoveSeat rely on such uids too.
            for (int seat = 0; seat < MedMap.Seats; seat++)
                core.CharacterMgr.CreatePlayerWithSeatIndex(new() { Uid = seat.ToString(), NickName = "Friend " + seat, DressDataGzip = Clothes(seat) }, seat);
            // Comes after the loop, when there are players to register.
            core.Answers.RegisterAll();
            UIManager.Instance.ShowUI(UIType.MedEffectPanel);
        });
        // Show without seats means that all say the same, and End(-1) matches no seat, so nobody
        // wins. "The light" goes the way of a round's end through Core.Net, while "Result" enters
        // the last phase directly.
        Panel.Buttons(("Before", () => core.GameMachine.Enter(Phase.MedGameChooseTopicState)), ("Question", Ask), ("Answers", () => Show(0, 4)), ("All alike", () => Show()), ("Talk", () => core.GameMachine.Enter(Phase.MedGameTalkWithState)),
            ("The light", () => End(2)), ("Nobody wins", () => End(-1)), ("Result", () => core.GameMachine.Enter(Phase.MedGameEndState, Over(2))), ("Alone", PlayAlone));
        chat = ResourcesMgr.InstantiateSync(Chat).Get<MedChatPanel>();
        chat.Transform.SetParent(DividePanel(Buttons), false);
        chat.OnReceivedChatMessage(new() { Content = new() { UserInfo = new() { Name = "Friend 2" }, MessageContent = "The star has poses for Friend 1" } });
        this.Life.Hear<string, string>(MsgType.MedPlayPose, (_, pose) => core.SendPose("1", pose));
    }

    /// <summary>Ten questions with a referee on this computer, and robots who answer anything.</summary>
    void PlayAlone()
    {
        const string somebody = "0";
        Panel.Clear();
        Destroy(chat.SceneObject);
        if (DataManager.GetMyUid() == "")
        {
            DataManager.SetMe(somebody);
            // DataManager keeps the uid statically, so it would outlive the bench if it weren't
            // taken back.
            this.Life.OnEnd(static () => DataManager.SetMe(""));
        }
        // Goes over a copy, because removing a seat changes the list, and a loop over the list
        // itself would throw.
        foreach (var player in core.CharacterMgr.ListPlayer.ToArray())
            core.CharacterMgr.RemoveSeat(player.Uid);
        core.InitDemoServer();
        var me = new Join { UserUid = DataManager.GetMyUid(), Name = "You" };
        core.NetMgr.SendToServer(MedMsg_c2s.EnterRoom, me);
        // Starts at 1 because the user has just taken a place; the robots fill the others before
        // the game starts.
        for (int robot = 1; robot < MedMap.Seats; robot++)
            core.NetMgr.SendToServer(MedMsg_c2s.AddRobot, me);
        // This panel has plates of its own.
        MedCore.CurMap.MapObj.Transform.FindDeep("MedNamePanel").SceneObject.SetActive(false);
        UIManager.Instance.ShowUI(UIType.MedPlayingPanel);
        core.NetMgr.SendStartGame((int)MedTestServer.QuestionStar.One);
        // The keys would lie below these controls.
        var keys = UIManager.Instance.GetUI<MedPlayingPanel>(UIType.MedPlayingPanel).viewRef.PanelAnswerInput;
        // From here on the keys no longer hang on their panel, so they don't vanish with it; the
        // frame handler below destroys them when the panel is gone.
        keys.Transform.SetParent(DividePanel(0), false);
        int shown = 0;
        this.Life.EachFrame(() =>
        {
            if (UIManager.Instance.GetUI<MedPlayingPanel>(UIType.MedPlayingPanel) is not { } panel || panel == null)
            {
                if (keys != null)
                    Destroy(keys);
                return;
            }
            // Shows each question once, and not before the referee waits for answers. Before the
            // first turn TurnId is 0 like shown, so nothing is looked up.
            if (shown == core.TurnId || core.TestServer.m_waitType != MedTestServer.ServerWaitTimeType.waitAnswer)
                return;
            shown = core.TurnId;
            // Turns count from 1 and the list from 0: turn 1 is Asked[0].
            var (type, index) = core.TestServer.Asked[shown - 1];
            panel.ShowQuestion(shown, (type == MedTestServer.QuestionType.Easy ? core.listQuiz1 : core.listQuiz2)[index]);
        });
    }

    /// <summary>The first one wears a special suit.</summary>
    static string Clothes(int seat) => seat == 0 ? Pack(new JArray("suit_summer_dress_coral", "shoes_mary_janes_rose", "hair_long_waves")) : PackedOutfit(seat);

    /// <summary>
    /// The values have the order and types that MedGameAnswerState.Enter reads; there turn 2 means
    /// no greeting, -1 the whole time and false no pad.
    /// </summary>
    void Ask() => core.RefreshQuetionNet(2, "How many minutes late may a bus be before you get impatient?", 1, -1, false);

    /// <param name="hit">The seats in the middle; nobody for a round in which all say the same.</param>
    void Show(params int[] hit)
    {
        // No seats stand for everybody: all five are put in the middle, and below each answer
        // becomes "7".
        var median = new PlayerGetMedian { PlayerSeats = { hit.Length > 0 ? hit : [0, 1, 2, 3, 4] } };
        var events = new System.Collections.Generic.List<EventInfo> { new() { EventId = (int)GameEventId.EventGetMedian, EventBody = Any.Pack(median) } };
        events.Add(hit.Length == 0
            ? new() { EventId = (int)GameEventId.EventAllPlayerSameAnswer, EventBody = Any.Pack(new AllPlayerSameAnswer()) }
            : new() { EventId = (int)GameEventId.EventLoseMedian, EventBody = Any.Pack(new PlayerLoseMedian { PlayerSeats = { 1 }, PlayerLoseMedianLeaveMap = { { 1, 3 } } }) });
        // Adds the level to the first event's id, so the ids of the three levels have to follow
        // one another. Level 2 gives a count of 3.
        if (hit.Length > 0)
            events.Add(new() { EventId = (int)GameEventId.EventPlayerInSyncLev1 + level, EventBody = Any.Pack(new PlayerInSyncLevel { PlayerSeats = { 0, 4 }, InSyncCount = level + 1, InSyncLevel = level + 1 }) });
        level = (level + 1) % 3;
        core.GameMachine.Enter(Phase.MedGamePublishState, new TurnQuestionInfo { TurnId = 2, QuestionContent = "How many minutes late may a bus be before you get impatient?" },
            answers.Select((answer, seat) => new TurnPlayerAnswer { PlayerSeat = seat, Score = hit.Length > 0 ? answer : "7" }).ToList(), events, false);
    }

    void End(int winner)
    {
        var over = Over(winner);
        // The answering and talking phases set this to false when they begin, and the button can
        // be pressed during either.
        core.SetCouldEndGame(true);
        core.Life.Play(() => core.Net.GameRoundEnd(new() { RoomRound = over.roomRound, GameRoundResultInfo = over.gameRoundResultInfo, UserInfo = { over.userInfo } }));
        // They are thought of while the light runs.
        core.DataMgr.endAIResultInfo = over.playerResultAITags;
    }

    /// <summary>
    /// Builds a result from whoever sits there now. The winner is found by seat, and seat 3 counts
    /// as having left early. The first two players are each paired with this user; the empty text
    /// replaces a null uid because a protobuf list throws on null.
    /// </summary>
    GameEndInfo Over(int winner) => new()
    {
        roomRound = new(),
        userInfo = [.. core.CharacterMgr.ListPlayer.Select(static one => new Kivoro.Base.Protobuf.UserInfo { Uid = one.Uid, NickName = one.Name })],
        gameRoundResultInfo = new()
        {
            PlayerResultInfos = { core.CharacterMgr.ListPlayer.Select(one => new PlayerResultInfo { PlayerUid = one.Uid, PlayerSeat = one.SeatIndex, Winner = one.SeatIndex == winner, QuitMidway = one.SeatIndex == 3 }) },
            RoomInSyncPlayerInfos = { core.CharacterMgr.ListPlayer.Take(2).Select(static one => new RoomInSyncPlayerInfo { PlayerUids = { DataManager.GetMyUid() ?? "", one.Uid }, InSyncCount = 3 }) },
            RoundInSyncPlayerInfos = { new RoundInSyncPlayerInfo { PlayerSeats = { 0, 4 }, InSyncCount = 2 }, new RoundInSyncPlayerInfo { PlayerSeats = { 1, 2 }, InSyncCount = 2 }, new RoundInSyncPlayerInfo { PlayerSeats = { 2, 3 }, InSyncCount = 1 } },
        },
        playerResultAITags = [.. core.CharacterMgr.ListPlayer.Select(static one => new PlayerResultAITag { PlayerSeat = one.SeatIndex, TagContent = "Heart of the middle", TagDescription = "Whatever is asked, everybody else ends up right around you." })],
    };
}
