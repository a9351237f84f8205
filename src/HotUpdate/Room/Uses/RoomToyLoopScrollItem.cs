/// <summary>A card of the bag. That it is new shows for a moment; then it has been seen.</summary>
public class RoomToyLoopScrollItem : UsedAssetCell<APP.RoomToyLoopScrollItemRef>
{
    const float NewSeconds = 2;

    int _newTagHandle;

    protected override void ShowNew()
    {
        Timers.Cancel(_newTagHandle);
        var shown = itemData;
        viewRef.NewTag.SetActive(shown.GetIsNew());
        if (shown.GetIsNew())
            _newTagHandle = Timers.After(NewSeconds, () =>
            {
                if (itemData == shown)
                    viewRef.NewTag.SetActive(false);
                shown.SetIsNew(shown.GetFirstAssetId(), false);
                NetManager.Instance.RoomNet.UpdateItemReaded(shown.GetFirstAssetId());
            });
    }

    protected override void OnDestroy()
    {
        Timers.Cancel(_newTagHandle);
        base.OnDestroy();
    }
}
