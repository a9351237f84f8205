/*
 * Holds a loaded file's bytes and decodes them as UTF-8 when the text is first asked for.
 */
using System;
using System.Text;

namespace Engine;

/// <summary>A file as it is.</summary>
public sealed class TextAsset(byte[] bytes) : EngineObject
{
    string text;

    public byte[] Bytes => bytes;

    /// <summary>
    /// Skips the three-byte UTF-8 mark, which would otherwise stay as an invisible first character.
    /// </summary>
    public string Text => text ??= Encoding.UTF8.GetString(bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? bytes.AsSpan(3) : bytes);
}

sealed class TextLoader : AssetLoader
{
    public override EngineObject Create(AssetSource source, object prepared) => new TextAsset((byte[])prepared);
}
