/// <summary>
/// Furniture that shows a user's picture, as a board or a frame, each with a component for its
/// textures and a PhotoParams record for its content. The component must be set before
/// GetPreviewTexture is called, while a missing record only makes the getters that read it return
/// null.
/// </summary>
public class PhotoBoard : Furniture
{
    [Runtime] public DT_PhotoBoard DtPhotoBoard;
    [Runtime] public PhotoParams PhotoBoardParams;

    public string GetAssetId() => DtPhotoBoard.assetId;
    public string GetObjectId() => PhotoBoardParams?.ObjectId;
    public string GetContent() => PhotoBoardParams?.UserContentImage;

    public void SetContent(string address)
    {
        if (PhotoBoardParams != null)
            PhotoBoardParams.UserContentImage = address;
    }

    /// <summary>Border, its own picture, background, the user's picture.</summary>
    public (Texture2D, Texture2D, Texture2D, Texture2D) GetPreviewTexture() =>
        (DtPhotoBoard.BorderTexture, DtPhotoBoard.DefaultTexture, DtPhotoBoard.BaseTexture, DtPhotoBoard.RemoteImageTexture);
}

public class PhotoFrame : Furniture
{
    [Runtime] public DT_PhotoFrame DTPhotoFrame;
    [Runtime] public PhotoParams PhotoFrameParams;

    /// <summary>
    /// From the record, so null without one; the board takes its asset id from its component
    /// instead.
    /// </summary>
    public string GetAssetId() => PhotoFrameParams?.AssetId;
    public string GetObjectId() => PhotoFrameParams?.ObjectId;
    public string GetContent() => PhotoFrameParams?.UserContentImage;

    /// <summary>
    /// Only notes the address and loads no picture; without a record it is dropped.
    /// </summary>
    public void SetContent(string address)
    {
        if (PhotoFrameParams != null)
            PhotoFrameParams.UserContentImage = address;
    }

    /// <summary>Border, its own picture, background, the user's picture.</summary>
    public (Texture2D, Texture2D, Texture2D, Texture2D) GetPreviewTexture() =>
        (DTPhotoFrame.BorderTexture, DTPhotoFrame.DefaultTexture, DTPhotoFrame.BaseTexture, DTPhotoFrame.RemoteImageTexture);
}
