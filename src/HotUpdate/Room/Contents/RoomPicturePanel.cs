namespace KivoroFramework;

/// <summary>For whoever asks for a picture by one of these names: all of them show in one panel, which takes over at once.</summary>
public abstract class PicturePanelByName<T> : UIPanelViewRef<T> where T : IPrefabRef
{
    /// <param name="args">The view of a frame or a board.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        SceneObject.GetOrAdd<CanvasGroup>().Alpha = 0;
        Life.AfterFrames(1, () => Close(true));
        if (args is [CPictureView picture, ..] && picture.IsComplete())
            ContainerMod.EnterPreview(new RoomPreviewStrategy().BuilderPhotoStrategy(picture), false);
    }
}

public class RoomPicturePanel : PicturePanelByName<APP.RoomPicturePanelRef>;

public class RoomPhotoBoardPanel : PicturePanelByName<APP.RoomPhotoBoardPanelRef>;
