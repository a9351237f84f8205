/*
 * Keeps the visible parts of one seat in step with the user data behind it. The data is changed
 * elsewhere; BindPlayer, UnbindPlayer and RefreshSeatPlayer read it again and redraw name plate,
 * free sign, avatar and frame. The avatar loads in its own time and reports to
 * OnAvatarDressupCompleted, which shows it and starts its idle. ChangeBindPlayer passes avatar
 * controllers between seats, so nobody has to dress again after a move. Avatar frames come from
 * the seat controller's spares or are loaded, and go back there when another is wanted.
 */
using Kivoro.Kivchat.Protobuf.GameResourcesConfig;

namespace VoiceRooms;

/// <summary>One seat with its circle, its name plate and the sign that it is free.</summary>
public class MicrophoneSeatObject
{
    readonly GeneralRoomAvatarHeadCircle headMaskComponent;
    readonly GeneralRoomSeatNameUI nameComponent;
    readonly GeneralRoomSeatEmptyUI emptyComponent;
    readonly SceneObject avatarRoot;

    WebImagePool.ImageRCResource seatBgRc;
    /// <summary>
    /// The first is the id of the frame last chosen for this seat, the second the id of the load
    /// under way. While a frame loads, avatarFrameObj is null although avatarFrameAssetId is set.
    /// </summary>
    string avatarFrameAssetId = "", loadingFrame;
    SceneObject avatarFrameObj;

    public GeneralRoomMdu RoomMdu { get; }
    public uint SeatNum => SeatData.Seat;
    public int SeatOrder { get; }
    public TemplatePlayerSeatItem SeatData { get; }
    public SeatUserData SeatUserData { get; }

    /// <summary>Goes along with whoever sits here: not always the one that the seat began with.</summary>
    public GeneralRoomAvatarCtrl AvatarCtrl { get; set; }

    /// <summary>Whoever sits here has dressed once.</summary>
    public bool AvatarPrepared { get; set; }

    public SceneObject SeatRoot => headMaskComponent.Alive()?.SceneObject;

    bool IsFree => SeatUserData.UserInfo == null;

    /// <summary>
    /// A short mark of what the person has chosen, compared with AvatarCtrl.Shown to notice a
    /// change. Status 7 without a placard gives "7 ", and no choice at all gives a single space,
    /// not null.
    /// </summary>
    string Shows => $"{SeatUserData.PlayerInfo.StatusProp?.StatusPropId} {SeatUserData.PlayerInfo.PlacardProp?.PlacardImgUrl}";

    public MicrophoneSeatObject(
        GeneralRoomMdu mdu, int seatOrder, TemplatePlayerSeatItem seatData, SeatUserData userData, GeneralRoomAvatarHeadCircle circle, GeneralRoomSeatNameUI name, GeneralRoomSeatEmptyUI empty)
    {
        (RoomMdu, SeatOrder, SeatData, SeatUserData) = (mdu, seatOrder, seatData, userData);
        (headMaskComponent, nameComponent, emptyComponent, avatarRoot) = (circle, name, empty, circle.Alive()?.AvatarRoot);
        AvatarCtrl = new(mdu);
        RefreshMicrophoneSeatBg();
        // Comes last, because the name plate reads the user data and the module back from this
        // object.
        RefreshSeatStatus();
    }

    public void RefreshMicrophoneSeatBg()
    {
        if (RoomMdu.Model.UsedScene is not { } scene)
            return;
        // The picture can arrive after the circle is gone, so the callback checks for it. The
        // resource is held until Dispose.
        seatBgRc = WebImagePool.SetImage(scene.TemplateSlotUrl, "", (url, _, picture) =>
        {
            if (headMaskComponent != null && url == scene.TemplateSlotUrl && picture.Result is { } texture)
                headMaskComponent.SetHeadBg(texture);
        });
    }

    public void RefreshSeatStatus()
    {
        if (nameComponent != null)
        {
            // Data before visibility, so the plate does not appear with the name of the person
            // before.
            if (IsFree)
                nameComponent.ClearData();
            else
                nameComponent.SetData(this);
            nameComponent.SetVisible(!IsFree);
        }
        if (headMaskComponent != null)
            headMaskComponent.SceneObject.Name = IsFree ? "FreeSeat" : "Seat of " + SeatUserData.UserInfo.NickName;
        emptyComponent.Alive()?.SceneObject.SetActive(IsFree);
        avatarRoot.Alive()?.SetActive(!IsFree);
    }

