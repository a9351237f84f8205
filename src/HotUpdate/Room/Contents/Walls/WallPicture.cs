using System;
using App.Data.Models;

/// <summary>One photo of a wall: from the server, or from this device while it is on its way there.</summary>
sealed class WallPicture : IDisposable
{
    readonly WebImagePool.ImageRCResource web;
    Texture2D file;
    bool isGone;

    public bool IsDone { get; private set; }

    /// <summary>Null for one that can't be had.</summary>
    public Texture2D Texture => web?.Result ?? file;

    public WallPicture(PhotoWallImage photo, int width, int height)
    {
        if (photo?.isLocalPath == true)
        {
            Read(photo.image_url, Math.Max(width, height));
        }
        // An address that came from others may only lead to the web.
        else if (LocalPictures.IsWeb(photo?.image_url ?? ""))
        {
            web = ImageCache.Instance.LoadWebRCImage(photo.image_url, "png", width, height);
            web.completed += () => IsDone = true;
        }
        else
        {
            IsDone = true;
        }
    }

    async void Read(string path, int longest)
    {
        var read = await PhotoFile.LoadPicked(path, longest);
        if (isGone)
            EngineObject.Destroy(read);
        else
            file = read;
        IsDone = true;
    }

    public void Dispose()
    {
        isGone = true;
        web?.Dispose();
        EngineObject.Destroy(file);
    }
}
