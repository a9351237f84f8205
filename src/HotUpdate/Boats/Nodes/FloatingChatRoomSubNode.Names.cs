// The plates over both.
public abstract partial class FloatingChatRoomSubNode
{
    const float HintSeconds = 10;

    static readonly Color hint = Color.Parse("#7AFFBA");

    Lifetime _greenTxtTip;
    (bool IsKnown, bool IsPublic) shownOther;

    FloatingAvatarComponentCtrl Plates => Ctrls.FloatingAvatarComponentCtrl;

    void ShowNames()
    {
        Front.Pair(Plates.ShowSelfAvatarName, Plates.DestroyAvatarName);
        ShowOtherName();
        Front.Hear(OnRefreshFloatingState, _ => ShowNewsOfOther());
    }

    /// <summary>What the other one is in a play, if there is one.</summary>
    void ShowPart() => Plates.SetIsShowCheckIdentity(false, false);

    /// <summary>They may have said who they are while nothing came through.</summary>
    void ShowNewsOfOther()
    {
        if (shownOther != (IsOtherKnown, CurrentFloatingStateInfo.OtherInfo.IsPublic))
            ShowOtherName();
    }

    /// <summary>As much as one may know by now.</summary>
    void ShowOtherName()
    {
        var other = CurrentFloatingStateInfo.OtherInfo;
        shownOther = (IsOtherKnown, other.IsPublic);
        _greenTxtTip?.End();
        if (IsOtherKnown)
            Plates.ShowOtherAvatarNameWithAnim(other.NickName, other.FiveFlag, _ => ParentNode.OpenProfilePage());
        else if (other.IsPublic)
            // Whoever taps is asked to show themselves first.
            Plates.ShowOtherAvatarNameWithAnim(Text("world_floating_matching_nickname_public"), false, static _ => Messenger.Broadcast(MsgType.FloatingShowPrivateUserInfoDialog));
        else
            Plates.ShowOtherAvatarName(Text("world_floating_matching_nickname_secrecy"), false, null);
        ShowPart();
        if (IsOtherKnown || !other.IsPublic)
            return;
        Plates.ShowOtherTag(Text("world_floating_matching_name_button_tips"), hint);
        Front.Instead(ref _greenTxtTip).After(HintSeconds, ShowPart);
    }
}
