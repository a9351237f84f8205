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
    const UIType Question = UIType.CommonDialogPanel2;

    public void Init()
    {
        UIManager.Instance.ShowUI(UIType.QualitySettingPanel);
        SystemEventManager.Instance.AddAction(CloseQuestion);
    }

    /// <summary>Its question goes with it.</summary>
    public void Dispose()
    {
        SystemEventManager.Instance.RemoveAction(CloseQuestion);
        UIManager.Instance.CloseUI(Question);
        UIManager.Instance.CloseUI(UIType.QualitySettingPanel);
    }

    /// <summary>The back key answers the question first, then leaves the page.</summary>
    static bool CloseQuestion()
    {
        if (UIManager.Instance.GetUI(Question) is not { IsLeaving: false } question)
            return false;
        return question.OnEscape();
    }
}
