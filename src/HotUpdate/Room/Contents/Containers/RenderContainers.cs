using System;

/// <summary>What a strategy hands to the panel that shows or changes a thing's content.</summary>
public interface IRenderContainer;

/// <summary>What goes on while a thing's content is changed.</summary>
public interface IRenderCtr : IDisposable;

public abstract class RenderContainerBaseEdit<T> : IRenderContainer
{
    public string ObjectId, AssetId;
    public Action CancelCallback;
    public Action<T> PublishCallback;
}

public class RenderContainerPhotoEdit : RenderContainerBaseEdit<string>
{
    public bool isPure;
}

public class RenderContainerMusicEdit : RenderContainerBaseEdit<MusicDetail>
{
    public MusicEditParams MusicEditParams = new();
}

/// <summary>An action that is null isn't offered.</summary>
public abstract class RenderContainerBasePreview : IRenderContainer
{
    public string FromPage { get; set; }
    public string ObjectId, AssetId, ContainerOwnerId;
    public Action DeleteCallback, ReportCallback, ToEditCallback;
}

public class RenderContainerPhotoPreview : RenderContainerBasePreview
{
    public Texture2D DefaultContentTexture, BorderBgTexture, BgBaseTexture, RemoteImageTexture;
    public string ContentUrl, LocalPath;
    public Action OnEnterFinish { get; set; }
}

public class RenderContainerMusicPreview : RenderContainerBasePreview
{
    public MusicDetail MusicDetail;
    public Action CloseCallback, OpenCallback;
}

public class RenderContainerTextPreview : RenderContainerBasePreview
{
    public string BoardColor, Content;
}

public class RenderContainerVideo : IRenderContainer;
