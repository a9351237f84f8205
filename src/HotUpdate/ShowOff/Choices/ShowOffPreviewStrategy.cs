/// <summary>A photo that the avatar of a new post holds. Nothing can be done with it but look.</summary>
public class ShowOffPreviewStrategy : BasePreviewStrategy
{
    /// <param name="args">A frame or a board.</param>
    public override BasePreviewStrategy BuilderPhotoStrategy(params object[] args)
    {
        ContentType = ContainerType.Photo;
        var (id, asset, content, (border, own, ground, photo)) = args[0] switch
        {
            PhotoFrame frame => (frame.GetObjectId(), frame.GetAssetId(), frame.GetContent(), frame.GetPreviewTexture()),
            PhotoBoard board => (board.GetObjectId(), board.GetAssetId(), board.GetContent(), board.GetPreviewTexture()),
            _ => default,
        };
        _renderCon = new RenderContainerPhotoPreview
        {
            ObjectId = id, AssetId = asset, ContainerOwnerId = "", ContentUrl = content,
            BorderBgTexture = border, DefaultContentTexture = own, BgBaseTexture = ground, RemoteImageTexture = photo,
        };
        return this;
    }
}
