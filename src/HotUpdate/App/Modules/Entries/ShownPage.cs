namespace HotUpdate.Application.NAModuleManage;

/// <summary>
/// A page that stands only while it is in front: <see cref="Show"/> builds it anew each time, and all that was begun on <see cref="Front"/>
/// ends when another page covers it or it closes.
/// </summary>
/// <typeparam name="T">What it was opened with.</typeparam>
public abstract class ShownPage<T>(string sceneName, string jsonParams, string containerId) : QuietModuleEntry(sceneName, jsonParams, containerId)
    where T : class, new()
{
    /// <summary>What can't be read leaves the defaults.</summary>
    protected T Opened { get; set; } = Read(jsonParams);

    /// <summary>While the page is in front. Answers to what it asked come no later.</summary>
    protected Lifetime Front { get; private set; }

    protected abstract void Show();

    public sealed override void OnResume()
    {
        Front?.End();
        Front = Life.Part();
        Show();
    }

    public sealed override void OnPause() => Front?.End();

    static T Read(string json)
    {
        try
        {
            return string.IsNullOrEmpty(json) ? new() : Json.Read<T>(json) ?? new();
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            YLog.Error(e, $"A page was opened without a {typeof(T).Name}");
            return new();
        }
    }
}
