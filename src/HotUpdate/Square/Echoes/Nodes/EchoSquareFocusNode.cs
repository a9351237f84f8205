/*
 * Holds the stay near one post. Read unpacks what EchoFocus.TryPush put into the intent, and the
 * base class offers the post as MDataInfo and its figure as Agent. OnResume reports the visit,
 * reopens the detail panel if a flag in the model asks for it, and plays the post; OnPause
 * silences it and closes that panel.
 */
using Node = SquareBusinessNodeType;

/// <summary>Near one of those who answered, or the post itself: they act it out with their voice, and can be answered.</summary>
public class EchoSquareFocusNode : SquareFocusNode<EchoSquareShowOffInfo>
{
    public override Node NodeType => Node.EchoSquareFocusNode;
    protected override UIType Panel => UIType.EchoSquareFocusPanel;
    protected override Node Home => Node.EchoSquareWaitInputNode;

    public EchoSquareShowOffInfo CurShowOffInfo => MDataInfo;

    /// <summary>
    /// Null without an agent or with one of another kind, hence the null checks where it is used.
    /// </summary>
    SquareShowOffAgent Post => Agent as SquareShowOffAgent;

    /// <summary>
    /// Without data in the intent this gives a null post and the default gesture.
    /// </summary>
    protected override (EchoSquareShowOffInfo, GestureType) Read(BusinessNodeIntent intent) =>
        intent?.GetExtraWithDefault<EchoSquareFocusNodeCreateData>(CacheKeys.EchoSquareShowOffInfo, null) is { } data
            ? (data.SquareShowOffInfo, data.GestureType) : default;

    protected override bool GoNear(ISquareItemBase item, GestureType gesture) => EchoFocus.TryPush(SquareMdu.BusinessNodeManager, item, gesture);

    protected override void ShowBubble(bool isShown) => (Agent?.View as SquareShowOffView)?.SetBubbleActive(isShown);

    public override void OnResume()
    {
        base.OnResume();
        if (Agent == null)
            return;
        // True for the post itself. SquareDataCtr replaces the ShowOffId of an answer by its
        // EchoShowOffId, so that an answer isn't taken for it.
        EchoSquareBusinessTrackHelper.ClickEchoShowOff(CurShowOffInfo.ShowOffId == SquareMdu.Model.EnterEchoSquareParameters?.ShowOffId, CurShowOffInfo);
        if (SquareMdu.Model.FocusNodeEnterPersonalHomePageFromEchoDetailPanel)
        {
            // Put back first, so that the panel reopens once and not at each resume.
            SquareMdu.Model.FocusNodeEnterPersonalHomePageFromEchoDetailPanel = false;
            ShowEchoSquareDetailPanel();
        }
        Post?.PlayShowOffOnce(true);
    }

    public override void OnPause()
    {
        Post?.StopShowOffVoice();
        CloseSquareUI(UIType.EchoSquareDetailPanel, true);
        base.OnPause();
    }

    public void PopToEchoSquareWaitInputNode() => PopToMapSquareWaitInputNode();

    /// <summary>
    /// Does nothing before the answers are known or while the panel is open.
    /// </summary>
    public void ShowEchoSquareDetailPanel() => EchoSquareDetail.Show(SquareMdu);

    /// <param name="head">Stands above the bar.</param>
    /// <param name="showBubble">Of what they say; the keyboard needs its place.</param>
    public void SetEchoBar(EchoBar echoBar, SceneObject head, System.Action<bool> showBubble) =>
        new KivoroFramework.SquareFocusEcho(echoBar, SquareMdu, CurShowOffInfo.UniqueId, TargetWorldPosition)
        {
            Post = CurShowOffInfo, ShowBubble = showBubble, StopVoice = StopShowOffVoice,
            From = KivoroFramework.SayHiEchoBornPanel.BusinessFromType.EchoList, Page = "EchoSquare",
        }.Show(head);

    public void PlayShowOffOnce() => Post?.PlayShowOffOnce(true);

    public void StopShowOffVoice() => Post?.StopShowOffVoice();
}
