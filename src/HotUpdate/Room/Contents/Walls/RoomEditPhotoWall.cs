/*
 * Offers the button for choosing a photo only in the user's own room; ownership is worked out anew
 * at each SetData and each click on the more button.
 */
namespace KivoroFramework;

/// <summary>One photo of a wall.</summary>
public class RoomEditPhotoWall : UIPanelViewRef<APP.RoomEditPhotoWallRef>
{
    static bool IsMine => DataManager.IsMe(DataManager.Instance.RoomDataModule.Uid);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.OnClick.Add(() => Close());
        viewRef.BtnMore.OnClick.Add(static () => RoomPhotoBoardPanel.ShowMore(IsMine));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        viewRef.BtnSelectPhoto.SceneObject.SetActive(IsMine);
    }
}
