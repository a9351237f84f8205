/*
 * Prepares the scene, draws the picture with the request's own camera, restores the scene and
 * waits for the file. Subclasses change what is hidden or turned by overriding BeforeSnapshot and
 * AfterSnapshot; Take keeps their order. The resulting path goes to the shared data and the
 * response, where upload steps find it.
 */
using System;
using System.Threading.Tasks;

/// <summary>Takes the picture and writes it.</summary>
public class InnerSnapshotTask : SnapshotStep
{
    protected virtual void BeforeSnapshot() => ShowTo(Camera);

    protected virtual void AfterSnapshot() => ShowTo(null);

    /// <summary>Bubbles of the scene turn to whoever looks.</summary>
    void ShowTo(Camera camera)
    {
        if (Request.CameraParamType == CameraParamType.Custom)
            Messenger.Broadcast(MsgType.RoomUpdateBubbleCustomCamera, camera, true);
    }

    /// <summary>
    /// An async void method gives its caller no task to watch, so errors are caught here and turned
    /// into Fail.
    /// </summary>
    protected override async void Run()
    {
        try
        {
            await Take();
            Finish();
        }
        catch (Exception e)
        {
            YLog.Error(e, GetType().Name);
            Fail();
        }
    }

    async Task Take()
    {
        var wish = Request.ImageRequest ?? new();
        wish.SaveFolderName ??= SnapshotUtility.GetCommonSaveFolder();
        Task<SnapshotResultBean> taken;
        BeforeSnapshot();
        try
        {
            // Not awaited until AfterSnapshot has run, so the scene is restored as soon as the
            // task is handed over, or when the call throws.
            taken = SnapshotUtility.SnapshotInTime(Camera, wish);
        }
        finally
        {
            AfterSnapshot();
        }
        using var picture = await taken;
        ShareData.LocalImagePath = ShareData.ServerImagePath = Request.ImageResponse.LocalImagePath = Request.ImageResponse.ServerImagePath = picture.SavePath;
    }
}

/// <summary>With a card around it.</summary>
public class ShareInnerSnapshotTask : InnerSnapshotTask
{
    /// <summary>
    /// Both left empty, so no bubbles are turned for a picture with a card.
    /// </summary>
    protected override void BeforeSnapshot() { }
    protected override void AfterSnapshot() { }
}
