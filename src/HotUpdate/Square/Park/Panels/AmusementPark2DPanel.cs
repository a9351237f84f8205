/*
 * Shows a still picture in place of the drawn people. The request messages hide it on failure and
 * show it on success, while a check in each frame sizes it once, as soon as picture and screen are
 * wide enough.
 */
using System;

namespace KivoroFramework;

/// <summary>A picture of the park for devices that had better not draw people.</summary>
public class AmusementPark2DPanel : SquareBasePanel<APP.AmusementPark2DPanelRef, AmusementParkWaitInputNode>
{
    const float Narrowest = 20, NarrowestScreen = 301, HeightByWidth = 802f / 702;

    bool _setImageFinish;

    public override void OnAwake()
    {
        base.OnAwake();
        Life.Hear(MsgType.RequestSquareDataFailed, () => Show(false));
        Life.Hear(MsgType.RequestSquareDataSucceed, () => Show(true));
        Life.EachFrame(FitPicture);
    }

    void Show(bool isOn) => viewRef.Bg.SceneObject.SetActive(isOn);

    void FitPicture()
    {
        float width = viewRef.Bg.Rect.Rect.Width;
        if (_setImageFinish || width < Narrowest || Screen.Width < NarrowestScreen)
            return;
        _setImageFinish = true;
        // Height follows width: 351 wide gives 351 * 802 / 702 = 401 high.
        viewRef.Bg.Rect.SetSize(1, MathF.Round(width * HeightByWidth));
    }
}
