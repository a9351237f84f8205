namespace KivoroGame;

/// <summary>Shakes the phone, unless the user doesn't want it.</summary>
public class LudoVibrationCtr(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    public bool IsVibrationEnabled { get; set; } = true;

    public void LudoRequestVibrateService(VibrateNativeService.VibrationLevel level)
    {
        if (IsVibrationEnabled)
            VibrateNativeService.RequestVibrateService(level);
    }
}
