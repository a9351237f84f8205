/*
 * Describes how an edit starts, publishes and ends. A builder fills _renderCon and ContentType,
 * and ContainerEditCtr then calls the Enter method for that type, which creates the controller
 * that Exit disposes of. RoomEditStrategy does this for photos in a room and sends the result to
 * the board's or the frame's view.
 */
using System;

/// <summary>How a place lets people change what a thing shows. A builder says for which thing.</summary>
public abstract class BaseEditStrategy
{
    protected IRenderContainer _renderCon;
    IRenderCtr _renderCtr;

    public ContainerType ContentType { get; protected set; }

    public abstract BaseEditStrategy BuilderPhotoStrategy(params object[] args);

    public virtual BaseEditStrategy BuilderMusicStrategy(params object[] args) => throw new NotSupportedException("no records are chosen here");

    public virtual void EnterTextEdit() { }

    public virtual void EnterMusicEdit()
    {
        // With any other container no controller is made.
        if (_renderCon is RenderContainerMusicEdit music)
            _renderCtr = new ContainerMusicEditCtrl(chosen => music.PublishCallback?.Invoke(chosen), music.MusicEditParams?.previousPage);
    }

    public virtual void EnterPhotoEdit() => _renderCtr = new ContainerPhotoEditCtr(_renderCon as RenderContainerPhotoEdit);
    public virtual void Exit() => _renderCtr?.Dispose();
}

public class RoomEditStrategy : BaseEditStrategy
{
    CPictureView view;

    RenderContainerPhotoEdit Render => (RenderContainerPhotoEdit)_renderCon;

    /// <param name="args">The view of a frame or a board.</param>
    public override BaseEditStrategy BuilderPhotoStrategy(params object[] args)
    {
        // Without a CPictureView as the first argument the ids stay empty, and Publish does
        // nothing.
        view = args is [CPictureView given, ..] ? given : null;
        ContentType = ContainerType.Photo;
        // ContainerPhotoEditCtr gets this same object and sets isPure on it once a photo is
        // picked, before Publish can be called; that is why Publish reads the flag from Render.
        _renderCon = new RenderContainerPhotoEdit { ObjectId = view?.BussinessId ?? "", AssetId = view?.AssetId ?? "", PublishCallback = Publish };
        return this;
    }

    void Publish(string path)
    {
        switch (view)
        {
            case CPhotoBoardView board:
                // OnPublishPhotoBoard is given no path; this record holds it.
                ContainerEditCacheHelper.SaveContainerCache(ContainerType.Photo, board.BussinessId, new ContainerCachePhoto { IsPure = Render.isPure, LocalPath = path });
                board.ShowDraft(path);
                board.OnPublishPhotoBoard(null);
                break;
            case CPhotoFrameView frame:
                frame.UpdatePhotoWithLocalImage(path);
                frame.PublishContent(path, Render.isPure);
                // Such a frame is published like the others, but its click isn't tracked.
                if (frame.IsSku)
                    return;
                break;
            default:
                return;
        }
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageBackPack").SetCard("content_card").SetParam("object_type", (int)view.FunctionType));
    }
}
