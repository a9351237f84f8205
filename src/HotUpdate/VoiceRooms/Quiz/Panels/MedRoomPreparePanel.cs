/*
 * Prepares a round: it shows the topic and its level, offers free seats in the 3D scene and lets
 * the owner start. SetData wires the buttons and messages, finds the seat signs on the map and
 * fills the view from the joined room; later messages refresh the parts they concern. The start
 * goes to the server, and the buttons stay hidden while it is being asked. The seat signs belong
 * to the map and not to this panel, so OnClose has to hide them.
 */
using App.Common.Localization;
using Kivoro.Kivshow.Protobuf.Common;
using Kivoro.Kivshow.Protobuf.GamePanoramic;

namespace VoiceRooms;

/// <summary>Before a round: what it is about, the free places on the stage, and for the owner the way to begin.</summary>
public class MedRoomPreparePanel : UIPanelViewRef<APP.MedRoomPreparePanelRef>
{
    const int Fewest = 3;
    const float SEAT_CLICK_COOLDOWN = 1, AboveSpot = 0.072f, Fading = 1;
    static readonly Color ready = Color.Parse("#00F2D5"), tooFew = Color.White.WithAlpha(0.1f);

    Transform RootSeat;
    /// <summary>
    /// Minus infinity lets the first click through, however early it comes.
    /// </summary>
    double _lastSeatClickTime = double.NegativeInfinity;
    int starNum = 1;

    /// <summary>A board of the phone covers the lower half; or the owner has begun, and the server is asked.</summary>
    bool isHalf, isStarting;

    static MedCore Core => MedCore.Instance;

