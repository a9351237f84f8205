namespace Extension;

/// <summary>What its graphic shows and what it waits for; lets go of both when the object ends.</summary>
[AlwaysNotifyDestroy]
sealed class ImageCleanupListener : Component
{
    Graphic graphic;
    TextureCacheEntry shown, wanted;
    Lifetime again;

    public TextureCacheEntry Wanted => wanted;

    public static ImageCleanupListener Of(Graphic graphic)
    {
        var listener = graphic.GetOrAddComponent<ImageCleanupListener>();
        listener.Flags = ObjectFlags.Hidden | ObjectFlags.DontSave;
        listener.graphic = graphic;
        return listener;
    }

    public void Want(TextureCacheEntry entry)
    {
        again?.End();
        again = null;
        Exchange(ref wanted, entry);
    }

    /// <summary>After a pause, unless it wants something else by then.</summary>
    public void Again(int failures, System.Action load) => (again = new()).Again(failures, load);

    public void Show(TextureCacheEntry entry) => Exchange(ref shown, entry);

    void Exchange(ref TextureCacheEntry place, TextureCacheEntry entry)
    {
        var before = place;
        place = entry;
        if (before != null && before != shown && before != wanted)
            ImageExtension.Leave(before, graphic);
    }

    void OnDestroy()
    {
        Want(null);
        Show(null);
    }
}
