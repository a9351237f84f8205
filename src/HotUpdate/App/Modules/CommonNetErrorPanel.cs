using System;

namespace KivoroFramework;

/// <summary>In place of a page that couldn't be loaded. Its first argument tries again.</summary>
public class CommonNetErrorPanel : UIPanelViewRef<APP.CommonNetErrorPanelRef>
{
    Action retry;

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.ErrorBtn.OnClick.Add(() =>
        {
            var again = retry;
            Close();
            again?.Invoke();
        });
        viewRef.BackBtn.OnClick.Add(() => NAModuleMgr.Instance.PopModule(null));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        retry = args is [Action action, ..] ? action : null;
        viewRef.ErrorBtn.SceneObject.SetActive(retry != null);
    }
}
