using System;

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

    protected override void Run()
    {
        var wish = Request.ImageRequest ?? new();
        wish.SaveFolderName ??= SnapshotUtility.GetCommonSaveFolder();
        BeforeSnapshot();
        try
        {
            using var picture = SnapshotUtility.BeginSnapshot(Camera, wish) ?? throw new InvalidOperationException($"no picture of {wish.Width} x {wish.Height}");
            ShareData.LocalImagePath = ShareData.ServerImagePath = Request.ImageResponse.LocalImagePath = Request.ImageResponse.ServerImagePath = picture.SavePath;
        }
        finally
        {
            AfterSnapshot();
        }
        Finish();
    }
}

/// <summary>With a card around it.</summary>
public class ShareInnerSnapshotTask : InnerSnapshotTask
{
    protected override void BeforeSnapshot() { }
    protected override void AfterSnapshot() { }
}
