/*
 * Offers the owner of a post three things: to change who sees it, to delete it, or to take a
 * placed thing back. SetData stores the post, and each button opens a further panel or dialog
 * whose actions lead back into this class. Those actions and the server's answers can come after
 * this panel has closed, so m_Post and RealData stay set when it closes. The kind of post decides
 * which request is sent.
 */
using System;
using System.Collections.Generic;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>What can be done with something of one's own.</summary>
public class BuzzMyMoreOperationPanel : UIPanelViewRef<APP.BuzzMyMoreOperationPanelRef>
{
    /// <summary>
    /// Sent to the server and, once it agrees, stored as the post's PrivacyStatus.
    /// </summary>
    const int Friends = 1, Everybody = 0;

    /// <summary>
    /// The keys are fixed here; the actions follow in OnAwake, because a field initializer can't
    /// refer to instance methods.
    /// </summary>
    readonly ActionParam m_PrivatePrivilege = new() { Key = "space_showoff_option_onlyfriend" },
        m_PublicPrivilege = new() { Key = "space_showoff_option_public" };

    BuzzKivPostModel m_Post;
    RealSpaceModel RealData;
    UIBasePanel _page;

    static BuzzSituationNet Net => NetManager.Instance.BuzzSituationNet;
    static UIManager Panels => UIManager.Instance;

    PostKivIndexType Kind => (PostKivIndexType)m_Post.KivIndexType;
    /// <summary>
    /// Null for a post without a thing, and then the tracking calls send nothing.
    /// </summary>
    string m_AssetId => RealData?.FirstContent?.assetId;
    int? m_ObjectType => RealData?.FirstContent?.objectType;

    public override void OnAwake()
    {
        base.OnAwake();
        (m_PrivatePrivilege.Action, m_PublicPrivilege.Action) = (HandlePrivateAction, HandlePublicAction);
        Bind(viewRef.Privilege, () =>
        {
            // The order is the one BuzzPrivilegePanel.SetData reads: present status, private
            // choice, public choice. The status is read at the tap, so it is the one last set.
            Panels.ShowUI(UIType.BuzzPrivilegePanel, m_Post.PrivacyStatus, m_PrivatePrivilege, m_PublicPrivilege);
            Close();
        });
        Bind(viewRef.Delete, AskToDelete);
        Bind(viewRef.Recycle, AskToTakeBack);
    }

    static void Bind(Button button, Action tapped)
    {
        // Cleared first, so that a button never runs two handlers.
        button.OnClick.RemoveAll();
        button.OnClick.Add(tapped);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The post is required: a missing argument or another type throws here.
        m_Post = (BuzzKivPostModel)args[0];
        RealData = m_Post.GetRealSpaceModel();
        // Only a post with a real space model can be taken back.
        viewRef.Recycle.SceneObject.SetActive(RealData != null);
        // Comes after RealData is set, because both ids are read from it.
        BuzzKivBurialPoint.ClickKivItemMoreBurialPoint(m_AssetId, m_ObjectType);
    }

    void HandlePrivateAction() => SetPrivacy(Friends);

    void HandlePublicAction() => SetPrivacy(Everybody);

    /// <summary>
    /// Each kind has its own request and its own id: content and things go by KivIndexId, events by
    /// EventId. Any other kind sends nothing. Tapping "friends" on an event sends 1 with the
    /// event's id, and PrivacyStatus becomes 1 when the answer is good.
    /// </summary>
    void SetPrivacy(int value)
    {
        switch (Kind)
        {
            case PostKivIndexType.Content:
                Net.UpdateContentPrivacy(m_Post.KivIndexId, value, Answered);
                break;
            case PostKivIndexType.Event:
                Net.SetEventPrivacyMessage(value, m_Post.GetEventInfo()?.EventId, Answered);
                break;
            case PostKivIndexType.ObjectKiv:
                Net.SetKivItemPrivacyMessage(value, m_Post.KivIndexId, Answered);
                break;
        }

        // The post changes only after the server has agreed. On failure the privilege panel stays
        // open and message is shown as the reason; on success message serves as a text key.
        void Answered(bool success, string message)
        {
            if (!success)
            {
                Panels.ShowReason(message);
                return;
            }
            Panels.CloseUI(UIType.BuzzPrivilegePanel);
            m_Post.PrivacyStatus = value;
            Panels.ShowMessageWithKey(message);
        }
    }

