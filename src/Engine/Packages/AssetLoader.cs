using System;
using System.Collections.Generic;
using System.Text;

namespace Engine;

/// <summary>Turns the bytes of one kind of file into an engine object.</summary>
public abstract class AssetLoader
{
    static readonly Dictionary<string, AssetLoader> byExtension = new(StringComparer.OrdinalIgnoreCase);
    static readonly List<(Type From, Type To, Func<EngineObject, EngineObject> Make)> views = [];

    static AssetLoader()
    {
        Register(new TemplateLoader(), ".prefab");
        Register(new TextLoader(), ".txt", ".json", ".bytes", ".mask");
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
    public virtual object Prepare(string path, byte[] bytes) => bytes;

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

/// <summary>A file as it is.</summary>
public sealed class TextAsset(byte[] bytes) : EngineObject
{
    string text;

    public byte[] Bytes => bytes;

    public string Text => text ??= Encoding.UTF8.GetString(bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? bytes.AsSpan(3) : bytes);
}

sealed class TextLoader : AssetLoader
{
    public override EngineObject Create(AssetSource source, object prepared) => new TextAsset((byte[])prepared);
}

sealed class TemplateLoader : AssetLoader
{
    public override object Prepare(string path, byte[] bytes) =>
        Newtonsoft.Json.Linq.JObject.Parse(Encoding.UTF8.GetString(bytes));

    public override EngineObject Create(AssetSource source, object prepared)
    {
        var reader = new TemplateReader(source.Path, source.Load);
        var template = reader.Read((Newtonsoft.Json.Linq.JObject)prepared);
        foreach (var problem in reader.Problems)
            Log.Error(problem);
        return template;
    }
}
