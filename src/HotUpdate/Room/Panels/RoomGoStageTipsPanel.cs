using System;

namespace KivoroFramework;

/// <summary>A tip after which something goes on, whichever way it is closed.</summary>
public class RoomGoStageTipsPanel : UIPanelViewRef<APP.RoomGoStageTipsPanelRef>
{
    Action _Callback;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ChaButton.OnClick.Add(OnClickClose);
        viewRef.ConfirmBtn.OnClick.Add(OnClickClose);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _Callback = args is [Action callback, ..] ? callback : null;
    }

    void OnClickClose()
    {
        Close();
        _Callback?.Invoke();
    }
}
