using System;

/// <summary>Below a post: say something to it, write something, or throw things at its avatar.</summary>
public partial class EchoBar : Behaviour
{
    EchoBarUIParam _uiParam;
    EchoBarServerData _echoBarServerData;

    [Runtime] public EKeyboardMicroType CurrentKeyboardMicroType = EKeyboardMicroType.None;

    /// <summary>Brings a cell to the middle, the first prop for -1. Owners call it before <see cref="InitEchoBar"/>.</summary>
    public void ResetEchoBar(int centerType, bool isTween, Action callback) { }

    /// <summary>May be called again for the next post.</summary>
    public void InitEchoBar(
        EchoBarUIParam uiParam, EchoBarServerData serverParam, EchoBarTrackHelper.EchoBarTrackData echoBarTrackData, LayerType layer,
        EchoBarTrackClickParma trackClickParma = null) => UpdateEchoBarParams(uiParam, serverParam);

    public void UpdateEchoBarParams(EchoBarUIParam uiParam, EchoBarServerData serverParam) => (_uiParam, _echoBarServerData) = (uiParam, serverParam);

    public void UpdateIsShowGuide(bool isShowGuide)
    {
        if (_uiParam != null)
            _uiParam.IsShowGuide = isShowGuide;
    }

    public void ForceNotificationBarActiveState(bool isActive) { }

    public void DestroyEchoBar() => EngineObject.Destroy(SceneObject);
}
