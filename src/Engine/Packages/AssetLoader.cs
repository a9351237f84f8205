using System;
using System.Collections.Generic;
using System.IO;

namespace Engine;

/// <summary>Turns the bytes of one kind of file into an engine object.</summary>
public abstract class AssetLoader
{
    static readonly Dictionary<string, AssetLoader> byExtension = new(StringComparer.OrdinalIgnoreCase);
    static readonly List<(Type From, Type To, Func<EngineObject, EngineObject> Make)> views = [];

    /// <summary>Every kind of file that the engine brings a loader for.</summary>
    static AssetLoader()
    {
        Register(new TemplateLoader(), ".prefab");
        Register(new AssetFile(), ".asset");
        Register(new TextLoader(), ".txt", ".json", ".bytes");
        Register(new Shader.Loader(), ".shader");
        Register(new MaterialFile(), ".mat");
        Register(new Mesh.Loader(), ".mesh");
        Register(new TextureFile.Loader(), ".png", ".jpg", ".jpeg", ".webp");
        Register(new SpriteFiles.SpriteLoader(), ".sprite");
        Register(new SpriteFiles.AtlasLoader(), ".atlas");
        Register(new AnimationClip.Loader(), ".anim");
        Register(new AnimatorController.Loader(), ".controller");
        Register(new BodyMask.Loader(), ".mask");
        Register(new AudioClip.Loader(), ".wav", ".mp3", ".ogg");
        RegisterView<Texture2D, Sprite>(static texture => new Sprite(texture));
    }

    public static void Register(AssetLoader loader, params ReadOnlySpan<string> extensions)
    {
        foreach (var extension in extensions)
            byExtension[extension] = loader;
    }

    /// <summary>Lets an asset be asked for as another type, as a picture can be as a sprite.</summary>
    public static void RegisterView<TFrom, TTo>(Func<TFrom, TTo> make) where TFrom : EngineObject where TTo : EngineObject =>
        views.Add((typeof(TFrom), typeof(TTo), o => make((TFrom)o)));

    public static AssetLoader Of(string path) =>
        byExtension.TryGetValue(System.IO.Path.GetExtension(path), out var loader)
            ? loader
            : throw new NotSupportedException($"nothing loads {path}");

    internal static EngineObject View(EngineObject asset, Type type)
    {
        foreach (var (from, to, make) in views)
            if (type.IsAssignableFrom(to) && from.IsInstanceOfType(asset))
                return make(asset);
        return null;
    }

    /// <summary>The part that needs no engine object; runs on any thread.</summary>
    public virtual object Prepare(string path, Stream file) => ReadAll(file);

    protected static byte[] ReadAll(Stream file)
    {
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>The rest, on the main thread.</summary>
    public abstract EngineObject Create(AssetSource source, object prepared);
}

/// <summary>What a loader may ask while it creates.</summary>
public sealed class AssetSource
{
    internal Func<string, Type, EngineObject> Find;

    public string Path { get; internal init; }

    /// <summary>Another asset, kept as long as this one; null when there is none.</summary>
    public EngineObject Load(string path, Type type) => Find(path, type);

    public T Load<T>(string path) where T : EngineObject => Find(path, typeof(T)) as T;
}
