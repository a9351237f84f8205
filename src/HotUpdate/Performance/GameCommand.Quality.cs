/*
 * Commands for trying out performance by hand: one slows drawing down, one sets how much of the
 * window is drawn, and the others write measurements or ratings to the log. Measuring the
 * qualities changes the level for a while and then returns to the one found at the start.
 */
using System;
using System.ComponentModel;
using Script.Benchmark;

public static partial class GameCommand
{
    [Description("Every picture takes so many milliseconds longer; the quality may follow, also in a walk")]
    public static void Burden(float milliseconds)
    {
        // The three settings stay after the command. Burden(0) takes the added time away again but
        // doesn't restore the first two.
        Runtime.KeepsQuality = false;
        Drawing.FramesPerPicture = 1;
        Drawing.Burden = TimeSpan.FromMilliseconds(milliseconds);
    }

    [Description("What this machine is rated, and how it draws")]
    public static void DescribeDevice()
    {
        QualitySettingMgr.GetDeviceInfoAndTable();
        Log.Warning($"{DeviceFacts.Current.Model}: {DynamicPerformanceUtility.GetCurrentDeviceLevel()}, models of {QualitySettingMgr.Instance.GetAssetQualityLevelStr()}, "
            + $"light of {QualitySettingChanger.GetCurrentQualityName()}, {ScreenResolutionChanger.ResolutionString} pixels");
    }

    [Description("So much of the window's width and height is drawn, from 0 to 1")]
    public static void DrawPart(float factor) => ScreenResolutionChanger.ChangeScreenResolutionByFactor(factor);

    [Description("What each draw takes of this picture")]
    public static void MeasureSteps()
    {
        const int pictures = 20;
        // Measure gives seconds, so 0.0123 is written as 12.3 ms. Invariant keeps the decimal
        // point whatever the machine's language is.
        Log.Warning(FormattableString.Invariant($"One picture: {Drawing.Measure(pictures) * 1000:0.0} ms"));
        foreach (var (step, seconds) in Drawing.MeasureSteps(pictures))
            Log.Warning(FormattableString.Invariant($"{seconds * 1000:0.00} ms {step}"));
    }

    [Description("What this picture takes in each quality")]
    public static void MeasureQualities()
    {
        const int pictures = 8;
        var now = DynamicPerformanceUtility.GetCurrentQualityLevel();
        // Runs from Low to Super and leaves out None; with 8 pictures each that is 32 in all.
        for (var level = QualityLevel.Low; level <= QualityLevel.Super; level++)
        {
            Take(level);
            Log.Warning(FormattableString.Invariant($"{level}: {Drawing.Measure(pictures) * 1000:0.0} ms, {Drawing.DrawCount} draws, {Drawing.TriangleCount} triangles"));
        }
        Take(now);

        static void Take(QualityLevel level)
        {
            // Goes past SetUserSettingQualityType, so the user's stored choice isn't touched. The
            // message has to follow, as it makes listeners take up the level before the measuring.
            DynamicPerformanceUtility.SetCurrentQualityLevel(level);
            Messenger.Broadcast(MsgType.Performance_NeedUpdateQuality_Event);
        }
    }
}
