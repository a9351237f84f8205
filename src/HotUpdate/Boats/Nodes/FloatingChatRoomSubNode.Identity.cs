using Boot.Module.Floating.MVC.Model;
using KivoroFramework;
using static Boot.Module.Floating.MVC.Model.FloatingMsg;

// Who they are. Names and pictures are known all the time; what counts is what each wants to be known.
public abstract partial class FloatingChatRoomSubNode
{
    int _numberOfInvitations;
    float _lastInvitePublicIdentityTime = float.NegativeInfinity;
    bool isRevealing;

    /// <summary>The other one's name may be shown.</summary>
    public readonly Signal OnPublicIdentity = new();

    /// <summary>The other one would like to know who it is.</summary>
    public readonly Signal OnInvitePublicIdentity = new();
    public readonly Signal<MeetingChange> OnStageChange = new();

    public bool IsOtherKnown => CurrentFloatingStateInfo is { } meeting && meeting.OtherInfo.IsPublic && (!meeting.MySelfInfo.DiscloseSelf || meeting.MySelfInfo.IsPublic);

    void OnFloatingPublicIdentity()
    {
        var meeting = CurrentFloatingStateInfo;
        meeting.OtherInfo.DisclosureStatus = 1;
        ShowOtherName();
        if (IsOtherKnown)
        {
            OnPublicIdentity.Invoke();
            return;
        }
        Messenger.Broadcast(MsgType.FloatingShowTheSweepEffect);
    }

    void OnFloatingStageChange(MeetingChange change)
    {
        var meeting = CurrentFloatingStateInfo;
        meeting.Stage = change.Kind;
        if (change.Kind == FloatingStateInfo.Public)
        {
            bool wasKnown = IsOtherKnown;
            meeting.MySelfInfo.DisclosureStatus = meeting.OtherInfo.DisclosureStatus = 1;
            if (!wasKnown)
                ShowOtherName();
        }
        OnStageChange.Invoke(change);
    }

    /// <summary>Only one's own name; the other one decides for themselves.</summary>
    /// <param name="then">Told whether it is out.</param>
    public void OnClickBtnOpenIdentity(System.Action<bool> then)
    {
        var meeting = CurrentFloatingStateInfo;
        if (isRevealing || meeting == null)
        {
            then?.Invoke(false);
            return;
        }
        Count("open_id");
        isRevealing = true;
        Net.DiscloseSelfInfo(Life, meeting.FloatingId, answer =>
        {
            isRevealing = false;
            // What is known of the meeting may have been renewed meanwhile.
            if (answer.IsGood && CurrentFloatingStateInfo is { } now && now.FloatingId == meeting.FloatingId)
            {
                now.MySelfInfo.DisclosureStatus = 1;
                // A late answer takes back nothing that is known by now.
                now.OtherInfo.DisclosureStatus |= answer.Value.DisclosureStatus;
                OnDiscloseSelfIdentity();
            }
            then?.Invoke(answer.IsGood);
        });
    }

    /// <summary>Whoever has shown themselves learns who the other one is, if that one has done so, too.</summary>
    public void OnDiscloseSelfIdentity()
    {
        if (CurrentFloatingStateInfo is not { MySelfInfo: { DiscloseSelf: true, IsPublic: true }, OtherInfo.IsPublic: true })
            return;
        ShowOtherName();
        OnPublicIdentity.Invoke();
    }

    public void OnClickBtnInviteIdentity()
    {
        var meeting = CurrentFloatingStateInfo;
        Count("invate_open");
        if (meeting.InviteDiscloseResponse.RemainingTimes < 1)
        {
            Confirm();
            return;
        }
        Net.InviteDiscloseInfo(Life, meeting.FloatingId, answer =>
        {
            FloatingNet.ShowWhy(answer);
            if (!answer.IsGood)
                return;
            meeting.InviteDiscloseResponse = answer.Value;
            Confirm();
        });

        static void Confirm() => UIManager.Instance.ShowMessageWithKey("world_floating_matching_toast_invite");
    }

    void OnFloatingInvitePublicIdentity()
    {
        float now = (float)Time.UnscaledNow;
        if (_numberOfInvitations > FloatingConst.MaxNumInvitations || now - _lastInvitePublicIdentityTime < FloatingConst.InvitedStatusInterval || CurrentFloatingStateInfo.MySelfInfo.IsPublic)
            return;
        UIManager.Instance.CancelAllDialog();
        _numberOfInvitations++;
        _lastInvitePublicIdentityTime = now;
        OnInvitePublicIdentity.Invoke();
    }
}
