namespace KivoroFramework;

/// <summary>Stands for a page that isn't there; its button leaves.</summary>
public class DefaultFaultPanel : UIPanelViewRef<APP.DefaultFaultPanelRef>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnReturn.OnClick.Add(Return);
    }

    public override void OnClose()
    {
        viewRef.BtnReturn.OnClick.Remove(Return);
        base.OnClose();
    }

    static void Return() => NAModuleMgr.Instance.PopModule(null);
}
