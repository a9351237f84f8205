/*
 * Shows one flower close up: Enter takes its id and the list of flowers, opens the focus panel and
 * broadcasts the id, and Update moves on to whichever flower is tapped. _selectObjectId is the
 * flower now shown, which Exit and CheckStillThere rely on. A tap on nothing, the back gesture,
 * the exit message or the flower's disappearance lead to GoBack, which sets the wish from WayBack.
 */
using System.Collections.Generic;
using System.Linq;
using static BaseRoomStateMachine;

/// <summary>Close to a flower. Taps lead from one to the next, and back to where one came from.</summary>
public class RoomFlowerDetailState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    const float PressSeconds = .3f;

    readonly RoomWaitInput _roomWaitInput = new();
    string _selectObjectId = "";
    List<string> _allFlowerObjects;

    /// <param name="args">The flower, and all of them along the garden.</param>
    public override void Enter(params object[] args)
    {
        // Takes two arguments at least, the first not null; a second that is no List<string> turns
        // into null. The listeners below are added in either case, as Exit removes them in either
        // case.
        if (args is [{ } id, var all, ..])
        {
            (_selectObjectId, _allFlowerObjects) = (id.ToString(), all as List<string>);
            Panels.ShowUI(UIType.RoomFlowerFocusPanel, _selectObjectId, _allFlowerObjects);
            _roomWaitInput.Initial(PressSeconds);
        }
        else
            YLog.Debug("args.Length is error");
        Messenger.AddListener(MsgType.RoomClickEmpty, GoBack);
        Messenger.AddListener(MsgType.ExitEditFlowerNearState, GoBack);
        Messenger.AddListener<bool>(MsgType.BackGesture, BackGesture);
        Messenger.AddListener(MsgType.RoomCheckStageBtnState, CheckStillThere);
        if (RoomCamera != null)
            Focus(_selectObjectId);
    }

    /// <summary>
    /// Listeners of this message answer with a bool, hence the list; the answers are not looked at.
    /// </summary>
    static void Focus(string flowerId) => Messenger.Broadcast(new List<bool>(), MsgType.SetCurSelectedFlowerId, flowerId);

    /// <summary>A close-up of something else can't be had back without that: one sees the room again.</summary>
    public static StateType WayBack(CRoomStateMachine machine) =>
        machine.PreState is StateType.RoomPropInteractState ? machine.RoomDataModule.NearPreState : machine.PreState;

    void GoBack() => Wish = WayBack(_cRoomStateMachine);

    bool BackGesture()
    {
        GoBack();
        return true;
    }

    public override void Update()
    {
        _roomWaitInput.WaitInput(out var tapped, out _, out _);
        if (tapped is NewFlowerSlot)
            Messenger.Broadcast(MsgType.EnterFlowerEditState);
        else if (tapped is Flower flower)
        {
            _selectObjectId = flower.flowerInsId;
            Messenger.Broadcast(MsgType.SelectedFlowerChanged, _selectObjectId, World.GetCGardenSlot(SpaceId)?.GetSortedFlowers() ?? []);
            Focus(_selectObjectId);
        }
    }

    /// <summary>Somebody may have taken it out meanwhile.</summary>
    void CheckStillThere()
    {
        // Goes back if the details are known and lack the id and the room's flowers lack it too.
        // Unknown details keep the view open, whereas a missing flower list counts as lacking it.
        if (Store.PersonalRoomData?.FlowerInfos?.flower_detail_new is { } details && !details.ContainsKey(_selectObjectId)
            && Store.GetRoomInfo<RoomInfoNew>()?.Flowers?.Any(f => f.object_id == _selectObjectId) != true)
            GoBack();
    }

    public override void Exit()
    {
        Panels.CloseUI(UIType.RoomFlowerFocusPanel);
        Messenger.Broadcast(MsgType.CloseRoomFurniturePanel, _selectObjectId);
        // With the bag open, camera height and camera state are left alone.
        if (Panels.GetUI(UIType.KnapsackPanel) == null)
        {
            Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, 0f);
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
        }
        Messenger.RemoveListener(MsgType.RoomClickEmpty, GoBack);
        Messenger.RemoveListener(MsgType.ExitEditFlowerNearState, GoBack);
        Messenger.RemoveListener<bool>(MsgType.BackGesture, BackGesture);
        Messenger.RemoveListener(MsgType.RoomCheckStageBtnState, CheckStillThere);
        // Cleared last, because the close message above names the flower.
        _selectObjectId = "";
    }
}
