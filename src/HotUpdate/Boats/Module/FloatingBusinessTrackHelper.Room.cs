/*
 * Reports what users see and click while a meeting runs, largely as tracking events of the page
 * PageFloatingMatchRoom. A method names a card and an action, lets Room add the meeting's id, puts
 * further parameters on the builder and hands it to a sender from BusinessTrackHelper. Where the
 * sender goes through WithSession, the event waits for the session id from the native side and is
 * dropped if the reply holds no session; the others go out at once without that id. Private
 * helpers work out the cards and parameters for questions, answers and invitations. Between calls,
 * the last pose clicked is remembered in _poseAssetId.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using HotUpdate.Application.Module.Floating.MVC.Model;
using static BusinessTrackHelper;

// In a meeting.
public static partial class FloatingBusinessTrackHelper
{
    /// <summary>
    /// Starts an event of the meeting page with its floating_id; a null card or action stays unset,
    /// because On skips it. Methods here that call On directly send no floating_id.
    /// </summary>
    static Builder Room(string floatingId, string card = null, string action = null) => On("MatchRoom", card, action).SetParam("floating_id", floatingId);

    /// <summary>
    /// The labels travel as one string: "a" and "b" become "a,b". string.Join throws on a null
    /// sequence, so pass an empty one when there are no labels.
    /// </summary>
    public static void ViewCardFloatingRoomPanel(string matchedUserId, IEnumerable<string> matchedUserLaber, string floatingId) => WithSession(ViewCard,
        Room(floatingId).SetParam("matched_user_id", matchedUserId).SetParam("matched_user_label", string.Join(",", matchedUserLaber)));

    /// <summary>
    /// Route 1 is reported as voice_route, any other number, 0 included, as text_route.
    /// </summary>
    public static void ClickWidgetFloatingRoomWidget(int routeType, string actionId, string userId, string floatingId) => WithSession(ClickWidget,
        Room(floatingId, routeType == 1 ? "voice_route" : "text_route", actionId).SetParam("matched_user_id", userId));

    /// <summary>Of the present meeting, if there is one.</summary>
    public static void ClickWidgetFloatingRoomWidget(string actionId)
    {
        // Route, user and id come from the state held at the time of the click. With no model or
        // no meeting the event is still sent: route 0, hence the card text_route, with null for
        // the user and the meeting.
        var meeting = FloatingMdu.GetInstance().Model?.CurrentFloatingStateInfo;
        ClickWidgetFloatingRoomWidget(meeting?.RouteType ?? 0, actionId, meeting?.OtherInfo.Uid, meeting?.FloatingId);
    }

    public static void ViewDialogFloatingRoomExitDialog(string floatingId) => WithSession(ViewDialog, Room(floatingId, "detainment_card"));

    public static void ClickDialogFloatingRoomExitDialog(string actionId, int leftTimes, string floatingId) =>
        WithSession(ClickDialog, Room(floatingId, "detainment_card", actionId).SetParam("left_times", leftTimes));

    public static void ViewDialogFloatingNextOneDialog(string floatingId) => WithSession(ViewDialog, Room(floatingId, "next_one_detainment_card"));

    public static void ClickDialogFloatingNextOneDialog(string actionId, int leftTimes, string floatingId) =>
        WithSession(ClickDialog, Room(floatingId, "next_one_detainment_card", actionId).SetParam("left_times", leftTimes));

    /// <summary>
    /// Goes out at once, with neither session id nor floating_id, as does the click below.
    /// </summary>
    public static void ViewDialogEnableVipDialogInMatchRoom() => ViewDialog(On("MatchRoom", "more_times"));
    public static void ClickDialogEnableVipDialogInMatchRoom(string actionId) => ClickDialog(On("MatchRoom", "more_times", actionId));

    public static void ViewDialogFloatingInviteOpenDialog(string floatingId, float leftDuration) =>
        WithSession(ViewDialog, Room(floatingId, "invite_open_card").SetParam("left_duration", leftDuration));

    public static void ClickDialogFloatingInviteOpenDialog(string actionId, string floatingId) => WithSession(ClickDialog, Room(floatingId, "invite_open_card", actionId));
    /// <summary>
    /// Sent through ViewDialog, and without a session id, as is the click on the same card.
    /// </summary>
    public static void ViewCardFloatingRemindCard(string floatingID) => ViewDialog(Room(floatingID, "remind_open_card"));
    public static void ClickDialogFloatingRemindCard(string actionID, string floatingID) => ClickDialog(Room(floatingID, "remind_open_card", actionID));

    public static void ShowUserInfoDialog(string floatingId, string friendId) =>
        ViewDialog(Room(floatingId, "matched_user_card").SetFriendId(friendId).SetParam("status", "locked"));

    public static void ClickUserInfoDialogPublicBtn(string floatingId, string friendId) => ClickDialog(Room(floatingId, "matched_user_card", "open_id").SetFriendId(friendId));

    public static void ViewDialogFloatingSettlementDialog(int routeType, int leftTimes, string floatingId, string friendId, bool isPublic) => WithSession(ViewDialog,
        Room(floatingId, "match_end_card").SetParam("route_type", routeType).SetParam("left_times", leftTimes).SetFriendId(friendId)
            .SetParam("status", isPublic ? "disclosed" : "no_disclosed"));

    public static void ClickDialogFloatingSettlementDialog(string actionId, string floatingId, string textDetail) =>
        WithSession(ClickDialog, Room(floatingId, "match_end_card", actionId).SetParam("text_detail", textDetail));

    public static void ViewCardFloatingScenery(string assetID, string wonderfulTiming, string floatingID) =>
        WithSession(ViewCard, Room(floatingID, "wonderful_sight").SetAssetId(assetID).SetParam("wonderful_timing", wonderfulTiming));

    public static void ClickWidgetFloatingAction(string floatingID, string assetID)
    {
        // Set calls change the builder itself, so their results can be ignored below.
        var builder = Room(floatingID, "action_card");
        // An asset without an entry gives null, which matches neither kind; the click is then sent
        // without an asset id.
        int? kind = AssetConfig<AssetConfArtItem>.Get(assetID)?.AnimType;
        // The pose is stored as it is clicked, before the session answers, so that a later action
        // on top of it can name it.
        if (kind == PoseKind)
            builder.SetAssetId(_poseAssetId = assetID);
        if (kind == OnPoseKind)
        {
            // An action on top is reported under its pose. After pose A, a click on B sends
            // asset_id A and asset_id2 B; _poseAssetId stays A, so a further click on C sends A
            // and C.
            builder.SetAssetId(_poseAssetId);
            if (!string.IsNullOrEmpty(_poseAssetId))
                builder.SetParam("asset_id2", assetID);
        }
        WithSession(ClickWidget, builder);
    }

    /// <summary>
    /// Built without On, so the event names no page, just the card, the source of the photo and the
    /// meeting.
    /// </summary>
    public static void ViewCardFloatingExchangeImageCard(bool isPhoto, string floatingID) => WithSession(ViewCard,
        new Builder().SetCard("photo_card").SetParam("photo_source", isPhoto ? "photo" : "photo_album").SetParam("floating_id", floatingID));

    public static void ShowSwapAnswerBtn(bool isDefault, string floatingId) =>
        ViewCard(Room(floatingId, "exchange_answers").SetParam("status", isDefault ? "default" : "wait_reply"));

    /// <summary>
    /// The meeting's id is taken from the question itself and not from the present state, so the
    /// event stays with the meeting the question belongs to.
    /// </summary>
    static Builder Question(FloatingQuestionModel question, string card, string action = null) => Room(question.FloatingId, card, action).SetParam("question_desc", question.QuestionDesc);

    /// <summary>
    /// The one who asked gets the initiate card, the one who was asked the recipient card.
    /// </summary>
    static string BySide(FloatingQuestionModel question) => question.IsSelfQuestioner ? "exchange_answers_initiate" : "exchange_answers_recipient";

    /// <summary>
    /// Turns the value of a choice into its wording. No choices, no match and a match without
    /// wording all give an empty string, so the result is not null.
    /// </summary>
    static string DescOf(FloatingQuestionModel question, string value) => question.Choices?.Find(c => c.Value == value)?.Desc ?? "";

    /// <summary>
    /// Sends the wording of the first two choices. ElementAtOrDefault does not throw on a short
    /// list, so a missing choice goes out as null.
    /// </summary>
    static Builder WithChoices(FloatingQuestionModel question, string action = null) => Question(question, BySide(question), action)
        .SetParam("answer_desc_a", question.Choices?.ElementAtOrDefault(0)?.Desc).SetParam("answer_desc_b", question.Choices?.ElementAtOrDefault(1)?.Desc);

    public static void ViewDialogFloatingExchangeAnswer(FloatingQuestionModel question) => WithSession(ViewDialog, WithChoices(question));
    public static void ClickTheReQuestionBtn(FloatingQuestionModel question) => WithSession(ClickDialog, WithChoices(question, "ask_again"));

    public static void ClickDialogFloatingExchangeAnswer(FloatingQuestionModel question, string actionID)
    {
        const string Choices = "choices";
        // The action id may carry the chosen value behind the prefix: choices2 gives the value 2,
        // and answer_desc becomes the wording of that choice. For other actions the user's own
        // first answer is looked up instead.
        string value = actionID.StartsWith(Choices) ? actionID[Choices.Length..] : question.MySelfAnswer?.Values?.FirstOrDefault();
        WithSession(ClickDialog, Question(question, BySide(question), actionID).SetParam("answer_desc", DescOf(question, value)));
    }

    /// <summary>
    /// The card follows the state of the question, not the action: unlock once QuestionState is
    /// Both, lock in any other state.
    /// </summary>
    static Builder Answers(FloatingQuestionModel question, string answerDesc, string action = null) =>
        Question(question, question.QuestionState == FloatingQuestionModel.Both ? "exchange_answers_unlock" : "exchange_answers_lock", action)
            .SetParam("initiate_user_id", question.QuestionerUid).SetParam("answer_desc", answerDesc);

    public static void ViewCardFloatingExchangeAnswer(FloatingQuestionModel question, string answerDesc) => WithSession(ViewCard, Answers(question, answerDesc));

    public static void ClickCardFloatingExchangeAnswer(FloatingQuestionModel question, string answerDesc, string actionId) =>
        WithSession(ClickCard, Answers(question, answerDesc, actionId));

    public static void ViewDialogFloatingExchangeAnswerComplete(FloatingQuestionModel question)
    {
        // The comparison reads from the left, as (a.Uid == QuestionerUid) == asked. So Of(true)
        // finds the questioner's answer and Of(false) the first one by somebody else; a side
        // without an answer gives an empty string.
        string Of(bool asked) => question.Answers?.Find(a => a.Uid == question.QuestionerUid == asked)?.Values?.FirstOrDefault() ?? "";
        WithSession(ViewDialog, Question(question, "exchange_answers_card").SetParam("initiate_user_answer_desc", Of(true)).SetParam("recipient_user_answer_desc", Of(false)));
    }

    /// <summary>
    /// An invitation received and one proposed have different cards: Voice when invited gives
    /// change_voice_invited, Script when proposing gives floating_drama_invite. An activity that is
    /// neither gives an empty card name.
    /// </summary>
    static string InviteCard(bool isInvited, string activityId) => isInvited
        ? ByCampaign(activityId, "floating_drama_invited", "change_voice_invited")
        : ByCampaign(activityId, "floating_drama_invite", "change_voice_invite");

    public static void ShowInviteBubble(bool isInvited, string activityId, string floatingId) => ViewDialog(Room(floatingId, InviteCard(isInvited, activityId)));
    public static void ClickTheCancelButton(bool isInvited, string activityId, string floatingId) => ClickDialog(Room(floatingId, InviteCard(isInvited, activityId), "cancel"));
    public static void ClickTheConfirmButton(bool isInvited, string activityId, string floatingId) => ClickDialog(Room(floatingId, InviteCard(isInvited, activityId), "ensure"));
    public static void ShowFloatingActivityDesDialog(string activityId) => ViewDialog(On("MatchRoom", CampaignCard(activityId)));
    public static void ViewCardNpcInMatchRoom() => ViewCard(On("MatchRoom", "floating_drama"));
    public static void ClickCardDrama(string actionId) => ClickCard(On("MatchRoom", "floating_drama", actionId));
    public static void TheScriptBeginsToBubbleUp() => ViewDialog(On("MatchRoom", "floating_drama_start"));
    public static void ShowFloatingSelectCharacterPanel(string floatingId) => ViewDialog(Room(floatingId, "floating_drama_role"));

    /// <summary>
    /// The result of the draw is sent as a dialog click with a finish card of its own and no action
    /// id; what was drawn is in role_id.
    /// </summary>
    public static void ShowFloatingSelectCharacterPanelFinish(string roleId, string floatingId) =>
        ClickDialog(Room(floatingId, "floating_drama_role_finish").SetParam("role_id", roleId));

    public static void ClickDialogNpcInMatchRoom(string roleID) => ClickDialog(On("MatchRoom", "floating_drama_role", "ensure").SetParam("role_id", roleID));
    public static void ShowFloatingCampaignScriptPanel() => ViewDialog(On("MatchRoom", "floating_drama_script"));
    public static void ScriptSwitchButtonClick(bool isClose) => ClickDialog(On("MatchRoom", "floating_drama_script", isClose ? "close" : "expand"));
    public static void ShowFloatingSelectVoicePanel(string floatingId) => ViewDialog(Room(floatingId, "change_voice_select"));

    /// <summary>
    /// Built like the finish of the role draw, with voice_id in place of role_id.
    /// </summary>
    public static void ShowFloatingSelectVoicePanelFinish(string voiceId, string floatingId) =>
        ClickDialog(Room(floatingId, "change_voice_select_finish").SetParam("voice_id", voiceId));
}
