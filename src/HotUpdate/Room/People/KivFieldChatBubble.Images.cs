/*
 * Fills the bubble's Image with the picture of a message, taken from the user's own local file if
 * it exists, else from the web. ShowImage lets go of the previous picture first, and OnDestroy
 * lets go of the last.
 */
using System;
using System.IO;

// Pictures in bubbles, cut to a square.
public partial class KivFieldChatBubble
{
    const string Small = "type=jpg_300x300&cropmode=center";

    WebImagePool.ImageRCResource _imageResource;
    Texture2D own;

    void ShowImage(IMChatData message)
    {
        ReleaseImage();
        // The paths of others mean nothing here.
        if (message.senderUserId == DataManager.GetMyUid() && LocalPictures.Own(message.localPath) is { } path && File.Exists(path))
        {
            SetImage(own = WebImagePool.LoadLocalTexture(path, 0, 0));
            return;
        }
        string address = string.IsNullOrEmpty(message.mMediaUrl) ? message.mThumUri : message.mMediaUrl;
        if (string.IsNullOrEmpty(address) || !LocalPictures.IsWeb(address))
            return;
        var loading = _imageResource = ImageCache.Instance.LoadWebRCImage(address + (address.Contains('?') ? "&" : "?") + Small, 0, 0);
        // The download may end after the bubble was destroyed or another picture was asked for;
        // the comparison drops such a late result.
        loading.completed += () =>
        {
            if (this != null && _imageResource == loading)
                SetImage(loading.Result);
        };
    }

    void SetImage(Texture2D picture)
    {
        if (picture == null)
            return;
        // A 400 by 300 picture gives the 300 by 300 square that starts at its origin.
        float side = Math.Min(picture.Width, picture.Height);
        Image.Sprite = new Sprite(picture, new(0, 0, side, side), new(.5f));
    }

    void ReleaseImage()
    {
        Image.Sprite = null;
        _imageResource?.Dispose();
        _imageResource = null;
        // Only textures loaded from a local file are held here and destroyed; web pictures are
        // given back through Dispose.
        if (own != null)
            EngineObject.Destroy(own);
        own = null;
    }

    void OnDestroy() => ReleaseImage();
}
