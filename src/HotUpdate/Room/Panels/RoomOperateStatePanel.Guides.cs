namespace KivoroFramework;

// How things work, told on cards.
public partial class RoomOperateStatePanel
{
    /// <summary>The garden was just saved: the guide goes on here, with a bubble of energy or with the merchant.</summary>
    public static bool IsSaveFlower, IsSaveFlowerToShop;

    public void ShowTutorialStep3() { }
    public void ShowFlowerOnboarding7() { }
    public void ShowFlowerOnboarding8() { }
    public void ShowFlowerOnboarding9() { }

    partial void EditGuideAction() => UIManager.Instance.ShowUI(UIType.RoomEditGuidePanel);

    void OnClickGuideItem()
    {
        Track("inter_tutorial_card");
        EditGuideAction();
    }
}