    /// <summary>
    /// The user data must already hold the new person, since all three steps read it.
    /// </summary>
    public void BindPlayer()
    {
        RefreshSeatStatus();
        EquipUserVirtualAvatar();
        RefreshAvatarFrame();
    }

    public void UnbindPlayer()
    {
        RefreshSeatStatus();
        // The controller stays with the seat and goes back to its default, ready for the next
        // person.
        AvatarCtrl?.Refresh2Default();
        RefreshAvatarFrame();
    }

    /// <summary>Somebody from another seat, dressed as they are.</summary>
    public void ChangeBindPlayer(GeneralRoomAvatarCtrl avatar)
    {
        // May be null when the seat at the other end does not exist, so the methods here check
        // AvatarCtrl before they use it.
        AvatarCtrl = avatar;
        if (avatar != null)
        {
            // The controller still reports to the seat it came from. Without this, a dressing that
            // ends after the move would be announced there.
            avatar.ActionLoaded = OnAvatarDressupCompleted;
            avatar.RefreshRoot(SeatOrder, avatarRoot);
        }
        RefreshSeatStatus();
        RefreshAvatarFrame();
    }

    public void RefreshSeatPlayer()
    {
        // Three cases: a free seat is cleared, a seat whose avatar is missing or belongs to
        // another uid is bound in full, and for the same person only the signs are redrawn,
        // without dressing again.
        if (IsFree)
            UnbindPlayer();
        else if (AvatarCtrl?.Avatar == null || AvatarCtrl.Uid != SeatUserData.UserInfo.Uid)
            BindPlayer();
        else
        {
            // The room may be theirs now, and its frame with it.
            RefreshSeatStatus();
            RefreshAvatarFrame();
            // Shown is null until an idle has been played. Comparing the marks keeps a running
            // animation from starting over at each refresh.
            if (AvatarCtrl.Shown is { } shown && shown != Shows)
                PlayIdle();
        }
    }

    public void EquipUserVirtualAvatar()
    {
        if (IsFree || AvatarCtrl == null)
            return;
        var user = SeatUserData.UserInfo;
        AvatarCtrl.SetSeat(SeatOrder);
        // An avatar that exists is dressed anew, which also serves a controller left over from the
        // person before. Otherwise one is created under this seat's root.
        if (AvatarCtrl.Avatar != null)
            AvatarCtrl.RefreshDressUp(user.Uid, user.DressDataGzip);
        else
            AvatarCtrl.Create(Game.GeneralVoiceRoomWorld, user.Uid, user.DressDataGzip, avatarRoot, OnAvatarDressupCompleted, 0);
    }

    public void UnequipUserVirtualAvatar() => AvatarCtrl?.Refresh2Default();

    public void OnAvatarDressupCompleted()
    {
        // The seat may have been taken down while the avatar was loading.
        if (avatarRoot == null)
            return;
        // Set even if the seat is free by now, and it ends the wait in PresetSeatAvatar.
        AvatarPrepared = true;
        // Somebody may have left while their clothes were loading; then the root stays hidden and
        // nothing is played.
        avatarRoot.SetActive(!IsFree);
        if (IsFree)
            return;
        AvatarCtrl.Appear(null);
        PlayIdle();
    }

    /// <summary>What they chose to do, or just sitting there.</summary>
    public void PlayIdle()
    {
        if (AvatarCtrl?.Avatar is not { } avatar)
            return;
        // Noted before playing, so the next RefreshSeatPlayer knows what is on and leaves it
        // alone.
        AvatarCtrl.Shown = Shows;
        var player = SeatUserData.PlayerInfo;
        // The first that applies wins: status, placard, T0 suit, plain idle. With both a status
        // and a placard chosen, the status is played. An empty id counts as no choice.
        if (player.StatusProp is { StatusPropId.Length: > 0 } status)
            AvatarCtrl.PlayProp(status.StatusPropId, "0", null, true, false, true);
        else if (player.PlacardProp is { PlacardAssetId.Length: > 0 } placard)
            AvatarCtrl.PlayProp(placard.PlacardAssetId, "0", placard.PlacardImgUrl, true, false, true);
        else if (avatar.GetIsWearT0Suit())
            AvatarCtrl.PlayT0SuitIdle();
        else
            AvatarCtrl.PlayIdle(false);
    }

    public void SetNameSelectStatus(bool isSelected) => nameComponent.Alive()?.SetSelected(isSelected);

