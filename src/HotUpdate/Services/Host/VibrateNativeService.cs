/*
 * Asks the host to vibrate, on either of two scales. Both overloads send the enum's number as
 * "type" through Send, and None is logged as an error instead of being sent.
 */
using System.Collections.Generic;

public static class VibrateNativeService
{
    /// <summary>
    /// The numbers are what the host receives, so the order must stay: StrengthTwoForMedium sends
    /// 2, just as Level2 does.
    /// </summary>
    public enum VibrateStrength { None, StrengthOneForSlight, StrengthTwoForMedium, StrengthThreeForStrong }

    public enum VibrationLevel { None, Level1, Level2, Level3, Level4, Level5, Level6 }

    public static void RequestVibrateService(VibrateStrength strength)
    {
        if (strength == VibrateStrength.None)
            YLog.Error("strength=VibrateStrength.None,Useless vibration levels!");
        else
            Send((int)strength);
    }

    public static void RequestVibrateService(VibrationLevel level)
    {
        if (level == VibrationLevel.None)
            YLog.Error("level=VibrationLevel.None,Useless vibration levels!");
        else
            Send((int)level);
    }

    static void Send(int type) => NativeManager.SendNativeService("VibrationService", "Vibration", new Dictionary<string, int> { ["type"] = type });
}
