using System.Collections.Generic;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;
using KivoroFramework;
using Newtonsoft.Json.Linq;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

/// <summary>A meeting, from the other boat's coming to the farewell.</summary>
public partial class FloatingRoomNode : FloatingBaseBusinessNode
{
    const string XEventReportNotification = "ReportNotification", BlockStatusDidChangeNotification = "blockStatusDidChangeNotification";

    /// <summary>How all stands, after the program was away.</summary>
    public readonly Signal<FloatingStateInfo> OnRefreshFloatingState = new();

    /// <summary>What is said while the boats still draw together.</summary>
    public List<FloatingChatModel> Early { get; } = [];

    /// <summary>Until both part, whatever happens meanwhile.</summary>
    public Lifetime Meeting => Front;

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.RoomNode;

    public override void OnResume()
    {
        base.OnResume();
        Front.OnEnd(UIManager.Instance.CancelAllDialog);
        OnResume_Activity();
        // Who reports or blocks somebody has nothing more to say to them.
        Front.HearHost(XEventReportNotification, body => EndIf(body, "status"));
        Front.HearHost(BlockStatusDidChangeNotification, body => EndIf(body, "block_status"));
        SubBusinessNodeManager = new FloatingRoomBusinessNodeManager(FloatingMdu, this);
        SubBusinessNodeManager.Start();
    }

    void EndIf(JToken body, string told)
    {
        if ((bool?)body?[told] == true && Model.CurrentFloatingStateInfo is { FloatingId.Length: > 0 } meeting && ((string)body["userid"] ?? meeting.OtherInfo.Uid) == meeting.OtherInfo.Uid)
            Net.InterruptFloating(Life, meeting.FloatingId);
    }

    public override void OnPause()
    {
        base.OnPause();
        SubBusinessNodeManager.Clear();
    }

    public override void Update() => SubBusinessNodeManager.OnUpdate();

    public void RefreshFloatingState(FloatingStateInfo state)
    {
        if (!IsNodeActive())
            return;
        Ctrls.FloatingDataCtrl.UpdateDataWhenMatchSuccess(state);
        if (SubBusinessNodeManager?.GetCurrentNode() is not FloatingRoomStartSubNode)
            OnRefreshFloatingState.Invoke(state);
    }

    /// <summary>A play that both have parts in may have gone on meanwhile.</summary>
    public void RefreshCampaignScriptPanel(FloatingStateInfo state)
    {
        if (IsNodeActive() && state.User1.RoleInfo != null && state.User2.RoleInfo != null)
            Net.GetFloatingCampaignScriptData(Front, state.FloatingId, answer =>
            {
                if (!answer.IsGood)
                    return;
                Model.CampaignScriptData = answer.Value;
                UIManager.Instance.GetUI<FloatingCampaignScriptPanel>(UIType.FloatingCampaignScriptPanel).Alive()?.RefreshUI(new()
                {
                    ActivityType = FloatingActivityType.Script, FloatingCampaignScriptData = answer.Value, IsPublic = Model.CurrentFloatingStateInfo?.Stage == FloatingStateInfo.Public,
                });
            });
    }

    /// <summary>Taps on the boats, as long as two talk in them.</summary>
    public void SetBoatInputEvent() => Ctrls.FloatingInputCtrl.SetCallBack(_OnSingleClick, null, null);

    public void RemoveBoatInputEvent() => Ctrls.FloatingInputCtrl.SetCallBack(null, null, null);

    /// <summary>Who wants to know the other one shows themselves first.</summary>
    void _OnSingleClick(Transform tapped, bool isSelf)
    {
        if (isSelf || Model.CurrentFloatingStateInfo is not { OtherInfo.IsPublic: true } meeting)
            return;
        if (meeting.MySelfInfo.DiscloseSelf && !meeting.MySelfInfo.IsPublic)
        {
            Messenger.Broadcast(MsgType.FloatingShowPrivateUserInfoDialog);
            return;
        }
        FloatingBusinessTrackHelper.ClickWidgetFloatingRoomWidget("matched_user_avatar");
        OpenProfilePage();
        Ctrls.FloatingAvatarComponentCtrl.SetIsShowCheckIdentity(false, false);
    }

    public void OpenProfilePage()
    {
        if (!IsNodeActive() || Model.CurrentFloatingStateInfo is not { } meeting)
            return;
        var other = meeting.OtherInfo;
        Ctrls.FloatingUserCtrl.GetUserData(other.Uid, out var shown, out var profile);
        NativeUtil.OpenFloatProfilePage(
            other.Uid, profile, shown?["image_wall"], shown?["couple_info"], other.IsPublic, meeting.FloatingRoomInfo?.RoomId, meeting.FloatingRoomInfo?.GroupId, Model.GreetingKeys,
            "PageFloatingMatchRoom");
    }

    /// <param name="searchOn">The route on which the next one is looked for at once; 0 for none.</param>
    public void Finish(bool continueMatching, int searchOn = 0) => Go(FloatingBusinessNodeType.RoomFinishNode, FloatingRoomFinishNode.To(continueMatching, searchOn));
}
