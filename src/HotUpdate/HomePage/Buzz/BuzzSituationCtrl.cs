using KivoroFramework;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>Shows one piece of somebody's activity, for as long as its page is in front.</summary>
public class BuzzSituationCtrl
{
    /// <summary>How the viewer stands to its owner.</summary>
    public enum RelationStatusType { UnAttention, Attention }

    public void Init(BuzzSituationModel model, BuzzKivPostModel post) => UIManager.Instance.ShowUI(UIType.BuzzSituationMainPanel, post, model);

    public void Dispose() => UIManager.Instance.CloseUI(UIType.BuzzSituationMainPanel);
}
