/*
 * Passes the time of a search with tips that change every few seconds, and now and then puts an
 * offer in their place: to search the other route as well, or to talk to a machine. Update drives
 * it all through _UpdateTips, which picks an offer or the next tip. Offer swaps the tip label for
 * the offer's label and stores a Lifetime in the offer field; while that lasts, Update does
 * nothing. The buttons end the Lifetime early, and its end brings the tips back. Two subclasses
 * supply the result and the robot from different fields of the model.
 */
using App.KivoroFramework.Extension;
using HotUpdate.Application.Module.Floating.MVC.Model;
using Boot.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>Tips while nobody has come yet, and offers for evenings on which that takes long.</summary>
public abstract class FloatingBaseMatchingPanel<TNode> : FloatingBasePanel<APP.FloatingMatchingPanelRef, TNode> where TNode : FloatingBaseMatchingNode
{
    /// <summary>
    /// The first two are compared with _tipIndex, which already points at the next tip: at 3, tips
    /// 0 to 2 have been shown. TipsBetweenOffers counts rounds of _UpdateTips, not seconds.
    /// </summary>
    const int BeforeOtherRoute = 3, BeforeMachine = 4, TipsBetweenOffers = 3, Throttle = 300;
    const float ExtraGuideDisplayDuration = 10, ThanksSeconds = 5;

    /// <summary>
    /// Order matters: a tip put in near the front shifts which ones are seen before the two offers.
    /// </summary>
    static readonly string[] _tipKeysList =
    [
        "world_floating_searching_content_01", "world_floating_searching_content_02", "world_floating_searching_content_03", "world_floating_searching_content_05",
        "world_floating_searching_content_safety", "world_floating_searching_content_09", "world_floating_searching_content_10",
    ];

    int _tipIndex, _sinceLastAIGuideTipCount;
    float _timer;
    bool _hasShownRouteAppendGuide, _hasShownMatchAIGuide, _isToggleOn;

    /// <summary>As long as something is offered, the tips wait.</summary>
    Lifetime offer;

    protected FloatingModel Model => FloatingMdu.Model;

    protected abstract bool IsFound { get; }

