using System;
using System.Globalization;

/// <summary>How long one has to wait for a creature, and smaller things about them.</summary>
public static class PlimmoHelper
{
    /// <summary>Ready to be called; its grade is known; not even that.</summary>
    public const int Ready = 1, Graded = 2, Secret = 3;

    const string Over = "00:00:00";
    static readonly TimeSpan Half = TimeSpan.FromHours(12);

    /// <summary>To try things with.</summary>
    static readonly string[] assetIds = ["creature_mochi", "creature_pip", "creature_ribbit", "creature_puff", "creature_berry", "creature_boo", "creature_acorn", "creature_rusty", "creature_flops"];

    static int index;
    static string assetId;

    static PlimmoHelper() => TestReset.Register(static () => (index, assetId) = (0, null));

    public static (int Stage, string Text) GetCountdown(DateTimeOffset future, DateTimeOffset read)
    {
        var now = Time.Clock.GetUtcNow();
        return Tell(now < read ? Secret : now < future ? Graded : Ready, future - now);
    }

    /// <summary>Where nobody has said when the grade is told, it is twelve hours before.</summary>
    public static (int Stage, string Text) GetCountdown(DateTimeOffset future)
    {
        var left = future - Time.Clock.GetUtcNow();
        return Tell(left >= Half ? Secret : left > TimeSpan.Zero ? Graded : Ready, left);
    }

    static (int Stage, string Text) Tell(int stage, TimeSpan left) => (stage, stage == Ready ? Over : string.Format(CultureInfo.InvariantCulture, "{0:D2}:{1:D2}:{2:D2}", left.Hours, left.Minutes, left.Seconds));

    /// <summary>One creature after the other; null before the first.</summary>
    public static string GetAssetId(bool needNext)
    {
        if (needNext)
            assetId = assetIds[index++ % assetIds.Length];
        return assetId;
    }

    /// <summary>Fills its parent.</summary>
    public static void Reset(RectTransform rect)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (default, new(1), new(0.5f));
        rect.AnchoredPosition = rect.SizeDelta = default;
        (rect.LocalRotation, rect.LocalScale) = (System.Numerics.Quaternion.Identity, System.Numerics.Vector3.One);
    }

    public static ServiceBusCaller.AsyncService StartTrace(string sceneName, string bizType, string bizPage, string bizModule) => PersonalHomePageHelper.StartTrace(sceneName, bizType, bizPage, bizModule);

    public static void StopTrace() => PersonalHomePageHelper.StopTrace();
}
