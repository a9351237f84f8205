/*
 * Keeps a marker over the chosen thing, person or creature and offers actions for furniture.
 * SetData takes the id, works out its kind and sets up the buttons, with the body hidden until the
 * opening animation ends. From then on LateUpdate moves the marker with the camera, while a timer
 * renews the word on the button. Messages colour the marker or close the panel when the chosen
 * furniture is deleted. The parts of the class share _selectEntityId, and game data is looked up
 * through it afresh each time.
 */
using System.Linq;
using System.Numerics;
using AssetCfg;
using static BaseRoomStateMachine;

namespace KivoroFramework;

/// <summary>The marker over what is chosen in the room, and what one can do with it.</summary>
public partial class RoomFurniturePanel : UIPanelViewRef<APP.RoomFurniturePanelRef>
{
    const float LookAgain = 0.5f, Marker = 30;

    [Runtime] string _selectEntityId;
    [Runtime] ArrowType _arrowType = ArrowType.NONE;
    /// <summary>
    /// _canSetPosition holds the marker still until the opening animation is over and again after
    /// closing. _curValid chooses between the normal and the red arrow.
    /// </summary>
    [Runtime] bool _canSetPosition, _curValid = true, isInteractiveFurniture;

    /// <summary>
    /// RoomTool takes and returns these as numbers, so the order of the members matters: a new one
    /// in between would shift those after it.
    /// </summary>
    public enum ArrowType { Furniture, Player, Space, Plimmo, Flower, NONE }

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    public bool IsMeRoom => Room.IsMeRoom;
    public bool IsPlayer => _arrowType == ArrowType.Player;
    public string GetEntityId() => _selectEntityId;
    /// <summary>
    /// An empty id never matches, not even when nothing is selected.
    /// </summary>
    public bool IsCurSelectObjectId(string objectId) => !string.IsNullOrEmpty(objectId) && objectId == _selectEntityId;

