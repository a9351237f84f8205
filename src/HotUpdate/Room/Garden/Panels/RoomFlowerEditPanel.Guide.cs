namespace KivoroFramework;

// A newcomer's first flower: a seed goes into the garden, it can be moved, and it is saved.
public partial class RoomFlowerEditPanel
{
    static BaseOnboardingProcess Guide => OnboardingManager.Instance.GetRoomFLowerOnboardingProcess();

    static void Begin(BaseOnboardingProcessStep step, string tip, float offset, OnboardingMaskItem mask) =>
        step?.OnStepEnter(new DefaultOnboardingProcessStepParam { TipTextKey = tip, TipOffsetY = (int)offset, MaskItems = [mask] });

    void ShowFlowerOnboarding3()
    {
        if (Guide is not { } guide || guide.GetCurrentStep() is not { } step)
            return;
        var mask = new OnboardingMaskItem { TargetTransform = viewRef.OnboardingFlowerItemRect, PaddingTop = 5, PaddingBottom = 5 };
        bool hasPlace = World?.GetCGardenSlot(Room.SpaceId)?.GetSlotsCount() != (Info?.GetCurRoomFlowerCount() ?? 0)
            && _currentFlowerSeedInfos.Count > 0;
        if (hasPlace)
            mask.OnLongPress = () =>
            {
                step.PauseStep();
                Draw(_currentFlowerSeedInfos[0]);
            };
        else
            mask.OnClick = () =>
            {
                guide.NextStep();
                ShowFlowerOnboarding4();
            };
        Begin(step, "mine_kzone_flowers_update_hint_plant", HighTip, mask);
    }

    public void ShowFlowerOnboarding4() => Begin(Guide?.GetCurrentStep(), "mine_kzone_flowers_update_hint_move", HighTip, new()
    {
        TargetTransform = viewRef.OnboardingMoveFlowerRect, PaddingLeft = 0, PaddingRight = 0, PaddingTop = 0, PaddingBottom = 0,
            WithHandIcon = false, OnClick = ShowFlowerOnboarding5,
    });

    void ShowFlowerOnboarding5()
    {
        if (Guide is { } guide)
            Begin(guide.NextStep(), "mine_kzone_flowers_update_hint_maintain", LowTip, new()
            {
                TargetTransform = viewRef.BtnSave.rectTransform, PaddingLeft = 12, PaddingRight = 12, PaddingTop = 6, PaddingBottom = 6,
                OnClick = () =>
                {
                    Save();
                    guide.NextStep();
                },
            });
    }
}
