using App.Data.Models;

namespace KivoroFramework;

/// <summary>
/// Where a new post is made: somebody types or speaks a few words, their avatar acts them out, and the post goes to everybody.
/// </summary>
public partial class ShowOffMainPanel : UIPanelViewRef<APP.ShowOffMainPanelRef>
{
    /// <summary>Which of the panels below is open.</summary>
    public enum PanelState { None, Voice, Prop, Suit }

    internal ShowOffWorkFlowState _curWorkFlowState;
    internal ShowOffInputStateEnum _curState = ShowOffInputStateEnum.None;
    internal PanelState _curPanelState;
    internal ShowOffOpenParam _openParam;

    /// <summary>The post as far as it is made.</summary>
    internal ShowOffInfos curInfo;

    /// <summary>1 was spoken, 0 typed.</summary>
    internal int _showOffType;
}
