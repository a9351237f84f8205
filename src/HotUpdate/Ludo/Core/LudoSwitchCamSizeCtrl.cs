using System.Numerics;

namespace KivoroGame;

/// <summary>Two fingers that come together show the whole board, for as long as they stay.</summary>
public class LudoSwitchCamSizeCtrl(LdCore core)
{
    /// <summary>Pixels of a window as wide as the design. The wheel moves its fingers only a little.</summary>
    const float Begins = -10, Width = 1080, WheelFactor = 1.8f;

    bool isPinch;

    public void OnUpdate()
    {
        if (core.Cameras == null || Input.TouchCount == 1)
            return;
        if (Input.TouchCount != 2)
        {
            DeActiveCtrl();
            return;
        }
        Touch one = Input.GetTouch(0), other = Input.GetTouch(1);
        float step = Vector2.Distance(one.Position, other.Position) - Vector2.Distance(one.Position - one.Delta, other.Position - other.Delta);
        step *= Width / Screen.Width * (one.IsFromWheel ? WheelFactor : 1);
        if (!isPinch && step < Begins)
        {
            isPinch = true;
            core.Cameras.SetFingerSwitchCameraActive();
        }
        if (isPinch)
            core.Cameras.UpdateFingerSwitchCameraSize(step);
    }

    public void DeActiveCtrl()
    {
        if (isPinch)
            core.Cameras.SetFingerSwitchCameraDisable();
        isPinch = false;
    }
}
