using Boot.Module.Floating.MVC.Model;
using KivoroFramework;
using Newtonsoft.Json.Linq;

/// <summary>Something for two in boats: one proposes it, the other agrees, both draw, and it lasts until they part.</summary>
public abstract class FloatingActivityCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    const float TimeToAnswer = 10, UntilTheReply = 20, Told = 5;

    bool _isStarted;

    /// <summary>Since both have agreed: whether it was the other one's idea.</summary>
    bool? wasInvited;

    /// <summary>From one meeting's end to the next.</summary>
    protected Lifetime Run { get; private set; } = new();

    protected FloatingNpcCtrl Seagull => Ctrls.FloatingNpcCtrl;
    protected string FloatingId => Model.CurrentFloatingStateInfo?.FloatingId;
    protected bool IsPublic => Model.CurrentFloatingStateInfo?.Stage == FloatingMsg.FloatingStateInfo.Public;

    protected abstract string Campaign { get; }

    /// <summary>Where both draw.</summary>
    protected abstract UIType Selection { get; }

    /// <summary>What the seagull says when the other one asks, and when both agree.</summary>
    protected abstract (string Invite, string Start) Texts { get; }

    /// <summary>Both have drawn, and one's own wheel has come to rest.</summary>
    protected abstract bool IsReady { get; }

    /// <summary>Somebody is sure to have something: they have agreed, or drawn.</summary>
    protected abstract void Select(bool isOwn, JObject notice);
    protected abstract void Reply(bool agree);
    protected abstract void ShowSelection(bool isInvited);
    protected abstract void Enter();
    protected abstract void EndCurActivity();

    public override void Init()
    {
        Run = Life.Part();
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingSettlement, _ => End());
    }

    void End()
    {
        Run.End();
        Run = Life.Part();
        (_isStarted, wasInvited) = (false, null);
        EndCurActivity();
        UIManager.Instance.CloseUI(Selection);
        UIManager.Instance.CloseUI(UIType.FloatingCampaignScriptPanel);
    }

    /// <summary>The other one proposes it.</summary>
    protected void OnInvited(JObject notice)
    {
        FloatingBusinessTrackHelper.ShowInviteBubble(true, Campaign, FloatingId);
        if (!UIManager.Instance.GetUIIsOpenning(Selection))
            Seagull.Ask(Run, Texts.Invite, TimeToAnswer, () => Answer(true), () => Answer(false));
    }

    void Answer(bool agree)
    {
        Reply(agree);
        if (!agree)
        {
            FloatingBusinessTrackHelper.ClickTheCancelButton(true, Campaign, FloatingId);
            return;
        }
        Seagull.Ask(Run, Texts.Start, UntilTheReply);
        FloatingBusinessTrackHelper.ClickTheConfirmButton(true, Campaign, FloatingId);
    }

    /// <summary>Both hear of it, whoever was asked.</summary>
    protected void OnReplied(JObject notice)
    {
        bool isOwn = (string)notice["uid"] == DataManager.GetMyUid(), agrees = (bool?)notice["agree"] == true;
        if (agrees)
        {
            wasInvited = isOwn;
            Select(isOwn, notice);
        }
        if (isOwn && agrees)
            Open(true);
        else if (agrees)
            Seagull.Ask(Run, Texts.Start, Told, hidden: () => Open(false));
        else if (!isOwn)
            Seagull.Ask(Run, "world_floating_matching_activity_npc_bubble_refuse", Told);
    }

    protected void OnSelected(JObject notice) => Select((string)notice["uid"] == DataManager.GetMyUid(), notice);

    /// <summary>Once both have agreed nothing can be proposed any more: a tap on the seagull leads to the draw.</summary>
    /// <returns>False before that, and when it has begun.</returns>
    public bool GoOn()
    {
        if (_isStarted || wasInvited is not { } isInvited)
            return false;
        if (Seagull.IsSpeaking)
            Seagull.HideMessage();
        else if (!UIManager.Instance.GetUIIsOpenning(Selection))
            Open(isInvited);
        return true;
    }

    void Open(bool isInvited)
    {
        if (FloatingMdu.BusinessNodeManager.GetCurrentNode() is FloatingRoomNode)
            ShowSelection(isInvited);
    }

    /// <summary>In whatever order the notices and the wheel's end come.</summary>
    public override void OnUpdate()
    {
        if (_isStarted || !IsReady)
            return;
        _isStarted = true;
        UIManager.Instance.CloseUI(Selection);
        Enter();
    }

    protected void OpenSheet(VoiceCategory voice = null) => UIManager.Instance.ShowUI(UIType.FloatingCampaignScriptPanel, new FloatingCampaignScriptPanel.FloatingActivityPanelParam
    {
        ActivityType = Campaign, VoiceCategory = voice, IsPublic = IsPublic, FloatingMdu = FloatingMdu,
    });
}
