namespace KivoroFramework;

// How things work, told on cards.
public partial class RoomOperateStatePanel
{
    partial void EditGuideAction() => UIManager.Instance.ShowUI(UIType.RoomEditGuidePanel);

    void OnClickGuideItem()
    {
        Track("inter_tutorial_card");
        EditGuideAction();
    }
}
