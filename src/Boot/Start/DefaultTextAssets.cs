using Engine;
using framework.common;
using framework.resourcemgr;

/// <summary>Font and emoji that texts use when they name none. Their handles stay held.</summary>
static class DefaultTextAssets
{
    static AssetHandleWrapper font, emoji;

    static DefaultTextAssets() => TestReset.Register(static () =>
    {
        font = emoji = null;
        FontAsset.Default = null;
        SpriteAsset.Default = null;
    });

    public static void Install(string fontPath, string emojiPath)
    {
        font = ResourcesMgr.LoadAssetSyncByHandle<FontAsset>(fontPath);
        if (font.GetAssetObject<FontAsset>() is { } loadedFont)
            FontAsset.Default = loadedFont;
        // A large picture, which no text of the start needs.
        emoji = ResourcesMgr.LoadAssetAsyncByHandle<SpriteAsset>(emojiPath);
        if (!emoji.IsValid)
            return;
        emoji.Completed += static loaded =>
        {
            if (loaded.GetAssetObject<SpriteAsset>() is { } loadedEmoji)
                SpriteAsset.Default = loadedEmoji;
        };
    }
}
