using App.Data.Models;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>The page of a single post, event or thing.</summary>
public class BuzzSituationModuleEntry : SceneModuleEntry
{
    readonly BuzzSituationModel m_Model;

    /// <summary>Ends when the page is covered: an answer for it comes too late then.</summary>
    Lifetime _showing = new();

    BuzzSituationCtrl m_Ctrl;

    public BuzzSituationModuleEntry(string sceneName, string jsonParams, string containerId) : base(sceneName, jsonParams, containerId)
    {
        if (!string.IsNullOrEmpty(jsonParams))
            m_Model = Json.Read<BuzzSituationModel>(jsonParams);
    }

    protected override SceneWorld World => Game.BuzzWorld;

    protected override void OnSceneMade(SceneObject scene) { }

    public override void OnResume()
    {
        base.OnResume();
        _showing = new();
        GetMessage();
    }

    void GetMessage()
    {
        int waiting = NativeLoadingWidget.Instance.ShowLoading();
        var asking = new Lifetime();
        asking.OnEnd(() => NativeLoadingWidget.Instance.HideLoading(waiting));
        _showing.OnEnd(asking.End);
        var shown = _showing;
        NetManager.Instance.BuzzSituationNet.GetBuzzKivMessage(m_Model?.kivIndexType ?? 0, m_Model?.kivIndexId, m_Model?.kivIndexUserId,
            (success, post) =>
            {
                asking.End();
                if (!shown.HasEnded)
                    OnAnswer(success ? post : null);
            });
    }

    void OnAnswer(BuzzKivPostModel post)
    {
        if (post == null)
        {
            UIManager.Instance.ShowUI(UIType.CommonNetErrorPanel, (System.Action)GetMessage, true);
            return;
        }
        UIManager.Instance.CloseUI(UIType.CommonNetErrorPanel);
        m_Ctrl = new();
        m_Ctrl.Init(m_Model, post);
    }

    public override void OnPause()
    {
        _showing.End();
        UIManager.Instance.CloseUI(UIType.CommonNetErrorPanel);
        m_Ctrl?.Dispose();
        m_Ctrl = null;
        base.OnPause();
    }
}

public class BuzzSituationCtrl
{
    public enum RelationStatusType { UnAttention, Attention }

    public AvatarInfo m_AvatarInfo;
    public Camera m_MainCam;
    public BuzzKivPostModel m_Post;
    public BuzzSituationModel m_Model;

    public void Init(BuzzSituationModel model, BuzzKivPostModel post)
    {
        (m_MainCam, m_AvatarInfo, m_Post, m_Model) = (Camera.Main, DataManager.GetAvatarInfo(post?.UserId), post, model);
        UIManager.Instance.ShowUI(UIType.BuzzSituationMainPanel, post, model);
    }

    public void Dispose() => UIManager.Instance.CloseUI(UIType.BuzzSituationMainPanel);
}