    /// <summary>One frame at a time, however often somebody asks for it meanwhile.</summary>
    public void RefreshAvatarFrame()
    {
        var seats = RoomMdu.CtrlGroup.SeatCtrl;
        string wanted = SeatUserData.UserInfo?.AvatarFrame?.Id ?? "";
        if (avatarFrameObj != null && avatarFrameAssetId != "")
        {
            // The right frame is on already. Any other goes back to the spares under its own id
            // before the new one is sought.
            if (avatarFrameAssetId == wanted)
                return;
            seats.RecycleAFObject(avatarFrameAssetId, avatarFrameObj);
            (avatarFrameObj, avatarFrameAssetId) = (null, "");
        }
        if (wanted == "" || headMaskComponent == null)
            return;
        // Set before the load starts, because OnAvatarFrameLoaded drops a frame whose id differs
        // from it.
        avatarFrameAssetId = wanted;
        if (seats.TryGetAFObject(wanted, out avatarFrameObj))
            Attach(avatarFrameObj);
        else if (loadingFrame != wanted)
        {
            // Must be set before the call, since the callback may run at once for an id without a
            // path. Set afterwards, it would stay and block later tries for that frame.
            loadingFrame = wanted;
            RoomMdu.CtrlGroup.ResourceCtrl.LoadAvatarFrameAsync(wanted, template =>
            {
                // Clears only its own mark. If B was asked for while A loads, the return of A
                // leaves the mark of B in place.
                if (loadingFrame == wanted)
                    loadingFrame = null;
                OnAvatarFrameLoaded(template, wanted);
            });
        }
    }

    void OnAvatarFrameLoaded(SceneObject template, string id)
    {
        // A late frame is dropped if the circle is gone, a frame is already on, or the wish has
        // changed. If A was asked for and then B, A arrives with an id that no longer matches. The
        // last test covers somebody who left or took their frame off, where avatarFrameAssetId
        // still names the old one.
        if (template == null || headMaskComponent == null || avatarFrameObj != null || id != avatarFrameAssetId || SeatUserData.UserInfo?.AvatarFrame?.Id != id)
            return;
        avatarFrameObj = EngineObject.Instantiate(template, headMaskComponent.AvatarFrameRoot);
        Attach(avatarFrameObj);
    }

    void Attach(SceneObject frame)
    {
        frame.Transform.SetParent(headMaskComponent.AvatarFrameRoot, false);
        frame.SetActive(true);
        // Spare frames may come from a seat with another order, so the sorting is set at each
        // attaching.
        foreach (var renderer in frame.GetAllInChildren<Renderer>(true))
            renderer.SortingOrder = SeatOrder;
    }

    /// <summary>
    /// Needs the circle, while the name plate and the free sign may be missing. Runs again for all
    /// seats when the window changes.
    /// </summary>
    public void Place(GeneralRoomMap map, int seats, GeneralRoomGame game)
    {
        const float apart = 15;
        float scale = map.CalculateSeatWorldScale(SeatData, headMaskComponent.GetInitSeatScale());
        var at = map.CalculateSeatWorldPos(SeatData);
        // The depth falls by 15 with the order: of 8 seats, order 0 lies at 120 and order 7 at 15.
        // A scale of 0 is replaced by 1, so the seat does not vanish.
        headMaskComponent.SetTransform(new(at.X, at.Y, (seats - SeatOrder) * apart), new(scale == 0 ? 1 : scale));
        if (nameComponent != null)
            nameComponent.Transform.LocalPosition = new(map.CalculateNameLocalPos(SeatData, game.nameUIRoot), 0);
        if (emptyComponent == null)
            return;
        const float room = 2.375f;
        var free = map.CalculateEmptyLocalPos(SeatData, game.emptyUIRoot);
        // The sign is measured with room around it: a longest side of 80 goes into the calculation
        // as 190.
        emptyComponent.SetTransform(free.X, free.Y, map.CalculateEmptyScale(SeatData, emptyComponent.GetMaxSize() * room));
    }

    /// <summary>
    /// Disposes the controller that the seat holds now, which after a swap is not the one it made.
    /// Clearing the frame id makes a frame that still arrives fail the test in OnAvatarFrameLoaded.
    /// </summary>
    public void Dispose()
    {
        AvatarCtrl?.OnDispose();
        seatBgRc?.Dispose();
        (seatBgRc, avatarFrameObj, avatarFrameAssetId, loadingFrame) = (null, null, "", null);
    }
}