    /// <summary>
    /// Looked up at each use instead of being kept, so it turns null once the furniture or the
    /// world is gone.
    /// </summary>
    CFurnitureData Thing => World?.GetCFurnitureData(_selectEntityId, Room.SpaceId);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.Interact.OnClick.Add(OnClickInteractBtn);
        viewRef.Preview.OnClick.Add(OnClickPreviewBtn);
        viewRef.CloseBtn.OnClick.Add(OnClickCloseBtn);
        Life.Every(LookAgain, ShowWord);
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear<bool>(MsgType.SetSelectArrowColor, SetColor);
        Life.Hear<string, string>(MsgType.DeleteFurnitureEntity, OnViewDestroy);
    }

    /// <param name="args">The id of what is chosen, of whatever kind.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The id may come as any type and is turned into text; a missing or null one becomes an
        // empty string.
        _selectEntityId = args is [{ } id, ..] ? id.ToString() : "";
        _arrowType = (ArrowType)RoomTool.GetArrowTypeByEntityId(_selectEntityId);
        viewRef.Body.SceneObject.SetActive(false);
        _curValid = true;
        ShowArrow();
        // While the room is being edited, furniture gets the marker only. A missing state machine
        // doesn't count as editing, so the actions are then offered.
        bool hasActions = _arrowType == ArrowType.Furniture
            && World?.GetCRoomStateMachine(Room.SpaceId)?.CurState != StateType.WaitInputEditState;
        viewRef.EditRoot.SetActive(hasActions);
        viewRef.CloseBtn.SceneObject.SetActive(hasActions);
        viewRef.Preview.SceneObject.SetActive(false);
        viewRef.Line.SetActive(false);
        if (hasActions)
        {
            // The order counts: the preview check reads isInteractiveFurniture, which the interact
            // check sets.
            CheckIsShowInteractBtn();
            CheckIsShowPreviewBtn();
        }
        OnOpenLister = OnAnimEnd;
    }

    void OnAnimEnd()
    {
        _canSetPosition = true;
        // Placed before it is shown, or the body would appear for a moment where it was last.
        SetPosition();
        viewRef.Body.SceneObject.SetActive(true);
    }

    void CheckIsShowInteractBtn()
    {
        if (Thing is not { } thing)
        {
            YLog.Error("no furniture " + _selectEntityId);
            return;
        }
        // The cast to a nullable type lets missing data pass as null, which matches neither kind
        // and hides the button.
        var kind = (AnimType?)RoomAnimHelper.GetAssetConf(thing.RoomObjInfo?.asset_id)?.AnimType;
        isInteractiveFurniture = kind is AnimType.SitItem or AnimType.HeldItem;
        viewRef.Interact.SceneObject.SetActive(isInteractiveFurniture);
        ShowWord();
    }

    /// <summary>What holds photos or words can be looked at from near.</summary>
    void CheckIsShowPreviewBtn()
    {
        // The message board is recognised by its furniture type, the others by their function.
        bool hasContent = Thing?.FurnitureConf is { } conf && ((FunctionType)conf.functionType
            is FunctionType.PhotoFrame or FunctionType.Poster or FunctionType.TextBoard or FunctionType.PhotoBoard or FunctionType.PhotoWall
            || conf.furnitureType == nameof(FURNITURETYPE.messageboard));
        viewRef.Preview.SceneObject.SetActive(hasContent);
        // The line parts the two buttons, so it is shown only when both are.
        viewRef.Line.SetActive(hasContent && isInteractiveFurniture);
    }

    /// <summary>Others sit down and get up meanwhile.</summary>
    void ShowWord()
    {
        if (isInteractiveFurniture && Thing is { } thing && RoomAnimHelper.GetAssetConf(thing.RoomObjInfo?.asset_id) is { } art
            && viewRef.Interact.SceneObject.GetInChildren<Label>(includeInactive: true) is { } word)
            word.Text = Text(WordFor(thing, art));
    }

    static string WordFor(CFurnitureData thing, AssetConfArtItem art)
    {
        // Something held has one state for everybody: as soon as interacted_by has an entry, it
        // reads as taken.
        if (art.AnimType == (int)AnimType.HeldItem)
            return thing.FurnitureInfo?.interacted_by is { Count: > 0 } ? "room_thing_taken" : "room_thing_take";
        // One's own seat is checked before the free ones. On a bench for two where one sits alone,
        // the other order would offer a seat instead of saying that it is one's own.
        if (World.GetCRoomAvatarData(DataManager.GetMyUid(), thing.SpaceId)?.GetFirstInteractFurnitureId() == thing.BussinessId)
            return "room_thing_mine";
        return RoomAnimHelper.HasEmptySeat(thing.UID, art, thing.SpaceId) ? "room_thing_sit" : "room_thing_taken";
    }

    /// <summary>
    /// Runs after the Update calls of the frame, so the marker follows camera moves made there
    /// without lagging a frame behind.
    /// </summary>
    void LateUpdate() => SetPosition();

    void SetPosition()
    {
        // The second check is for a destroyed camera, which is still a reference but compares
        // equal to null.
        if (!_canSetPosition || Camera.Main is not { } camera || camera == null)
            return;
        var top = RoomTool.GetTarTopPosition((int)_arrowType, _selectEntityId, Room.SpaceId);
        var place = camera.WorldToScreen(top);
        // What somebody says points at them, too.
        bool isSeen = RoomOperateStatePanel.IsPositionInCameraView(camera, top)
            && !(IsPlayer && KivFieldChatBubble.Places().Any(said => place.X > said.Low.X && place.X < said.High.X && place.Y > said.Low.Y - Marker && place.Y < said.High.Y));
        // Hidden when out of view or, for a player, when a speech bubble is at the spot; the
        // bubble's area reaches 30 further down. For a bubble from (100, 400) to (300, 460), a
        // marker at (200, 380) is hidden, as 380 > 370, and one at (200, 360) is shown.
        viewRef.Pos.SceneObject.SetActive(isSeen);
        if (isSeen && viewRef.Body.ScreenToLocal(new(place.X, place.Y), out var local))
            viewRef.Pos.LocalPosition = new(local, 0);
    }

    void SetColor(bool isValid)
    {
        // Repeated messages with the same value change nothing.
        if (isValid == _curValid)
            return;
        _curValid = isValid;
        ShowArrow();
    }

    void ShowArrow()
    {
        viewRef.ArrowImage.SceneObject.SetActive(_curValid);
        viewRef.RedArrowImage.SceneObject.SetActive(!_curValid);
    }

    void OnViewDestroy(string uid, string spaceId)
    {
        // The message brings a uid while the selection holds an object id, so it is converted
        // before comparing. Other furniture being deleted leaves the panel open.
        if (!IsCurSelectObjectId(RoomEntityFactory.GetObjectIdByUID(uid)))
            return;
        // The camera can't stay with what is gone, and this panel is the way back.
        if (RoomTool.IsNear())
            RoomTool.LeaveNear();
        Close();
    }

    void OnClickCloseBtn() => RoomTool.LeaveNear();

    /// <summary>
    /// Announces the escape first and then leaves the near view if there is one. It doesn't close
    /// the panel itself.
    /// </summary>
    public override bool OnEscape()
    {
        Messenger.Broadcast(MsgType.EscapeRoomFurniturePanel);
        if (RoomTool.IsNear())
            RoomTool.LeaveNear();
        return true;
    }

    public override void OnShowInScreen() => SceneObject.SetActive(true);
    /// <summary>
    /// LateUpdate doesn't run on an inactive object, so the marker isn't placed while the panel is
    /// hidden.
    /// </summary>
    public override void OnHideInScreen() => SceneObject.SetActive(false);

    public override void OnClose()
    {
        // Reset first, so that a LateUpdate after closing no longer moves the marker.
        _canSetPosition = false;
        base.OnClose();
    }
}
