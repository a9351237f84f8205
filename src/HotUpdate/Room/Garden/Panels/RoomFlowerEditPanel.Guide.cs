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
        bool hasPlace = World?.GetCGardenSlot(Room.SpaceId)?.GetSlotsCount() != (Info?.GetCurRoomFlowerCount() ?? 0);
        if (!hasPlace || _currentFlowerSeedInfos.Count == 0 || FirstSeed is not { } seed)
        {
            // Nothing to plant, or no bed for it: there is only something to save.
            guide.NextStep();
            ShowFlowerOnboarding5();
            return;
        }
        Begin(step, "mine_kzone_flowers_update_hint_plant", HighTip, new()
        {
            TargetTransform = seed, PaddingLeft = 5, PaddingRight = 5, PaddingTop = 5, PaddingBottom = 5,
            OnLongPress = () =>
            {
                step.PauseStep();
                Draw(_currentFlowerSeedInfos[0]);
            },
        });
    }

    /// <summary>Where it really lies: a wide window has its rows in the middle.</summary>
    RectTransform FirstSeed =>
        List.Content.GetAllInChildren<FlowerSeedItem>().Find(item => item.SceneObject.IsActive)?.SceneObject.Rect;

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
