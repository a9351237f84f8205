/*
 * Turns pointer events in the scene into pokes and platform drags. A click or double click casts a
 * ray through the pointer, finds whose avatar it hit and acts on that player's view, while drags
 * go straight to the platform view, which keeps their state. Once the final rotation has started
 * both are ignored: clicks by the checks here, drags by the same check inside the platform view.
 */
using Debug = MyDebug<LudoPlatformMgrLogConfig>;

namespace KivoroGame;

// Who is touched, and the platform that is turned by hand.
public partial class LudoPlatformMgr
{
    /// <summary>
    /// The ray meets only the Player layer. An avatar gets that layer and its LudoPlatformPlayerId
    /// when it is shown, so one that is still waiting to appear gives null.
    /// </summary>
    LudoPlatformPlayerId Touched(PointerEvent e) =>
        !IsDestroyed && MainCamera is { } camera && Physics.Raycast(camera.ScreenRay(e.Position), out var hit, mask: 1 << Layers.Index("Player")) ? hit.Collider.SceneObject.GetInParents<LudoPlatformPlayerId>() : null;

    public static bool IsSelf(PlayerId playerId, string uid) => IsTestingInEditor ? playerId == PlayerId.Yellow : DataManager.IsMe(uid);

    public void OnClick(PointerEvent e)
    {
        if (_platformView.IsFinalRotateStarted || Touched(e) is not { } player)
            return;
        Debug.Log($"OnClick {player.PlayerId} {player.Uid}");
        if (IsSelf(player.PlayerId, player.Uid))
            GetPlayerViewByUid(player.Uid)?.OnPoke();
        // Sent for whichever avatar was hit, one's own included, and also when no view was found.
        Messenger.Broadcast(MsgType.LudoPlatformClickPlayer, player.Uid);
    }

    public void OnDoubleClick(PointerEvent e)
    {
        if (_platformView.IsFinalRotateStarted || Touched(e) is not { } player || GetPlayerViewByUid(player.Uid) is not { } view)
            return;
        if (LudoMdu.BusinessNodeManager?.GetCurrentNode() is LudoRoomPrepareNode)
            LudoMdu.CtrlGroup.LudoVibrationCtr.LudoRequestVibrateService(VibrateNativeService.VibrationLevel.Level4);
        if (!view.IsSelf)
        {
            view.OnPokeNotMe();
            return;
        }
        if (DataManager.GetMyAvatarInfo()?.accountState == AccountState.Muzzled)
        {
            UIManager.Instance.ShowMessageWithKey("global_toast_account_banned");
            return;
        }
        Debug.Log($"OnDoubleClick {player.PlayerId} {player.Uid}");
        // Reached only for one's own avatar. Unlike OnPoke, this plays the poke and goes back to
        // the pose before, with nothing broadcast.
        view.OnPokeNotMe();
        var room = LudoMdu.Model.LudoLiveRoomInfo;
        if (!IsTestingInEditor)
            LudoBusinessTrackHelper.ClickWidgetPreparePage("oneself", room.RoomId, room.HomeOwnerMember?.Uid, player.Uid);
    }

    public void OnLongTap(PointerEvent e) { }

    public void OnBeginDrag(PointerEvent e) => _platformView.OnBeginDrag();

    public void OnDrag(PointerEvent e) => _platformView.OnDrag(e);

    public void OnEndDrag(PointerEvent e) => _platformView.OnEndDrag();
}