    void AskToDelete()
    {
        Panels.ShowUI(UIType.CommonDialogPanel1, new DialogActionParam2
        {
            DescKey = "map_ar_starwatch_popup_areyousure",
            RightBlackBtn = new() { Key = "global_popupbutton_general_center_confirm", Action = RequestDeleteContent },
            LeftWhiteBtn = new() { Key = "global_popupbutton_general_center_think", Action = () => { } },
        });
        // Counts the tap on delete, not the confirmation, which goes to RequestDeleteContent.
        BuzzKivBurialPoint.ClickKivItemRecycleOrDeleteBurialPoint(m_AssetId, m_ObjectType, "delete_card");
    }

    void RequestDeleteContent()
    {
        // Remembered now, so that the answer can tell whether this page is still the one in front
        // of the user.
        _page = Panels.GetUI(UIType.BuzzSituationMainPanel);
        switch (Kind)
        {
            case PostKivIndexType.Content:
                Net.DeleteKivBuzzMessage(m_Post.UserId, m_Post.KivIndexId, DeleteKivOrBuzzCallBack);
                break;
            case PostKivIndexType.Event:
                Net.DeleteKivEvent(m_Post.GetEventInfo()?.EventId, DeleteKivOrBuzzCallBack);
                break;
            case PostKivIndexType.ObjectKiv:
                Net.DeleteKivItem(RealData?.realSpaceId, DeleteKivOrBuzzCallBack);
                break;
        }
        // Doesn't wait for the answer; DeleteKivOrBuzzCallBack runs later on the closed panel.
        Close();
    }

    /// <summary>
    /// On failure the page stays and the native side hears nothing. On success the page is left
    /// first, then the native side is told, then the avatar info is requested.
    /// </summary>
    void DeleteKivOrBuzzCallBack(bool success, string message)
    {
        if (!success)
        {
            YLog.Error("Kiv or Buzz Delete Fail    " + message);
            Panels.ShowReason(message);
            return;
        }
        // Whoever has left meanwhile is on another page.
        if (_page != null && !_page.IsLeaving)
            NAModuleMgr.Instance.PopModule(null);
        // Exactly one notification goes out: with a buzz id it is the buzz one, without it the kiv
        // one with KivIndexId.
        string buzz = m_Post.GetBuzzInfo()?.BuzzId;
        if (string.IsNullOrEmpty(buzz))
            NativeManager.SendNativeEvent("kKivDeleteNotification", new Dictionary<string, string> { ["kiv_id"] = m_Post.KivIndexId });
        else
            NativeManager.SendNativeEvent("kBuzzDeleteNotification", new Dictionary<string, string> { ["buzz_id"] = buzz });
        AsyncCommandRunner.Instance.RequestMyAvatarInfo();
    }

    void AskToTakeBack()
    {
        // Copied before the dialog opens, so that the later "confirm" or "cancel" is counted for
        // the same thing as the tap.
        var (asset, type) = (m_AssetId, m_ObjectType);
        Panels.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL_CLOSE, "map_ar_popup_top_returnforsure",
            "map_ar_popup_top_returnbacktopack", (Action)TakeBack,
            (Action)(() => BuzzKivBurialPoint.ClickConfirmRecycleBurialPoint(asset, type, "cancel")), 
            "map_ar_popup_bottom_ruturnimmediately", "global_popupbutton_general_center_think");
        Close();
        BuzzKivBurialPoint.ClickKivItemRecycleOrDeleteBurialPoint(asset, type, "recycle_card");

        void TakeBack()
        {
            if (RealData != null)
                Net.RecycleReal(RealData.realSpaceId, RealData.creatorUserId, (success, message) =>
                {
                    if (success)
                        Panels.ShowMessageWithKey("map_ar_toast_mid_successfullyreturn");
                    else
                        Panels.ShowReason(message);
                });
            // Counted at the tap, whatever the server answers.
            BuzzKivBurialPoint.ClickConfirmRecycleBurialPoint(asset, type, "confirm");
        }
    }

    public override void OnClose()
    {
        foreach (var button in new[] { viewRef.Privilege, viewRef.Delete, viewRef.Recycle })
            button.OnClick.RemoveAll();
        base.OnClose();
    }
}
