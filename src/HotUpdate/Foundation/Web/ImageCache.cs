using KivoroFramework.Utility;

/// <summary>The one pool of pictures.</summary>
public static class ImageCache
{
    const int Downloads = 10;

    static WebImagePool _pool;

    static ImageCache() => TestReset.Register(static () => _pool = null);

    public static WebImagePool Instance => _pool ??= new WebImagePool(Dirs.DataDir("Cache/LogicImagePool"), Downloads);
}

/// <summary>The width that is asked for; 0 is the picture's own.</summary>
public enum ImageCutLevel
{
    High = 0,
    Mid = 720,
    Low = 180,
}

/// <summary>A picture that is on its way or there.</summary>
public interface IImageResource : ICallbackWaitResultDisposable<Texture2D>;
