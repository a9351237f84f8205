/*
 * Runs the search for a user who was called back, by overriding parts of FloatingBaseMatchingNode:
 * the panel, the request, and where the result is kept. StartMatching first gets the microphone
 * for voice, then sends the request; a good answer goes to OnStarted, anything else through Refuse
 * to the start page.
 */
using Boot.Module.Floating.MVC.Model;

/// <summary>For who was called back to the boats: it looks for somebody like those whom the phone has told of.</summary>
public class FloatingRecallMatchingNode : FloatingBaseMatchingNode
{
    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.RecallMatchingNode;

    protected override UIType Panel => UIType.FloatingRecallMatchingPanel;

    public override void OnCreate()
    {
        base.OnCreate();
        // Shows the toast and stays, where FloatingMatchingNode also goes home.
        Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingMatchFailed, static () => UIManager.Instance.ShowMessageWithKey("world_floating_searching_toast_retry"));
        FloatingBusinessTrackHelper.ExposePageFloatingRecallMatchingPanel();
    }

    protected override void StartMatching() => Life.Play(async () =>
    {
        if (_routeType == FloatingConst.Voice && !await FloatingAuthorizationHelper.RequestAuthorizationMicrophone("FloatingScene"))
        {
            Refuse("world_floating_homepage_toast_permissions");
            return;
        }
        // Without entry params, gender and language go out as null.
        var asked = Model?.EnterFloatingParams;
        Net?.StartFloatingRecallMatch(Life, _routeType, asked?.Gender, asked?.Language, BaiscService.BoopLanguage, answer =>
        {
            if (answer.IsGood)
                OnStarted(answer.Value);
            else
                Refuse("world_floating_homepage_toast_nobody");
        });
    });

    void Refuse(string why)
    {
        // Permission and answer both take time; if the user has left by then, HomeNode must not be
        // pushed over the newer screen.
        if (!IsNodeActive())
            return;
        UIManager.Instance.ShowMessageWithKey(why);
        Push(FloatingBusinessNodeType.HomeNode, null);
    }

    /// <summary>
    /// Kept apart from TheMatchWasSuccessful and SuggestRobot, which FloatingMatchingNode resets.
    /// </summary>
    protected override void Found(bool isFound) => Model.TheRecallMatchWasSuccessful = isFound;

    protected override void Suggest(SuggestRobot robot) => Model.TheRecallMatchSuggestRobot = robot;
}