    static bool IsOwner => Core.DataMgr.joinGameRoomInfo?.PanoramicInfo.RoomBaseInfo.HostUid == DataManager.GetMyUid();

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        viewRef.BtnStart.OnClick.Add(OnButtonStart);
        viewRef.BtnQuizSet.OnClick.Add(OnQuizSet);
        viewRef.BtnLookQuiz.OnClick.Add(OnQuizSet);
        // Comes before UpdateEnterGame, which places the signs under the RootSeat found here.
        InitSeat_3DUI();
        this.Life.Hear(MsgType.MedEnterGame, UpdateEnterGame);
        this.Life.Hear<RoomTopicInfo>(MsgType.MedTopicChange, UpdateTopicChange);
        this.Life.Hear<int>(MsgType.MedCreateModeChange, UpdateCreateModeChange);
        this.Life.Hear(MsgType.MedShowPerpareGroup, ShowPerpareGroup);
        this.Life.Hear<bool>(MsgType.MedPerparePanelHalf, UpdateMedPerparePanelHalf);
        // It comes when the show's name has.
        viewRef.GroupBtn.Get<CanvasGroup>().Alpha = 0;
        SetJoinGame();
        UpdateEnterGame();
    }

    void SetJoinGame()
    {
        if (Core.DataMgr.joinGameRoomInfo is not { } room)
        {
            YLog.Med("joinGameRoomInfo is null");
            return;
        }
        UpdateTopicChange(room.RoomTopic);
        // Must come after UpdateTopicChange, which ends by setting the official mode and would
        // otherwise overwrite the room's real one.
        UpdateCreateModeChange(room.QuestionCreateMode.QuestionCreateMode);
    }

    /// <summary>Free places offer themselves where they are.</summary>
    void InitSeat_3DUI()
    {
        // Without this canvas RootSeat stays null; the panel then works without seat signs, and
        // the later uses of RootSeat allow for that.
        if (MedCore.CurMap.MapObj.Transform.Find("3DUICanvas") is not { } canvas)
        {
            YLog.Med("3DUICanvas not found");
            return;
        }
        canvas.Get<Canvas>().Camera = MedCore.CurMap.CamController.mainCamera;
        RootSeat = canvas.Find("RootSeat");
        RootSeat.SceneObject.SetActive(true);
        for (int i = 0; i < MedMap.Seats; i++)
        {
            // A copy for each round of the loop: the handlers would share i and all report its
            // final value.
            int seat = i;
            // Heard through the panel's Life rather than added directly, because these buttons
            // outlive the panel on the map.
            this.Life.Hear(RootSeat.GetChild(i).Get<Button>().OnClick, () => OnBtnSeat(seat));
        }
    }

    void UpdateEnterGame()
    {
        // The test for RootSeat sits in the loop condition, so a missing canvas skips the signs
        // but still updates the buttons below.
        for (int i = 0; RootSeat != null && i < MedMap.Seats; i++)
        {
            var sign = RootSeat.GetChild(i);
            sign.SceneObject.SetActive(Core.CharacterMgr.GetPlayerFromSeat(i) == null);
            if (MedCore.CurMap.GetTile(i) is { } place)
                sign.Position = place.m_obj.Transform.Position + new System.Numerics.Vector3(0, AboveSpot, 0);
        }
        viewRef.BtnStart.SceneObject.SetActive(IsOwner);
        viewRef.BtnQuizSet.SceneObject.SetActive(IsOwner);
        viewRef.BtnLookQuiz.SceneObject.SetActive(!IsOwner);
        UpdateStartBtn();
    }

    /// <summary>
    /// Changes the colour alone. The button can still be pressed with fewer than three players, and
    /// OnButtonStart then tells why nothing begins.
    /// </summary>
    void UpdateStartBtn() => viewRef.BtnStart.Get<Image>().Color = Core.CharacterMgr.ListPlayer.Count < Fewest ? tooFew : ready;

    void OnBtnSeat(int seat)
    {
        // One clock for all seats: a click on another seat within a second is dropped too.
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
        // Without a joined room the start goes through NetMgr, with the number of stars last set
        // as its argument.
        if (Core.DataMgr.joinGameRoomInfo is not { } room)
        {
            YLog.Med("joinGameRoomInfo is null 开启测试出题");
            Core.NetMgr.SendStartGame(starNum);
            return;
        }
        // Hides the buttons before the request, so that a second press can't start twice. A
        // refusal brings them back; after a success they wait for ShowPerpareGroup.
        SetStarting(true);
        if (room.QuestionCreateMode.QuestionCreateMode == (int)QuestionCreateMode.Ai)
            UIManager.Instance.ShowMessageWithKey("kivshow_ingame_toast_aigenerating");
        Core.Net.RequestStartGame(room.PanoramicInfo.RoomRound, isGood =>
        {
            // The answer may come after the panel is gone.
            if (!isGood && this != null)
                SetStarting(false);
        });
        Core.GetCommonTrackParamWithOnlineNum("PageKivShowInRoom", told => BusinessTrackHelper.ClickWidget(told.SetCard("kivshow_card").SetActionID("start_game")
            .SetParam("roomid", room.PanoramicInfo.RoomRound.RoomId).SetParam("topic_types", room.RoomTopic.TopicTemplateTypes).SetParam("offend_level", room.RoomTopic.LevelOffen)));
    }

    void OnQuizSet()
    {
        if (Core.DataMgr.joinGameRoomInfo is not { } room)
            return;
        // Questions that are not official are kept from those who only watch; players may open
        // them, and official ones are open to both.
        if (room.QuestionCreateMode.QuestionCreateMode != (int)QuestionCreateMode.Official && !Core.CharacterMgr.MyIsPlayers)
            UIManager.Instance.ShowMessageWithKey("kivshow_beforegame_toast_guest_checkquestion");
        else
            (Core.MedNode as MedianGameNode)?.OpenTopicSelector(room);
    }

    void UpdateTopicChange(RoomTopicInfo topic)
    {
        // An unknown topic leaves the old title standing, while stars and mode are updated all the
        // same.
        if (Core.DataMgr.TopicOf(topic, out bool isOneOfSeveral) is { } found)
            viewRef.TxtTheme.Text = isOneOfSeveral
                ? LanguageManager.Instance.StringFormat("kivshow_beforegame_bottom_questioninfo", LanguageManager.Instance.GetStringForKey(found.TopicNameKey))
                : LanguageManager.Instance.GetStringForKey(found.TopicNameKey);
        SetStar(topic.LevelOffen);
        // What the owner chooses themselves comes from our own questions.
        UpdateCreateModeChange((int)QuestionCreateMode.Official);
    }

    void SetStar(int count)
    {
        starNum = count;
        var stars = viewRef.GroupStar.Transform;
        // The first child of a star is its lit picture: with a count of 2, stars 0 and 1 are lit
        // and the rest are dark.
        for (int i = 0; i < stars.ChildCount; i++)
            stars.GetChild(i).GetChild(0).SceneObject.SetActive(i < count);
    }

    void UpdateCreateModeChange(int mode)
    {
        bool isOurs = mode == (int)QuestionCreateMode.Official;
        viewRef.PanelStar.SetActive(isOurs);
        viewRef.TxtCreate.SceneObject.SetActive(!isOurs);
        viewRef.TxtCreate.Text = LanguageManager.Instance.StringFormat("kivshow_beforegame_center_questionnum", Core.DataMgr.questionKeyWordsSum.ToString());
    }

    void SetStarting(bool isStarting)
    {
        this.isStarting = isStarting;
        // The two reasons for hiding are kept apart, so the end of one doesn't show the buttons
        // while the other still holds.
        viewRef.GroupBtn.SetActive(!isHalf && !isStarting);
    }

    void ShowPerpareGroup()
    {
        SetStarting(false);
        viewRef.GroupBtn.Get<CanvasGroup>().TweenAlpha(1, Fading);
    }

    void UpdateMedPerparePanelHalf(bool isHalf)
    {
        this.isHalf = isHalf;
        // Passes the present value back in, just to work out the visibility again with the new
        // isHalf.
        SetStarting(isStarting);
    }

    public override void OnClose()
    {
        base.OnClose();
        // The map may have gone before the panel, or the canvas was never found; then there is
        // nothing to hide.
        RootSeat.Alive()?.SceneObject.SetActive(false);
    }
}
