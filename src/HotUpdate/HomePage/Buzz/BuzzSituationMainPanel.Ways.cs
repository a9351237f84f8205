/*
 * Leads from the situation page to other places: chat, dress-up, the detail page and an event's
 * space. The event path starts at the button of the Note, asks for confirmation in AskToLeave,
 * then goes through JoinEventSpace, which opens the space or hands the error code to OnNotJoined.
 * An error panel opened there is remembered in m_ErrorCodeUi, so that it closes together with the
 * page.
 */
using App.Data.Models;
using Newtonsoft.Json.Linq;

namespace KivoroFramework;

// Where one can go from there.
public partial class BuzzSituationMainPanel
{
    public void OnClickChatBtn()
    {
        NativeUtil.OpenPrivateConversation(m_Uid, m_Post.UserInfo?.NickName, m_Post.UserInfo?.Profile, Scene);
        // Takes away only this panel; Leave would pop the module as well.
        Close();
    }

    public void OnClickChangeDressUpBtn()
    {
        NativeUtil.OpenDressUpPage(Scene, null);
        Close();
    }

    void OpenDetail()
    {
        if (m_Buzz == null)
            return;
        // The user came from the detail page, so going back is enough and no second one is opened
        // on top. The click is counted either way.
        if (m_Model?.previousPage == DetailPage)
            Leave();
        else
            NativeUtil.OpenBuzzSituationPage(
                DetailPage, m_Post.KivIndexId, m_Buzz.Model.BuzzId, m_Post.UserId, JToken.FromObject(Detail()));
        BuzzKivBurialPoint.ClickSituationBurialPoint(Page, m_Buzz.BuzzId);
    }

    /// <summary>
    /// Needs m_Buzz and its Model, which is why OpenDetail checks m_Buzz first. Counts, likes and
    /// privacy come from the post, the picture and the buzz fields from the buzz.
    /// </summary>
    BuzzPostModel Detail() => new()
    {
        UserId = m_Post.UserId, CommentCount = m_Post.CommentCount, LikeCount = m_Post.LikeCount, LikeFlag = m_Post.LikeFlag,
        UserInfo = m_Post.UserInfo, KivIndexId = m_Post.KivIndexId, PrivacyStatus = m_Post.PrivacyStatus,
        KivIndexType = m_Post.KivIndexType, ContentType = m_Post.ContentType, ExtData = m_Post.ExtData, BuzzId = m_Buzz.Model.BuzzId,
        StateImageUrl = m_Buzz.Model.StateImageUrl, BuzzType = m_Buzz.Model.BuzzType, BuzzData = m_Buzz.Model.BuzzData,
    };

    /// <summary>
    /// Needs m_Event; SetBubble calls it only for an event. With status 3 or 4 the note has no
    /// button, with any other it has the left one.
    /// </summary>
    PostItNotesParam Note()
    {
        const int ended = 3, cancelled = 4;
        return new()
        {
            ButtonType = m_Event.EventStatus is ended or cancelled ? PostItNotesBtnType.None : PostItNotesBtnType.Left,
            PostItNoteDetail = m_Event.GetPostItNoteDetail(), PostItNoteClick = () => { },
            LeftWhiteBtn = new()
            {
                Key = "map_stage_activityview_gotoactivityspace", Action = AskToLeave, TextColor = Color.Black, BtnColor = Color.White,
            },
        };
    }

    void AskToLeave() => UIManager.Instance.ShowUI(
        UIType.CommonConfirmPanel, Text("mine_profile_myandotherprofile_popup_leave"), (System.Action)JoinEventSpace, null, "map_stage_activityview_gotoactivityspace");

    void JoinEventSpace()
    {
        // Somebody who has joined already goes straight in, with no request.
        if (m_Event.HasJoinEventSpace)
        {
            NativeUtil.OpenEventSpace(m_Event.EventSpaceId, Scene);
            return;
        }
        NetManager.Instance.BuzzSituationNet.JoinEventSpace(m_Event.EventSpaceId, (success, code) =>
        {
            // The answer may come after the page has closed; it must not open anything then.
            if (Life.HasEnded)
                return;
            if (success)
                NativeUtil.OpenEventSpace(m_Event.EventSpaceId, Scene);
            else
                OnNotJoined(code);
        });
    }

    void OnNotJoined(ServiceBusCaller.ErrorCode code)
    {
        // Only a short message, no panel, so m_ErrorCodeUi stays as it is.
        if (code == ServiceBusCaller.ErrorCode.ErrEventBlackUserFailed)
        {
            UIManager.Instance.ShowMessageWithKey("map_stage_activityview_toast_unabletoview");
            return;
        }
        // Kept for OnClose. A code not listed gets the general network error panel.
        m_ErrorCodeUi = code switch
        {
            ServiceBusCaller.ErrorCode.ErrEventDestroyFailed => UIType.EventSpaceErrorDismissPanel,
            ServiceBusCaller.ErrorCode.ErrEventSpaceGroupMaxLimitFailed => UIType.EventSpaceErrorPeopleMaxPanel,
            ServiceBusCaller.ErrorCode.ErrUserBlockedCannotEnterEvent => UIType.EventSpaceErrorBlockedCannotPanel,
            _ => UIType.CommonNetErrorPanel,
        };
        UIManager.Instance.ShowUI(m_ErrorCodeUi);
    }
}
