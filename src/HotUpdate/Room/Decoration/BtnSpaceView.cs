/// <summary>The button that adds a cube to the room.</summary>
public class BtnSpaceView(APP.RoomEditPanelRef viewRef)
{
    /// <summary>
    /// A field of its own, so that Dispose can let go of the panel; SetActive and HideTip must not
    /// be called after that.
    /// </summary>
    APP.RoomEditPanelRef viewRef = viewRef;

    public void SetActive(bool isActive, bool isFull)
    {
        // Comes before the early return, so the bubbles vanish whether the button is switched on
        // or off.
        HideTip();
        if (!isActive)
            return;
        bool isLocked = DataManager.Instance.RoomDataModule.CanInviteFriend;
        viewRef.CubeLock.SetActiveIfNeed(isLocked);
        viewRef.CubeUnlock.SetActiveIfNeed(!isLocked);
    }

    public void HideTip()
    {
        viewRef.CommonBubbleGuide.SetActiveIfNeed(false);
        viewRef.CommonBubbleGuide2.SetActiveIfNeed(false);
    }

    public void Dispose() => viewRef = null;
}
