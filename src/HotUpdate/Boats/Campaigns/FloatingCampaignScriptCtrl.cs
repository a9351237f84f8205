/*
 * Runs the role play on top of FloatingActivityCtrl, which decides when to ask, open the draw and
 * begin. IsReady needs three things: one's own role, the other one's role and the finished draw
 * animation. Once they are there the base calls Enter, which opens the sheet and requests the
 * script; a good answer dresses both avatars and tags them with their roles. EndCurActivity puts
 * flags, model and stage back for the next meeting.
 */
using System;
using App.Common.Localization;
using Boot.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;

/// <summary>A little play: both draw a part with its costume and its lines.</summary>
public class FloatingCampaignScriptCtrl(FloatingMdu mdu) : FloatingActivityCtrl(mdu)
{
    const float RoleSeconds = 5, AskAgainAfter = 1;

    /// <summary>One has said yes, and one's part comes with the answer.</summary>
    bool isPartDue;

    public bool IsOwnRoleSelected { get; private set; }
    public bool IsOpponentRoleSelected { get; private set; }

    protected override string Campaign => FloatingActivityType.Script;
    protected override UIType Selection => UIType.FloatingSelectCharacterPanel;
    protected override (string, string) Texts => ("world_floating_matching_activity_couple_invite", "world_floating_matching_activity_couple_start");
    protected override bool IsReady => IsOwnRoleSelected && IsOpponentRoleSelected && Model.IsRoleDrawAnimFinished;

    public override void Init()
    {
        // The base makes Run from Life here, and the handlers below work with Run.
        base.Init();
        var told = Ctrls.FloatingMessageCtrl;
        Life.Hear(told.FloatingScriptRoleSelectionResultNotice, OnSelected);
        Life.Hear(told.FloatingScriptRoleSelectionInviteNotice, OnInvited);
        Life.Hear(told.FloatingScriptRoleSelectionReplyNotice, OnReplied);
    }

    /// <summary>
    /// Comes with an agreeing reply as well as with a draw result, so a flag may be set twice. When
    /// the invited one agrees, that side gets IsOwnRoleSelected and the proposer's side gets
    /// IsOpponentRoleSelected.
    /// </summary>
    protected override void Select(bool isOwn, JObject notice)
    {
        if (isOwn)
            IsOwnRoleSelected = true;
        else
            IsOpponentRoleSelected = true;
    }

    protected override void Reply(bool agree)
    {
        // Raised before the request and lowered by its answer, good or not, so that a failed
        // answer does not hold up ShowSelection.
        isPartDue = agree;
        FloatingMdu.FloatingNet.FloatingCampaignScriptInviteRoleReply(Run, FloatingId, Campaign, agree, answer =>
        {
            isPartDue = false;
            if (agree && answer.IsGood)
                Model.SelfRoleInfo = answer.Value;
        });
    }

    /// <summary>Before one proposes the play. Whoever doesn't choose draws later.</summary>
    public void ChooseRole(Action then) => Ctrls.FloatingDataCtrl.GetFloatingRoleInfo(Run, roles =>
        UIManager.Instance.ShowUI(UIType.FloatingCharacterSelectDialog, roles.ToArray(), Run.Guard<RoleInfo>(chosen =>
        {
            // Null means that no role was picked: nothing is stored or submitted, yet then() still
            // runs.
            if (chosen != null)
            {
                Model.SelfRoleInfo = chosen;
                FloatingMdu.FloatingNet.FloatingSubmitRoleInfo(Run, Campaign, chosen.RoleId);
            }
            then();
        })));

    /// <summary>
    /// The invited one waits for isPartDue to fall, with 5 * 1000 = 5000 ms as the limit, before
    /// the panel opens.
    /// </summary>
    protected override void ShowSelection(bool isInvited) => Ctrls.FloatingDataCtrl.GetFloatingRoleInfo(Run, roles => Run.Play(async () =>
    {
        // Chosen already: there is nothing to draw.
        if (!isInvited && IsOwnRoleSelected)
        {
            // No panel opens on this path, and IsReady stays false until this flag is set.
            Model.IsRoleDrawAnimFinished = true;
            return;
        }
        // The notice may be quicker than the answer that brings one's own part. Who has asked while being asked draws one.
        if (isInvited)
            await Run.Until(() => !isPartDue, (int)(RoleSeconds * 1000));
        Seagull.HideMessage();
        UIManager.Instance.ShowUI(Selection, FloatingMdu, roles, isInvited);
        FloatingBusinessTrackHelper.ShowFloatingSelectCharacterPanel(FloatingId);
    }));

    protected override void Enter()
    {
        OpenSheet();
        RequestCampaignScriptData(true);
        FloatingBusinessTrackHelper.TheScriptBeginsToBubbleUp();
    }

    static string Text(string key) => key == null ? "" : LanguageManager.Instance.GetStringForKey(key);

    /// <summary>
    /// The retry passes false, so one Enter leads to at most two requests: the first and, after
    /// that one error code, a second. Other errors are just logged.
    /// </summary>
    void RequestCampaignScriptData(bool mayAskAgain) => FloatingMdu.FloatingNet.GetFloatingCampaignScriptData(Run, FloatingId, answer =>
    {
        if (answer.IsGood)
        {
            Model.CampaignScriptData = answer.Value;
            var stage = Ctrls.FloatingAvatarComponentCtrl;
            stage.ChangeOwnOutfit();
            stage.ChangeOtherOutfit();
            stage.ShowSelfTag(Text(answer.Value.OwnInfo?.RoleInfo?.RoleNameAbbr));
            stage.ShowOtherTag(Text(answer.Value.OppositeInfo?.RoleInfo?.RoleNameAbbr), default);
            return;
        }
        YLog.Error("Failed to get floating campaign script data.");
        if (mayAskAgain && answer.Error.code == ServiceBusCaller.ErrorCode.FloatingRequestScriptDataFailed)
            Run.After(AskAgainAfter, () => RequestCampaignScriptData(false));
    });

    protected override void EndCurActivity()
    {
        // Lowering these makes IsReady false again; otherwise the base would enter the play at its
        // next update without a draw.
        IsOwnRoleSelected = IsOpponentRoleSelected = Model.IsRoleDrawAnimFinished = isPartDue = false;
        // Nobody draws the part that they had with somebody else.
        (Model.CampaignScriptData, Model.SelfRoleInfo) = (null, null);
        UIManager.Instance.CloseUI(UIType.FloatingCharacterSelectDialog);
        var stage = Ctrls.FloatingAvatarComponentCtrl;
        stage.RestoreOwnClothing();
        stage.RestoreOtherClothing();
        stage.HideSelfTag();
        stage.HideOtherTag();
    }
}
