/*
 * Turns a look at one post or one person into a business node: Read takes the item and the gesture
 * out of the intent, and the base node is given the panel and the bubble to show. The post's node
 * also works between OnResume and OnPause, where it plays the post, counts its echoes and listens
 * for changes under one Lifetime. Counts are cached by post id and broadcast, so a panel can read
 * the last one or wait for the next.
 */
using System.Collections.Generic;
using Newtonsoft.Json.Linq;

public class MapSquareFocusNodeCreateData
{
    public SquareShowOffInfo SquareShowOffInfo;
    public GestureType GestureType;
    public bool NeedOpenEchoDetailPanel;
}

public class MapSquareUserFocusNodeCreateData
{
    public SquareUserInfo SquareUserInfo;
    public GestureType GestureType;
}

/// <summary>Near somebody who says something.</summary>
public class MapSquareFocusNode : SquareFocusNode<SquareShowOffInfo>
{
    /// <summary>
    /// Filled by good answers only. A post not yet counted reads as 0, just like one without
    /// echoes.
    /// </summary>
    readonly Dictionary<string, int> _EchoNumberCache = [];
    Lifetime life = new(), counting;

    public bool NeedOpenEchoDetailPanel { get; private set; }

    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.MapSquareFocusNode;
    protected override UIType Panel => UIType.SquareFocusPanel;

    SquareShowOffAgent Post => Agent as SquareShowOffAgent;

    protected override (SquareShowOffInfo, GestureType) Read(BusinessNodeIntent intent)
    {
        // Intent and extra may both be missing; the item is then null, the gesture the enum's
        // default, and no echo panel is wanted.
        var data = intent?.GetExtraWithDefault<MapSquareFocusNodeCreateData>(SquareFocus.Post, null);
        NeedOpenEchoDetailPanel = data?.NeedOpenEchoDetailPanel ?? false;
        return (data?.SquareShowOffInfo, data?.GestureType ?? default);
    }

    protected override void ShowBubble(bool isShown) => (Agent?.View as SquareShowOffView)?.SetBubbleActive(isShown);

    public override void OnNewIntent(BusinessNodeIntent intent)
    {
        MapSquareBusinessTrackHelper.AfClickShowOff();
        base.OnNewIntent(intent);
    }

    public override void OnResume()
    {
        base.OnResume();
        // Without an agent nothing is entered. OnPause checks the agent too before it broadcasts
        // the exit.
        if (Agent == null)
            return;
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.square_particulars_page);
        // OnPause has ended the last lifetime, so each resume needs a new one, made before the
        // request and the listener that hang on it.
        life = new();
        RequestEchoNumberById(MDataInfo.ShowOffId);
        EchoNumbers.Hear(life, (id, _) =>
        {
            if (id == MDataInfo.ShowOffId)
                RequestEchoNumberById(id);
        });
        // Only the user's own post opens the panel by itself. The flag isn't cleared here, so a
        // later resume opens it again until Read sets it anew.
        if (NeedOpenEchoDetailPanel && DataManager.IsMe(MDataInfo.UserId))
            OpenEchoDetailPanel("match_result");
        CurrentShowOffPlayOnce();
    }

    public override void OnPause()
    {
        life.End();
        CloseSquareUI(UIType.EchoSquareDetailPanel, true);
        if (Agent != null)
        {
            CurrentShowOffStopVoice();
            Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.square_particulars_page);
        }
        base.OnPause();
    }

    public void CurrentShowOffPlayOnce() => Post?.PlayShowOffOnce(true);

    public void CurrentShowOffStopVoice() => Post?.StopShowOffVoice();

    public void OpenEchoDetailPanel()
    {
        MapSquareBusinessTrackHelper.ClickEchoBtn();
        OpenEchoDetailPanel("show_off_avatar_echo");
    }

    void OpenEchoDetailPanel(string source) => UIManager.Instance.ShowUI(UIType.EchoSquareDetailPanel, MDataInfo.ShowOffId, MDataInfo.UserId, source);

    public int GetCachedEchoNumberById(string showOffId) => _EchoNumberCache.GetValueOrDefault(showOffId);

    void RequestEchoNumberById(string showOffId) => MapSquareNet.RequestEchoNumberById(life.Instead(ref counting), showOffId, answer =>
    {
        // A failed answer keeps the cached count and broadcasts nothing.
        if (!answer.IsGood)
            return;
        // A missing number counts as 0: an answer with echo_num 5 and no unread_num caches 5 and
        // broadcasts 5 and 0.
        int count = _EchoNumberCache[showOffId] = (int?)answer.Value["echo_num"] ?? 0;
        Messenger.Broadcast(MsgType.FocusRefreshEchoNumber, showOffId, count, (int?)answer.Value["unread_num"] ?? 0);
    });
}

/// <summary>Near somebody without a post.</summary>
public class MapSquareUserFocusNode : SquareFocusNode<SquareUserInfo>
{
    public override SquareBusinessNodeType NodeType => SquareBusinessNodeType.MapSquareUserFocusNode;
    protected override UIType Panel => UIType.SquareUserFocusPanel;

    protected override (SquareUserInfo, GestureType) Read(BusinessNodeIntent intent) =>
        intent?.GetExtraWithDefault<MapSquareUserFocusNodeCreateData>(SquareFocus.Person, null) is { } data ? (data.SquareUserInfo, data.GestureType) : default;

    protected override void ShowBubble(bool isShown) => (Agent?.View as SquareUserView)?.SetBubbleActive(isShown);
}
