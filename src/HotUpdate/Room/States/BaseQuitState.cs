/*
 * Takes a visit apart, all within Enter. Stopping the machine runs Exit in the middle of it, so
 * panels close and backup data goes before the store and the room's resources are cleared. Leaving
 * is posted at the end, unless the visitor goes off to change clothes.
 */
using System.Linq;

/// <summary>The end of a visit; nothing follows it.</summary>
public abstract class BaseQuitState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    /// <summary>
    /// These panels outlive the room and stay open.
    /// </summary>
    static readonly UIType[] excludeUI = [UIType.SquareSpaceChatPanel, UIType.StatusPostPanel];

    public override void Enter(params object[] args)
    {
        DataManager.Instance.PlimmoDataModule.Clear();
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.personal_page_space);
        SafeFindBgCamera.TryFindAndActivate(out _);
        // Has to come before Store.Clear, since Exit still works on the store and the windows.
        _cRoomStateMachine.Stop();
        RoomMgr.Instance.GuestStateTrackFun();
        RoomNet.ForgetStatsTime();
        Store.Clear();
        RoomResMgr.Instance.ClearRoom(SpaceId);
        if (!Store.isExit2ChangeDressUp)
            Net.UserPostEnterOrOutRoom("out", Store.SpaceId, Store.Uid, 0, null);
    }

    /// <summary>Runs within <see cref="Enter"/>, as the machine stops there.</summary>
    public override void Exit()
    {
        Windows?.SelectLightWindow();
        // Goes over a copy, because closing a panel can change UIList during the loop.
        foreach (var panel in Panels.UIList.ToArray().Where(p => p != null && !excludeUI.Contains(p.uiType)))
            Panels.CloseUI(panel);
        Store.ClearRoomBackupData();
        CommonAnimMod.Instance.Clear();
    }
}
