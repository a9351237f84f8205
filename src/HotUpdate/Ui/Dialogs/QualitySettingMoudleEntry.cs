namespace HotUpdate.Application.NAModuleManage;

/// <summary>The page of the picture quality: its panel is open while the page is in front.</summary>
public class QualitySettingMoudleEntry(string sceneName, string jsonParams, string containerId) : NABaseModuleEntry(sceneName, jsonParams, containerId)
{
    QualitySettingCtrl m_Ctrl;

    public override void OnEnter() { }

    public override void OnResume()
    {
        m_Ctrl = new();
        m_Ctrl.Init();
    }

    public override void OnPause()
    {
        m_Ctrl?.Dispose();
        m_Ctrl = null;
    }

    public override void OnExit() { }

    public virtual void OnAdditiveSceneOpen() { }

    public virtual void OnAdditiveSceneClose() { }
}

public class QualitySettingCtrl
{
    public void Init() => UIManager.Instance.ShowUI(UIType.QualitySettingPanel);

    public void Dispose() => UIManager.Instance.CloseUI(UIType.QualitySettingPanel);
}
