using System.Numerics;

namespace KivoroGame;

/// <summary>Two fingers that come together show the whole board, for as long as they stay.</summary>
public class LudoSwitchCamSizeCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    /// <summary>Pixels of a window as wide as the design. The wheel moves its fingers only a little.</summary>
    const float Begins = -10, Width = 1080, WheelFactor = 1.8f;

    bool isActive, isPinch;

    /// <summary>While a board is to be seen.</summary>
    public void ActiveCtrl() => isActive = true;

    public override void OnUpdate()
    {
        if (!isActive || LdCore.CurMap?.CamController is not { } cameras || Input.TouchCount == 1)
            return;
        if (Input.TouchCount != 2)
        {
            EndPinch();
            return;
        }
        Touch one = Input.GetTouch(0), other = Input.GetTouch(1);
        float step = Vector2.Distance(one.Position, other.Position) - Vector2.Distance(one.Position - one.Delta, other.Position - other.Delta);
        step *= Width / Screen.Width * (one.IsFromWheel ? WheelFactor : 1);
        if (!isPinch && step < Begins)
        {
            isPinch = true;
            cameras.SetFingerSwitchCameraActive();
        }
        if (isPinch)
            cameras.UpdateFingerSwitchCameraSize(step);
    }

    void EndPinch()
    {
        if (isPinch)
            LdCore.CurMap?.CamController?.SetFingerSwitchCameraDisable();
        isPinch = false;
    }

    public void DeActiveCtrl()
    {
        EndPinch();
        isActive = false;
    }
}
