using System.Collections.Generic;
using static BaseRoomStateMachine;

/// <summary>A mode in which fingers reach what is in the room.</summary>
public abstract class TouchingState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    /// <summary>On one wall.</summary>
    const int MostPhotos = 100;

    protected readonly RoomWaitInput _roomWaitInput = new();

    protected static string Me => DataManager.GetMyUid();
    protected bool IsMeRoom => Store.IsMeRoom;
    protected RoomBrushController Brushes => World.GetCRoom(SpaceId).RoomBrushController;

    protected static void GoNear(string userId) => Messenger.Broadcast(
        MsgType.ChangeRoomNearCameraState, true,
        World.GetCRoomAvatarView(userId, DataManager.Instance.RoomDataModule.SpaceId)?.Go.Alive()?.Transform);

    /// <summary>A lamp, a lid.</summary>
    protected static void Switch(Furniture thing)
    {
        if (World.GetCFurnitureAnim(thing.furnitureInsId, thing.SpaceId) is not { } anim)
            return;
        // The touch alone wakes what has dozed off.
        if (anim.Go.Alive()?.GetInChildren<TankRest>() is { IsDozing: true })
            return;
        PropSwitchHelper.SwitchProp(anim.Anim, anim.SkillGraphGroup, anim.Go, anim.AssetConf, false);
        World.GetFurnitureComponent<CLampState>(thing.furnitureInsId, thing.SpaceId, nameof(CLampState))?.OnSwitched();
    }

    /// <summary>What one can sit on or take: false for all else.</summary>
    protected static bool OpenProp(Furniture thing) =>
        World.GetCFurnitureData(thing.furnitureInsId, thing.SpaceId) is { FurnitureConf: { } conf } data
        && RoomTool.OpenInteractPropPage(data.RoomObjInfo?.asset_id, thing.furnitureInsId, conf.functionType, conf.furnitureType);

    /// <summary>What people have put into it.</summary>
    public static void OpenContent(Furniture thing)
    {
        if (World.GetCFurnitureData(thing.furnitureInsId, thing.SpaceId) is not { FurnitureConf: { } conf })
            return;
        if (conf.furnitureType == nameof(FURNITURETYPE.messageboard))
        {
            Panels.ShowUI(UIType.RoomNoteFoldPanel, World.GetCFurnitureData(thing.furnitureInsId, thing.SpaceId).RoomObjInfo.owner_userid);
            return;
        }
        if (conf.functionType == (int)FunctionType.PhotoWall)
        {
            OpenPhotoWall(thing);
            return;
        }
        if (conf.functionType == (int)FunctionType.video)
        {
            if (World.GetCVideoView(thing.furnitureInsId, thing.SpaceId) is { } video && video.IsComplete()
                && (video.videoUrl != "" || DataManager.Instance.RoomDataModule.IsMeRoom))
                Panels.ShowUI(UIType.RoomVideoPanel, video);
            return;
        }
        if (conf.functionType == (int)FunctionType.MusicContainer)
        {
            Panels.ShowUI(UIType.ContainerMusicPreviewPanel, World.GetCFurnitureData(thing.furnitureInsId, thing.SpaceId));
            return;
        }
        if (conf.functionType == (int)FunctionType.TextBoard)
        {
            OpenWords(World.GetCTextBoardView(thing.furnitureInsId, thing.SpaceId));
            return;
        }
        CPictureView picture = (FunctionType)conf.functionType switch
        {
            FunctionType.PhotoFrame or FunctionType.Poster => World.GetCPhotoFrameView(thing.furnitureInsId, thing.SpaceId),
            FunctionType.PhotoBoard => World.GetCPhotoBoardView(thing.furnitureInsId, thing.SpaceId),
            _ => null,
        };
        if (picture?.IsComplete() == true)
            RoomMgr.Instance.OnAccountStateTipsAction(Me, () => ContainerMod.EnterPreview(new RoomPreviewStrategy().BuilderPhotoStrategy(picture), false));
    }

    /// <summary>An empty board is for its owner to write on.</summary>
    static void OpenWords(CTextBoardView board)
    {
        if (board?.IsComplete() != true)
            return;
        if (board.ContentMsg != null)
            Panels.ShowUI(UIType.RoomTextBoardPanel, board);
        else if (RoomTextBoardPanel.IsMine(board))
            RoomMgr.Instance.OnAccountStateTipsAction(Me, () => Panels.ShowUI(UIType.RoomPostTextBoardPanel, board));
    }

    /// <summary>Its owner looks after it, and begins with photos of this device. Others look at what there is.</summary>
    static void OpenPhotoWall(Furniture wall)
    {
        bool isMine = DataManager.IsMe(World.GetCFurnitureData(wall.furnitureInsId, wall.SpaceId)?.RoomObjInfo?.owner_userid);
        if (World.GetCPhotoWallData(wall.furnitureInsId, wall.SpaceId)?.photoWallInfo is not { } known)
            // Whether there are any isn't known yet: it is still being asked.
            Panels.ShowMessageWithKey("global_networkerrorpage_network_popup_error");
        else if (known.image_list is { Count: > 0 })
            Net.OpenNativePhotoWallEditPanel(wall.SpaceId, wall.furnitureInsId);
        else if (isMine)
            Net.OpenNativePhotoUploadPanel(wall.SpaceId, wall.furnitureInsId, 0, MostPhotos);
    }

    protected void SelectFlower(Flower flower)
    {
        Messenger.Broadcast(MsgType.SelectedFlowerChanged, flower.flowerInsId, World.GetCGardenSlot(SpaceId)?.GetSortedFlowers() ?? []);
        Messenger.Broadcast(new List<bool>(), MsgType.SetCurSelectedFlowerId, flower.flowerInsId);
    }

    /// <summary>It does nothing else while it launches fireworks.</summary>
    protected bool LaunchesFireworks(string userId) =>
        World.GetCRoomAvatarData(userId, SpaceId)?.GetFirstInteractFurnitureId() is { Length: > 0 } used
        && World.GetCFurnitureData(used, SpaceId)?.FurnitureConf?.furnitureType == nameof(FURNITURETYPE.fireworks);

    /// <summary>What the user's avatar brought and sits in: both are moved together.</summary>
    protected Furniture BroughtSeat()
    {
        var data = World.GetCRoomAvatarData(Me, SpaceId);
        string used = data?.GetFirstInteractFurnitureId();
        return !string.IsNullOrEmpty(used) && data.Info.OwnFurnitureID?.Contains(used) == true
            && World.GetCFurnitureView(used, SpaceId) is { } view && view.FurnitureSourceFromBag() && view.Go is { } shown
            ? shown.GetInChildren<Furniture>() : null;
    }

    protected void OnMoveSelfAvatarWithProps(Furniture props)
    {
        Brushes.PressedPropsFurniture = props;
        Wish = StateType.DragEditState;
    }

    protected virtual void OnMoveSelfAvatar(RoomPlayer avatar)
    {
        Panels.ShowUI(UIType.RoomFurniturePanel, avatar.Uid);
        Brushes.PressedRoomPlayer = avatar;
        Wish = StateType.DragEditState;
    }

    /// <summary>A press on an avatar: only one's own can be moved.</summary>
    protected void Press(RoomPlayer avatar)
    {
        if (avatar.Uid != Me || World.GetCRoomAvatarData(Me, SpaceId) == null)
            return;
        if (BroughtSeat() is { } seat)
            OnMoveSelfAvatarWithProps(seat);
        else
            OnMoveSelfAvatar(avatar);
    }

    /// <summary>Whether it can be taken into the hand, and nobody has it.</summary>
    protected static bool CanTake(Furniture thing) => World.GetCFurnitureData(thing.furnitureInsId, thing.SpaceId) is { } data
        && data.AssetConfArtItem?.AnimType == (int)AnimType.HeldItem && data.FurnitureInfo is not (null or FurnitureInfoOutRoom)
        && data.FurnitureInfo.interacted_by is not { Count: > 0 };

    protected void Take(Furniture thing)
    {
        Brushes.PressedFurniture = thing;
        Wish = StateType.DragEditState;
    }

    /// <summary>A press on a thing: what can be held is taken, and what one brought goes along with its owner.</summary>
    protected void Press(Furniture thing)
    {
        if (CanTake(thing))
            Take(thing);
        else if (BroughtSeat() is { } seat && seat.furnitureInsId == thing.furnitureInsId)
            OnMoveSelfAvatarWithProps(seat);
    }

    /// <summary>Opens what one can do with an avatar, or closes it again; comes near in any case. False when it has its hands full.</summary>
    protected bool Tap(RoomPlayer avatar)
    {
        Store.CurSelectUserId = avatar.Uid;
        var panel = Panels.GetUI(UIType.RoomPlayerPanel);
        bool isOpen = panel != null && Panels.GetUIIsOpenning(UIType.RoomPlayerPanel);
        if (!isOpen && avatar.Uid == Me && LaunchesFireworks(Me))
            return false;
        if (isOpen && panel.IsActive())
        {
            Panels.CloseUI(UIType.RoomPlayerPanel);
            Panels.CloseUI(UIType.RoomFurniturePanel);
        }
        else
        {
            Panels.ShowUI(UIType.RoomPlayerPanel, avatar.Uid, RoomPlayerPanel_SubType.Self);
            Panels.ShowUI(UIType.RoomFurniturePanel, avatar.Uid);
        }
        GoNear(avatar.Uid);
        return true;
    }
}