    /// <summary>A machine that would keep company meanwhile.</summary>
    protected abstract SuggestRobot Robot { get; }

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.RouteAppendGuide.SceneObject.SetActive(false);
        viewRef.MatchAIGuide.SceneObject.SetActive(false);
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.QuitMatching());
        viewRef.BtnYes.OnClick.AddThrottleListener(AppendRoute, Throttle);
        viewRef.BtnNo.OnClick.Add(() =>
        {
            FloatingBusinessTrackHelper.FloatingAdditionalRouteClicks(false);
            offer.End();
        });
        viewRef.Toggle.OnValueChanged.Add(isOn => _isToggleOn = isOn);
        viewRef.BtnMatchYes.OnClick.Add(() =>
        {
            FloatingBusinessTrackHelper.ClickMatchAIGuideYesBtn(_isToggleOn);
            CurrentNode?._StartMatchingAI();
            offer.End();
        });
        viewRef.BtnMatchNo.OnClick.Add(() =>
        {
            FloatingBusinessTrackHelper.ClickMatchAIGuideNoBtn(_isToggleOn);
            offer.End();
        });
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Music(viewRef.BtnMusic, viewRef.MusicOn, viewRef.MusicOff);
        ShowCurrentTip();
    }

    void ShowCurrentTip()
    {
        _timer = 0;
        // Shown first, then moved on, so the index is that of the tip to come; after the last one,
        // 6, it goes back to 0.
        viewRef.TipText.Text = Text(_tipKeysList[_tipIndex]);
        _tipIndex = (_tipIndex + 1) % _tipKeysList.Length;
    }

    void Update()
    {
        // Runs with no offer yet or with one that has ended. During an offer the timer stands
        // still as well.
        if (FloatingMdu?.Model != null && offer is not { HasEnded: false })
            _UpdateTips();
    }

    void _UpdateTips()
    {
        // An offer made below returns without resetting the timer, so the first frame after it has
        // ended passes here at once and shows the next tip.
        if ((_timer += Time.Delta) < FloatingConst.UpdateMatchingTipsIntervalTime)
            return;
        // At 5 seconds a tip this is reached about 15 seconds into the search. If the other route
        // can't be joined then, the tips go on and it is tried again a full round later.
        if (_tipIndex == BeforeOtherRoute && !_hasShownRouteAppendGuide && !IsFound
            && FloatingMdu.FloatingCtrlGroup.FloatingDataCtrl.CheckIfUserCanJoinOtherRoutes(Model.UserSelectedRouteType))
        {
            _ShowRouteAppendGuide();
            return;
        }
        if (_tipIndex == BeforeMachine && !_hasShownMatchAIGuide && !_isToggleOn && !IsFound && Robot != null)
        {
            _ShowMatchAIGuide(false);
            return;
        }
        // The count goes up just when the earlier conditions hold. The tip below is set even if an
        // offer has now begun; it waits hidden, and the timer starts again from 0.
        if (_hasShownMatchAIGuide && !_isToggleOn && Robot != null && ++_sinceLastAIGuideTipCount >= TipsBetweenOffers)
            _ShowMatchAIGuide(true);
        ShowCurrentTip();
    }

    /// <summary>In place of the tips until it ends, however it does.</summary>
    void Offer(Label shown, string text, float seconds)
    {
        Life.Instead(ref offer);
        shown.Text = text;
        shown.SceneObject.SetActive(true);
        viewRef.TipText.SceneObject.SetActive(false);
        offer.OnEnd(() =>
        {
            // The end can come when the labels are gone already, hence Alive.
            shown.Alive()?.SceneObject.SetActive(false);
            viewRef.TipText.Alive()?.SceneObject.SetActive(true);
        });
        offer.After(seconds, offer.End);
    }

    void _ShowRouteAppendGuide()
    {
        _hasShownRouteAppendGuide = true;
        FloatingBusinessTrackHelper.FloatingAdditionalRouteExposure();
        string other = Text(Model.UserSelectedRouteType == FloatingConst.Text ? "world_floating_homepage_unlock_type_voice" : "world_floating_homepage_unlock_type_message");
        Offer(viewRef.RouteAppendGuide, Text("world_floating_searching_content_appends").Replace("%s", other), ExtraGuideDisplayDuration);
    }

    void AppendRoute()
    {
        FloatingBusinessTrackHelper.FloatingAdditionalRouteClicks(true);
        // By the time the answer comes, the field may hold a later offer; a refusal must end the
        // one that was tapped and no other.
        var mine = offer;
        Life.Play(async () =>
        {
            // Without the microphone nothing is started, and the offer runs out by itself.
            if (await FloatingAuthorizationHelper.RequestAuthorizationMicrophone("FloatingScene") && !Life.HasEnded)
                CurrentNode?._StartMatchingOtherRoute(Life.Guard<bool>(isSo =>
                {
                    if (isSo)
                        ShowAppendingSuccessTip();
                    else
                        mine.End();
                }));
        });
    }

    void ShowAppendingSuccessTip()
    {
        Offer(viewRef.RouteAppendGuide, Text("world_floating_searching_content_appends_start"), ThanksSeconds);
        // They aren't turned on again, and needn't be: _hasShownRouteAppendGuide keeps the
        // question from being asked twice.
        viewRef.BtnYes.SceneObject.SetActive(false);
        viewRef.BtnNo.SceneObject.SetActive(false);
    }

    /// <param name="isAgain">Then it can be declined once and for all, and comes back a little sooner.</param>
    void _ShowMatchAIGuide(bool isAgain)
    {
        (_hasShownMatchAIGuide, _sinceLastAIGuideTipCount) = (true, 0);
        FloatingBusinessTrackHelper.ShowMatchAIGuide();
        viewRef.Toggle.Transform.Parent.SceneObject.SetActive(isAgain);
        Offer(viewRef.MatchAIGuide, Text("world_floating_searching_content_ai_choices_title").Replace("%s", Robot.NickName), ExtraGuideDisplayDuration);
        // After a repeat the timer has to run its full 5 seconds before the first round, while
        // after the first offer that round comes at once. Starting from 1 makes up for it: either
        // way the next offer comes about 10 seconds after the last; from 0 it would be 15.
        if (isAgain)
            offer.OnEnd(() => _sinceLastAIGuideTipCount = 1);
    }
}

public class FloatingMatchingPanel : FloatingBaseMatchingPanel<FloatingMatchingNode>
{
    protected override bool IsFound => Model.TheMatchWasSuccessful;
    protected override SuggestRobot Robot => Model.SuggestRobot;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // No parameters give null, and both flags are then false, as they are for 2 and 3. 1 is
        // EnterFloatingParams.Recall, and 0 is what EnterType holds if nothing has set it.
        int? way = Model.EnterFloatingParams?.EnterType;
        FloatingBusinessTrackHelper.ExposePageFloatingMatchingPanel(way == 1, way == 0);
    }
}

/// <summary>For who was called back.</summary>
public class FloatingRecallMatchingPanel : FloatingBaseMatchingPanel<FloatingRecallMatchingNode>
{
    protected override bool IsFound => Model.TheRecallMatchWasSuccessful;
    protected override SuggestRobot Robot => Model.TheRecallMatchSuggestRobot;
}
