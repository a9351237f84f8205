/*
 * Leads out of the seed panel, to web pages, other panels or another state of the room, and saves
 * the planting. Save posts to the server; only success moves the room's state machine on and lets
 * a running guide continue through LeadOn.
 */
using static BaseRoomStateMachine;

namespace KivoroFramework;

// Where one goes from the seeds, and how a guide leads there.
public partial class RoomFlowerEditPanel
{
    const float HighTip = -100, LowTip = 250;

    static void Track(string card) => RoomBusinessTrackHelper.ClickWidgetPlantPageFlower(card, SpaceId);

    static void Open(string card, string page, int type, bool isImmersive)
    {
        // Null stands for an entry that isn't tracked, such as the help button.
        if (card != null)
            Track(card);
        NativeUtil.OpenHtmlPage(page, "DovSpace", showType: type, immersion: isImmersive);
    }

    void OpenPollen()
    {
        Show(false, viewRef.ImgRedPoint.SceneObject);
        Track("seedchip_card");
        UIManager.Instance.ShowUI(UIType.RoomFlowerPollenPanel);
    }

    static void OpenLevels()
    {
        Track("unlock_planter_card");
        UIManager.Instance.ShowUI(UIType.RoomLevelPanel);
    }

    static void GoTo(StateType state)
    {
        // Without a world or a state machine the call does nothing.
        if (World?.GetCRoomStateMachine(Room.SpaceId) is { } machine)
            machine.CurState = state;
    }

    public void OnClickBtnSaveFromOnboarding() => Save();

    void Save()
    {
        UIManager.Instance.ShowLoading();
        RoomBusinessTrackHelper.ClickWidgetFlowerDecorationComplete(SpaceId);
        // Fetched once and captured, so the answer acts on the guide that was running at the tap.
        var guide = OnboardingManager.Instance.GetRoomFLowerOnboardingProcess();
        bool isGuided = Room.RoomExtraData is { NoNeedFlowerTips510: false } && guide != null;
        UIFuncCenter.SendRoomSnapshotToServer();
        Net.PostSaveFlowerMsg(isSaved =>
        {
            UIManager.Instance.HideLoading();
            Track("finish_card");
            if (!isSaved)
            {
                // What was planted is still there to be saved again.
                guide?.Forget();
                return;
            }
            GoTo(StateType.WaitInputOperateState);
            if (guide != null)
                LeadOn(guide);
        }, isGuided);
    }

    static void LeadOn(BaseOnboardingProcess guide)
    {
        if (Room.RoomExtraData is not { } seen)
            return;
        // The first guided save only sets this flag and IsSaveFlower; a later one moves the guide
        // two steps on.
        if (seen.NoNeedFlowerGuide510Drop)
        {
            guide.NextStep();
            guide.NextStep();
            RoomOperateStatePanel.IsSaveFlowerToShop = true;
            return;
        }
        seen.NoNeedFlowerGuide510Drop = true;
        RoomOperateStatePanel.IsSaveFlower = true;
    }
}
