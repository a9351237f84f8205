// The plates over both.
public abstract partial class FloatingChatRoomSubNode
{
    const float HintSeconds = 10;

    static readonly Color hint = Color.Parse("#7AFFBA");

    Lifetime _greenTxtTip;

    FloatingAvatarComponentCtrl Plates => Ctrls.FloatingAvatarComponentCtrl;

    void ShowNames()
    {
        Front.Pair(Plates.ShowSelfAvatarName, Plates.DestroyAvatarName);
        ShowOtherName();
        Plates.SetIsShowCheckIdentity(false, false);
    }

    /// <summary>As much as one may know by now.</summary>
    void ShowOtherName()
    {
        var other = CurrentFloatingStateInfo.OtherInfo;
        _greenTxtTip?.End();
        if (IsOtherKnown)
        {
            Plates.HideOtherTag();
            Plates.ShowOtherAvatarNameWithAnim(other.NickName, other.FiveFlag, _ => ParentNode.OpenProfilePage());
        }
        else if (other.IsPublic)
        {
            // Whoever taps is asked to show themselves first.
            Plates.ShowOtherAvatarNameWithAnim(Text("world_floating_matching_nickname_public"), false, static _ => Messenger.Broadcast(MsgType.FloatingShowPrivateUserInfoDialog));
            Plates.ShowOtherTag(Text("world_floating_matching_name_button_tips"), hint);
            Front.Instead(ref _greenTxtTip).After(HintSeconds, Plates.HideOtherTag);
        }
        else
        {
            Plates.ShowOtherAvatarName(Text("world_floating_matching_nickname_secrecy"), false, null);
        }
    }
}
