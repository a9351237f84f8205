using Boot.Module.Floating.MVC.Model;
using KivoroFramework;

/// <summary>The other one comes rowing.</summary>
public class FloatingRoomStartSubNode : FloatingBaseBusinessSubNode
{
    const float SoundDelay = 1;

    bool isLeaving;

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.RoomStartSubNode;

    public override void OnCreate()
    {
        base.OnCreate();
        Life.Hear(MsgType.FloatingMeetingOtherAnimFinish, () =>
            Go(Model.CurrentFloatingStateInfo.RouteType == FloatingConst.Voice ? FloatingBusinessNodeType.VoiceChatRoomSubNode : FloatingBusinessNodeType.TextChatRoomSubNode));
        Life.Hear(MsgType.FloatingMeetingOtherAnimStart, () => Life.After(SoundDelay, Ctrls.FloatingSoundCtrl.PlayFloatingMatchSuccess));
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingSettlement, end =>
        {
            Ctrls.FloatingDataCtrl.UpdateRouteCount(Model.CurrentFloatingStateInfo.RouteType, end.RouteLeftNum);
            ParentNode.Finish(false);
        });
        Life.Hear(Ctrls.FloatingMessageCtrl.OnReceivedMessage, ParentNode.Early.Add);
        // It says where the pictures of actions are.
        CommonAnimMod.Instance.SetCommonAnimCategoryListUrl(FloatingNet.ActionMenuUrl);
        Messenger.Broadcast(MsgType.CommonAnimCategoryListFromServer);
        var other = Model.CurrentFloatingStateInfo.OtherInfo;
        Boats.MeetOtherPlayer(other.Uid, DataUtility.MakeDressUpWithDefault(other.DressData, false));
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
            .SetPositiveTextKey("world_floating_searching_leave_button_leave").SetNegativeTextKey("world_floating_searching_leave_button_wait").SetShowCancel(false)
            .SetNegativeCallBack(() => Count("cancle"))
            .SetPositiveCallBack(Life.Guard(Leave))
            .Show();
    }

    void Count(string action) => FloatingBusinessTrackHelper.ClickDialogFloatingRoomStartExitDialog(action, Ctrls.FloatingDataCtrl.GetCurrentRouteCount());

    void Leave()
    {
        Count("ensure");
        isLeaving = true;
        Net.InterruptFloating(Life, Model.CurrentFloatingStateInfo?.FloatingId, isDone =>
        {
            isLeaving = false;
            if (isDone)
                ParentNode.Finish(false);
        });
    }
}
