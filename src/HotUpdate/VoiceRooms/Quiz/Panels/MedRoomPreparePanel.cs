using App.Common.Localization;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;

namespace VoiceRooms;

/// <summary>Before a round: what it is about, the free places, and for the owner the way to begin.</summary>
public class MedRoomPreparePanel : UIPanelViewRef<APP.MedRoomPreparePanelRef>
{
    const int Fewest = 3;
    const float SEAT_CLICK_COOLDOWN = 1;

    double _lastSeatClickTime = double.NegativeInfinity;

    static MedCore Core => MedCore.Instance;

    static bool IsOwner => Core.DataMgr.joinGameRoomInfo?.PanoramicInfo.RoomBaseInfo.HostUid == DataManager.GetMyUid();

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnStart.OnClick.Add(OnButtonStart);
        viewRef.BtnQuizSet.OnClick.Add(OnQuizSet);
        viewRef.BtnLookQuiz.OnClick.Add(OnQuizSet);
        for (int i = 0; i < MedMap.Seats; i++)
        {
            int seat = i;
            SeatButton(i).Get<Button>().OnClick.Add(() => OnBtnSeat(seat));
        }
        this.Life.Hear(MsgType.MedEnterGame, UpdateEnterGame);
        this.Life.Hear<RoomTopicInfo>(MsgType.MedTopicChange, UpdateTopicChange);
        this.Life.Hear<int>(MsgType.MedCreateModeChange, UpdateCreateModeChange);
        this.Life.Hear<bool>(MsgType.MedPerparePanelHalf, isHalf => viewRef.GroupBtn.SetActive(!isHalf));
    }

    SceneObject SeatButton(int seat) => viewRef.RootSeat.Transform.GetChild(seat).SceneObject;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        if (Core.DataMgr.joinGameRoomInfo is not { } room)
            return;
        UpdateTopicChange(room.RoomTopic);
        UpdateCreateModeChange(room.QuestionCreateMode.QuestionCreateMode);
        UpdateEnterGame();
    }

    void UpdateEnterGame()
    {
        viewRef.BtnStart.SceneObject.SetActive(IsOwner);
        viewRef.BtnQuizSet.SceneObject.SetActive(IsOwner);
        viewRef.BtnLookQuiz.SceneObject.SetActive(!IsOwner);
        viewRef.BtnStart.Get<Image>().Color = viewRef.BtnStart.Get<Image>().Color.WithAlpha(Core.CharacterMgr.ListPlayer.Count < Fewest ? 0.45f : 1);
    }

    /// <summary>Free places offer themselves where they are.</summary>
    void LateUpdate()
    {
        if (!MedCore.IsRunning || MedCore.CurMap is not { IsLoadFinish: true } map)
            return;
        var whole = viewRef.RootSeat.Rect;
        for (int i = 0; i < MedMap.Seats; i++)
        {
            var button = SeatButton(i);
            bool isFree = Core.CharacterMgr.GetPlayerFromSeat(i) == null;
            button.SetActive(isFree);
            var place = map.CamController.mainCamera.WorldToScreen(map.GetTile(i).Position + new System.Numerics.Vector3(0, 0.5f, 0));
            if (isFree && whole.ScreenToLocal(new(place.X, place.Y), out var local))
                button.Transform.LocalPosition = new(local, 0);
        }
    }

    void OnBtnSeat(int seat)
    {
        if (Time.Now - _lastSeatClickTime < SEAT_CLICK_COOLDOWN)
            return;
        _lastSeatClickTime = Time.Now;
        Core.VoiceRoomManager?.RequestChangeSeats(VoiceRoomConst.ERoomBizType.KivShow, seat);
    }

    void OnButtonStart()
    {
        if (Core.CharacterMgr.ListPlayer.Count < Fewest)
        {
            UIManager.Instance.ShowMessageWithKey("kivshow_beforegame_toast_gamestart");
            return;
        }
        if (Core.DataMgr.joinGameRoomInfo is not { } room)
            return;
        viewRef.GroupBtn.SetActive(false);
        if (room.QuestionCreateMode.QuestionCreateMode == (int)QuestionCreateMode.Ai)
            UIManager.Instance.ShowMessageWithKey("kivshow_ingame_toast_aigenerating");
        Core.Net.RequestStartGame(room.PanoramicInfo.RoomRound, isGood =>
        {
            if (!isGood && this != null)
                viewRef.GroupBtn.SetActive(true);
        });
    }

    void OnQuizSet()
    {
        if (Core.DataMgr.joinGameRoomInfo is not { } room)
            return;
        if (room.QuestionCreateMode.QuestionCreateMode != (int)QuestionCreateMode.Official && !Core.CharacterMgr.MyIsPlayers)
            UIManager.Instance.ShowMessageWithKey("kivshow_beforegame_toast_guest_checkquestion");
        else
            (Core.MedNode as MedianGameNode)?.OpenTopicSelector(room);
    }

    void UpdateTopicChange(RoomTopicInfo topic)
    {
        if (Core.DataMgr.TopicOf(topic, out bool isOneOfSeveral) is { } found)
            viewRef.TxtTheme.Text = isOneOfSeveral
                ? LanguageManager.Instance.StringFormat("kivshow_beforegame_bottom_questioninfo", LanguageManager.Instance.GetStringForKey(found.TopicNameKey))
                : LanguageManager.Instance.GetStringForKey(found.TopicNameKey);
        var stars = viewRef.GroupStar.Transform;
        for (int i = 0; i < stars.ChildCount; i++)
            stars.GetChild(i).GetChild(0).SceneObject.SetActive(i < topic.LevelOffen);
    }

    void UpdateCreateModeChange(int mode)
    {
        bool isOurs = mode == (int)QuestionCreateMode.Official;
        viewRef.PanelStar.SetActive(isOurs);
        viewRef.TxtCreate.SceneObject.SetActive(!isOurs);
        viewRef.TxtCreate.Text = LanguageManager.Instance.StringFormat("kivshow_beforegame_center_questionnum", Core.DataMgr.questionKeyWordsSum.ToString());
    }
}
