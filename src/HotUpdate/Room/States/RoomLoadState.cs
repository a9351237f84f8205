/*
 * Ends loading: the cover panel is closed 30 frames after Enter, and EnterNextState moves on to
 * RoomAtHomeState. In one's own room it also tells the user when something found no place, and the
 * button of that popup posts a room message.
 */
using System;
using App.Common.Localization;

public class RoomLoadState(CRoomStateMachine machine) : BaseLoadState(machine)
{
    const int FramesUnderCover = 30;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        FrameSchedule.Inst.RegisterDelayAction(
            eFrameActionPriority.Other, () => Panels.CloseUI(UIType.PersonalSpaceLoadingPanel), FramesUnderCover, 0, false);
    }

    protected override void EnterNextState()
    {
        // The wish is set first, so the move to the next state doesn't depend on the popup being
        // answered.
        Wish = BaseRoomStateMachine.StateType.RoomAtHomeState;
        RoomTool.StopTrace();
        if (Store.PersonalRoomData is { } room && room.HasPosConflict() && Store.IsMeRoom)
            ShowWhatFoundNoPlace(room.PutFailedItemNameKey);
    }

    static void ShowWhatFoundNoPlace(string nameKey)
    {
        var texts = LanguageManager.Instance;
        string content = texts.GetStringForKey("kzone_personalspace_myspace_popup_content_properror");
        if (!string.IsNullOrEmpty(nameKey))
            content = content.Replace("%s", texts.GetStringForKey(nameKey));
        Panels.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK, "kzone_personalspace_myspace_popup_title_properror", content,
            (Action)(() => Net.PostRoomMsg(null)), null, "global_popupbutton_general_center_known");
    }
}
