using System;

namespace KivoroGame;

/// <summary>Something is awaited, and meanwhile nothing else can be pressed. Several may wait at once.</summary>
public class LudoCommonWaitingCtrl(LudoMdu mdu) : LudoBaseCtrl(mdu)
{
    int showWaitingCount;

    public override void Init() => Life.OnEnd(() =>
    {
        if (showWaitingCount > 0)
            UIManager.Instance.HideLoading();
    });

    public void ShowWaiting()
    {
        showWaitingCount = Math.Max(showWaitingCount, 0) + 1;
        if (showWaitingCount == 1)
            UIManager.Instance.ShowLoading();
    }

    public void HideWaiting()
    {
        if (--showWaitingCount == 0)
            UIManager.Instance.HideLoading();
    }
}
