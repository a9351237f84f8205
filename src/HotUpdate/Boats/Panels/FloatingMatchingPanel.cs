/*
 * Passes the waiting time with tips that change at an interval, and now and then puts an offer in
 * their place: to join the other route as well, or to talk to the suggested robot. Update decides
 * at each interval which of the three comes next, in that order. An offer is a lifetime of its
 * own, held in one field; ending it, by button or by time, brings the tip label back and lets
 * Update go on.
 */
using Boot.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>Tips while nobody has come yet, and an offer for evenings on which that takes long.</summary>
public class FloatingMatchingPanel : FloatingBasePanel<APP.FloatingMatchingPanelRef, FloatingBaseMatchingNode>
{
    /// <summary>
    /// The first two are compared with the index of the coming tip: at 3, the tips 0, 1 and 2 have
    /// been shown.
    /// </summary>
    const int BeforeOtherRoute = 3, BeforeMachine = 4, TipsBetweenOffers = 3;
    const float OfferSeconds = 10, ThanksSeconds = 5;

    static readonly string[] _tipKeysList =
    [
        "world_floating_searching_content_01", "world_floating_searching_content_02", "world_floating_searching_content_03", "world_floating_searching_content_05",
        "world_floating_searching_content_safety", "world_floating_searching_content_09", "world_floating_searching_content_10",
    ];

    int _tipIndex, _sinceLastAIGuideTipCount;
    float _timer;
    bool _hasShownRouteAppendGuide, _hasShownMatchAIGuide, _isToggleOn;

    /// <summary>As long as it lasts, the tips wait.</summary>
    Lifetime offer;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Music(viewRef.BtnMusic, viewRef.MusicOn, viewRef.MusicOff);
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.QuitMatching());
        viewRef.BtnMatchNo.OnClick.Add(() =>
        {
            FloatingBusinessTrackHelper.ClickMatchAIGuideNoBtn(_isToggleOn);
            offer?.End();
        });
        viewRef.BtnMatchYes.OnClick.Add(() =>
        {
            FloatingBusinessTrackHelper.ClickMatchAIGuideYesBtn(_isToggleOn);
            CurrentNode?._StartMatchingAI();
            offer?.End();
        });
        // Once this is on, Update makes no more offers of the robot.
        viewRef.Toggle.OnValueChanged.Add(on => _isToggleOn = on);
        viewRef.BtnNo.OnClick.Add(() =>
        {
            FloatingBusinessTrackHelper.FloatingAdditionalRouteClicks(false);
            offer?.End();
        });
        viewRef.BtnYes.OnClick.Add(() =>
        {
            FloatingBusinessTrackHelper.FloatingAdditionalRouteClicks(true);
            // Kept because the reply comes later: a refusal must end the offer that was answered,
            // not one that has taken its place since.
            var mine = offer;
            CurrentNode?._StartMatchingOtherRoute(Life.Guard<bool>(isSo =>
            {
                if (isSo)
                    Offer(viewRef.TipText, Text("world_floating_searching_content_appends_start"), ThanksSeconds);
                else
                    mine.End();
            }));
        });
        viewRef.RouteAppendGuide.SceneObject.SetActive(false);
        viewRef.MatchAIGuide.SceneObject.SetActive(false);
        viewRef.BtnCampaign.SceneObject.SetActive(false);
        ShowCurrentTip();
        // Without parameters this is null, and both comparisons below give false.
        int? way = FloatingMdu.Model.EnterFloatingParams?.EnterType;
        FloatingBusinessTrackHelper.ExposePageFloatingMatchingPanel(way == 1, way == 0);
    }

    void ShowCurrentTip()
    {
        _timer = 0;
        viewRef.TipText.Text = Text(_tipKeysList[_tipIndex]);
        // Points at the coming tip, not the visible one, and after the last begins again at 0.
        _tipIndex = (_tipIndex + 1) % _tipKeysList.Length;
    }

    void Update()
    {
        // During an offer the timer is not advanced, but not reset either. It is still over the
        // interval when the offer ends, so the next Update moves on at once.
        if (offer is { HasEnded: false } || (_timer += Time.Delta) < FloatingConst.UpdateMatchingTipsIntervalTime)
            return;
        var model = FloatingMdu.Model;
        // Made once at most. If the conditions fail at this index, the tips simply go on and it is
        // tried again on the next round.
        if (_tipIndex == BeforeOtherRoute && !_hasShownRouteAppendGuide && !model.TheMatchWasSuccessful
            && FloatingMdu.FloatingCtrlGroup.FloatingDataCtrl.CheckIfUserCanJoinOtherRoutes(model.UserSelectedRouteType))
        {
            _hasShownRouteAppendGuide = true;
            FloatingBusinessTrackHelper.FloatingAdditionalRouteExposure();
            string other = Text(model.UserSelectedRouteType == FloatingConst.Text ? "world_floating_homepage_unlock_type_voice" : "world_floating_homepage_unlock_type_message");
            Offer(viewRef.RouteAppendGuide, Text("world_floating_searching_content_appends").Replace("%s", other), OfferSeconds);
            return;
        }
        // The first offer waits for index 4. After it, passes are counted from 0: the first and
        // second show a tip, and the third reaches 3 and may offer again.
        bool isTime = _hasShownMatchAIGuide ? ++_sinceLastAIGuideTipCount >= TipsBetweenOffers : _tipIndex == BeforeMachine;
        if (isTime && !_isToggleOn && !model.TheMatchWasSuccessful && model.SuggestRobot != null)
        {
            OfferMachine(model.SuggestRobot.NickName);
            return;
        }
        ShowCurrentTip();
    }

    void Offer(Label shown, string text, float seconds)
    {
        // Has to come first: the end of the former offer makes the tip label visible, which the
        // next line undoes.
        Life.Instead(ref offer);
        viewRef.TipText.SceneObject.SetActive(false);
        shown.Text = text;
        shown.SceneObject.SetActive(true);
        // The label shown can be the tip label itself, as with the thanks. Hiding before showing
        // leaves it visible; the other way round it would vanish.
        offer.OnEnd(() =>
        {
            shown.SceneObject.SetActive(false);
            viewRef.TipText.SceneObject.SetActive(true);
        });
        // The timer must end this offer, whatever the field holds by then.
        var mine = offer;
        offer.After(seconds, mine.End);
    }

    void OfferMachine(string name)
    {
        FloatingBusinessTrackHelper.ShowMatchAIGuide();
        // Read before it is set below, so the toggle is missing from the first offer and there
        // from the second on.
        viewRef.Toggle.SceneObject.SetActive(_hasShownMatchAIGuide);
        (_hasShownMatchAIGuide, _sinceLastAIGuideTipCount) = (true, 0);
        Offer(viewRef.MatchAIGuide, Text("world_floating_searching_content_ai_choices_title").Replace("%s", name), OfferSeconds);
    }
}

/// <summary>
/// Behaves just like its base; only the type differs.
/// </summary>
public class FloatingRecallMatchingPanel : FloatingMatchingPanel;
