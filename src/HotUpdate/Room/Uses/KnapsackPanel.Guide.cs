/*
 * Walks a newcomer through the first tabs, one highlighted tab at a time. StartGuide opens the
 * gift step first; the tips then wait for both the gift and the menus, and whichever comes second
 * gets ShowTip(0) going. From there each tap on the highlighted tab moves the guide on.
 */
namespace KivoroFramework;

// Whoever opens their bag for the first time sees what is in it, and gets to know its first tabs.
public partial class KnapsackPanel
{
    const int TipAbove = 90;

    static readonly string[] tips =
        ["mine_kzone_flowers_update_hint_weather", "mine_kzone_flowers_update_hint_firework", "mine_kzone_flowers_update_hint_fertilizer"];

    bool _dataLoadedFlag, _giftGotFlag;

    static BaseOnboardingProcess Guide => OnboardingManager.Instance.GetRoomSpaceInteractionOnboardingProcess();

    static void StartGuide()
    {
        if (Room.RoomExtraData is { NoNeedInteraction510: false })
            OnboardingManager.Instance.BeginSpaceInteractionGuide().GetCurrentStep()
                .StartStep(new DefaultCustomOnboardingProcessStepParam { TargetUIType = UIType.RoomGetInteractionGiftPanel });
    }

    public void OnRoomSpaceInteractionGiftComplete()
    {
        _giftGotFlag = true;
        ShowTip(0);
    }

    /// <summary>Each tip leads on to the next tab.</summary>
    void ShowTip(int index)
    {
        var tabs = viewRef.RootContent;
        if (!_dataLoadedFlag || !_giftGotFlag || Guide is not { } guide)
            return;
        // Ends after three tips, or sooner with fewer tabs: with two, index 2 equals childCount
        // and the guide is skipped to its end.
        if (index == tips.Length || index == tabs.childCount)
        {
            guide.SkipProcess();
            return;
        }
        tabs.GetChild<Toggle>(index).IsOn = true;
        guide.GetCurrentStep().StartStep(new DefaultOnboardingProcessStepParam
        {
            TipTextKey = tips[index], TipOffsetY = TipAbove,
            MaskItems = [new()
            {
                TargetTransform = tabs.GetChild<RectTransform>(index), PaddingLeft = 20, PaddingRight = 20, PaddingTop = 5, PaddingBottom = 5,
                OnClick = () =>
                {
                    // Has to come before ShowTip, which starts whatever step is then the current
                    // one.
                    guide.NextStep();
                    ShowTip(index + 1);
                },
            }],
        });
    }
}
