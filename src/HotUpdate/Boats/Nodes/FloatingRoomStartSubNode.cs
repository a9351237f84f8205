/*
 * Runs the moment between finding a partner and talking: it has the two boats meet, plays a sound
 * and greetings, then hands over to the voice or text room by route type. OnCreate sets up the
 * listeners and starts the meeting; the animation's start and finish messages drive the rest.
 * Texts, pictures, actions and questions that arrive meanwhile go into the parent's Early. A
 * settlement, or a confirmed QuitRoom that the server accepts, finishes the parent node instead.
 */
using Boot.Module.Floating.MVC.Model;

/// <summary>The other one comes rowing, and both wave.</summary>
public class FloatingRoomStartSubNode : FloatingBaseBusinessSubNode
{
    const string _SayHiRightAssetId = "250102095236101900012510", _SayHiLeftAssetId = "250102095250101900007010";
    const float SoundDelay = 1, HelloDelay = 6;

    /// <summary>
    /// True from the confirmed leave until the server has answered; QuitRoom opens no dialog in
    /// that time.
    /// </summary>
    bool isLeaving;

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.RoomStartSubNode;

    public override void OnCreate()
    {
        base.OnCreate();
        var told = Ctrls.FloatingMessageCtrl;
        // Heard before _StartPlayMeetingAnim is called, so that neither message can be missed.
        Life.Hear(MsgType.FloatingMeetingOtherAnimFinish, _OnMeetingOtherAnimFinish);
        Life.Hear(MsgType.FloatingMeetingOtherAnimStart, _OnMeetingOtherAnimStart);
        Life.Hear(told.OnFloatingSettlement, end =>
        {
            Ctrls.FloatingDataCtrl.UpdateRouteCount(Model.CurrentFloatingStateInfo.RouteType, end.RouteLeftNum);
            ParentNode.Finish(false);
        });
        foreach (var line in new[] { told.OnReceivedMessageText, told.OnReceivedMessageImage, told.OnReceivedMessageAction, told.OnReceivedMessageQuestion })
            Life.Hear(line, ParentNode.Early.Add);
        _StartPlayMeetingAnim();
        // It says where the pictures of actions are.
        CommonAnimMod.Instance.SetCommonAnimCategoryListUrl(FloatingNet.ActionMenuUrl);
        // Sent after the url is set, since whoever hears it may read the list at once.
        Messenger.Broadcast(MsgType.CommonAnimCategoryListFromServer);
    }

    void _StartPlayMeetingAnim()
    {
        var other = Model.CurrentFloatingStateInfo.OtherInfo;
        Boats.MeetOtherPlayer(other.Uid, DataUtility.MakeDressUpWithDefault(other.DressData, false));
    }

    void _OnMeetingOtherAnimStart()
    {
        // Both delays count from the start of the animation: the sound comes after 1 second, the
        // greetings after 6.
        Life.After(SoundDelay, Ctrls.FloatingSoundCtrl.PlayFloatingMatchSuccess);
        Life.After(HelloDelay, () =>
        {
            SayHi(_SayHiLeftAssetId, false);
            SayHi(_SayHiRightAssetId, true);
        });
    }

    void SayHi(string assetId, bool isSelf)
    {
        // When the asset yields nothing there is no greeting and nothing to clean up; otherwise it
        // is destroyed with the node's life.
        if (FloatingBoatMgr.InstantiateByAssetId(assetId, Boats.GetBoatParent(isSelf), E_ResLoadType.Sync) is { } hello)
            Life.OnEnd(() => EngineObject.Destroy(hello));
    }

    void _OnMeetingOtherAnimFinish()
    {
        // Any other route type starts no room here.
        switch (Model.CurrentFloatingStateInfo.RouteType)
        {
            case FloatingConst.Voice:
                Go(FloatingBusinessNodeType.VoiceChatRoomSubNode);
                break;
            case FloatingConst.Text:
                Go(FloatingBusinessNodeType.TextChatRoomSubNode);
                break;
        }
    }

    public override void OnResume()
    {
        base.OnResume();
        ShowBindUI(UIType.FloatingRoomStartPanel);
    }

    public void QuitRoom()
    {
        if (isLeaving)
            return;
        FloatingBusinessTrackHelper.ViewDialogFloatingRoomStartExitDialog();
        UIManager.Instance.CreateCommonDialog()
            .SetTitleKey("world_floating_search_finish_leave_title").SetContentKey("world_floating_search_finish_leave_content")
            .SetPositiveTextKey("settings_appeal_popup_cancel").SetNegativeTextKey("world_floating_searching_leave_button_wait").SetShowCancel(false)
            .SetNegativeCallBack(() => Count("cancle"))
            // The talk may begin while one thinks about it: then its card follows.
            .SetPositiveCallBack(ParentNode.Meeting.Guard(Leave))
            .Show();
    }

    void Count(string action) => FloatingBusinessTrackHelper.ClickDialogFloatingRoomStartExitDialog(action, Ctrls.FloatingDataCtrl.GetCurrentRouteCount());

    void Leave()
    {
        Count("ensure");
        isLeaving = true;
        Net.InterruptFloating(ParentNode.Meeting, Model.CurrentFloatingStateInfo?.FloatingId, isDone =>
        {
            // Reset on failure too, so that one can try again. The answer may come when another
            // node is active, and then the parent isn't finished from here.
            isLeaving = false;
            if (isDone && IsNodeActive())
                ParentNode.Finish(false);
        });
    }
}
