using System.Collections.Generic;

namespace App.Data.Models;

public class TextContainerInfo : IAnimItemInfoContents
{
    public string Content;
    public string ContentBackgroundColor;

    public int Type => 1;

    public void ParseFrom(Dictionary<string, string> contents)
    {
        Content = contents["content"];
        ContentBackgroundColor = contents["contentBgColor"];
    }

    public IAnimItemInfoContents Clone() => new TextContainerInfo { Content = Content, ContentBackgroundColor = ContentBackgroundColor };

    public bool AreAllEquals(IAnimItemInfoContents other) =>
        other is TextContainerInfo text && text.Content == Content && text.ContentBackgroundColor == ContentBackgroundColor;
}

public class PhotoContainerInfo : IAnimItemInfoContents
{
    public string ImagePath;
    public bool IsLocalPath;

    public int Type => 2;

    public void ParseFrom(Dictionary<string, string> contents)
    {
        ImagePath = contents.GetValueOrDefault("content", "");
        IsLocalPath |= contents.GetValueOrDefault("photoBoardPath") == "local";
    }

    public IAnimItemInfoContents Clone() => new PhotoContainerInfo { ImagePath = ImagePath, IsLocalPath = IsLocalPath };

    public bool AreAllEquals(IAnimItemInfoContents other) =>
        other is PhotoContainerInfo photo && photo.ImagePath == ImagePath && photo.IsLocalPath == IsLocalPath;
}

/// <summary>Equal when it is the same piece of music.</summary>
public class MusicContainerInfo(string assetId) : IAnimItemInfoContents
{
    public string AssetId = assetId;
    public string MusicId;
    public string Title;
    public string Image;
    public long Duration;

    public MusicContainerInfo(string musicId, string title, string image, long duration, string assetId) : this(assetId) =>
        (MusicId, Title, Image, Duration) = (musicId, title, image, duration);

    public int Type => 3;

    public void ParseFrom(Dictionary<string, string> contents)
    {
        if (contents.TryGetValue("content", out string text) && Json.Read<MusicDetail>(text) is { } music)
            (MusicId, Title, Image, Duration) = (music.musicId, music.title, music.image, music.duration);
    }

    public IAnimItemInfoContents Clone() => new MusicContainerInfo(MusicId, Title, Image, Duration, AssetId);

    public bool AreAllEquals(IAnimItemInfoContents other) => other is MusicContainerInfo music && music.MusicId == MusicId;
}

public class MusicDetail
{
    public string musicId;
    public string title;
    public string image;

    /// <summary>Seconds.</summary>
    public long duration;
}
