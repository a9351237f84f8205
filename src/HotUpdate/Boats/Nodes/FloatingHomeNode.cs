/*
 * Runs the start screen: it fetches the environment and the campaign's tip, brings in the seagull,
 * and sends the user on to a search. OnCreate may go straight on to matching; OnResume sets up
 * listeners, panel and boats again for each stay in front, tied to Front. Answers are stored in
 * Model, from where the panel is refreshed. The route methods and the OnRoute shortcut lead to
 * MatchingNode with the route in the intent.
 */
using System.Collections.Generic;
using System.Threading.Tasks;
using Boot.Module.Floating.MVC.Model;
using Newtonsoft.Json.Linq;

/// <summary>The start page: one's own boat on the water, and a seagull that knows what is on tonight.</summary>
public class FloatingHomeNode : FloatingBaseBusinessNode
{
    const float AtOnce = float.MaxValue;

    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.HomeNode;

    public override void OnCreate()
    {
        base.OnCreate();
        FetchCampaignTip();
        // InitNode has no case for OnRoute and opens this screen, which then pushes the search, so
        // the start page lies beneath it. Without a route the pattern fails and the user stays
        // here.
        if (Model.EnterFloatingParams is { EnterType: FloatingMsg.EnterFloatingParams.OnRoute, RouteType: { } route })
        {
            Model.HomePageRouteType = route;
            Push(FloatingBusinessNodeType.MatchingNode, FloatingBaseMatchingNode.On(route));
        }
    }

    void FetchCampaignTip()
    {
        if (Campaign != null)
            Net.GetFloatingCampaignTipInfo(Life, Campaign, answer =>
            {
                // A failed answer clears the tip rather than leaving an older one; if it is also
                // IsUnknown, that happens without a log entry.
                Model.FloatingActivityDesDialogMsg = answer.IsGood ? answer.Value : null;
                if (!answer.IsGood && !answer.IsUnknown)
                    YLog.Error("GetFloatingCampaignTipInfo failed");
            });
    }

    public override void OnResume()
    {
        base.OnResume();
        Front.Play(ShowSeagull);
        Front.HearHost(FloatingConst.XEventUserInformationCompletionResult, OnUserInformationCompletionResult);
        RefreshEnvironment();
        Front.HearHost("kProfileTagsUpdated", ProfileTagsUpdated);
        ShowBindUI(UIType.FloatingHomePanel);
        foreach (var type in new[] { UIType.FloatingCampaignScriptPanel, UIType.FloatingSelectCharacterPanel })
            UIManager.Instance.CloseUI(type);
        Boats.EnterStartState();
        Front.Pair(Ctrls.FloatingAvatarComponentCtrl.ShowTagView, Ctrls.FloatingAvatarComponentCtrl.HideTagView);
        Front.Hear(Ctrls.FloatingNpcCtrl.OnClickNpc, OnClickNpc);
        Front.OnEnd(Ctrls.FloatingNpcCtrl.HideMessage);
    }

    void RefreshEnvironment()
    {
        UIManager.Instance.ShowLoading(false, false);
        // A part of Front: the loading sign goes when the answer comes, or with Front if the
        // screen is left before that.
        var asking = Front.Part();
        asking.OnEnd(UIManager.Instance.HideLoading);
        Net.GetFloatingEnvironmentInfo(asking, answer =>
        {
            asking.End();
            if (!answer.IsGood)
            {
                FloatingNet.ShowWhy(answer);
                Pop();
                return;
            }
            // UpdateUI is passed nothing, so the model has to hold the new values first.
            Model.FloatingEnvironmentInfo = answer.Value;
            UIManager.Instance.GetUI<FloatingHomePanel>(UIType.FloatingHomePanel).Alive()?.UpdateUI();
        });
    }

    async Task ShowSeagull()
    {
        // Front is taken once, so the checks after the awaits ask about the stay on screen in
        // which this began, even if Front has been renewed since.
        var (front, seagull) = (Front, Ctrls.FloatingNpcCtrl);
        if (Campaign is not { } campaign)
        {
            seagull.HideNpc();
            return;
        }
        await seagull.ShowNpc();
        if (front.HasEnded)
            return;
        FloatingBusinessTrackHelper.ShowNpc(campaign);
        if (!FloatingDiskCacheHelper.CheckFirstCampaignBubbleDisplay(campaign))
        {
            await seagull.PlayAnimaFlyIn(-1, AtOnce, false);
            return;
        }
        await seagull.PlayAnimaFlyInWithNotice(-1, AtOnce, false);
        // Voice has its own text; any other campaign, Script for one, gets the couple text.
        if (!front.HasEnded)
            seagull.Advertise(
                campaign == FloatingActivityType.Voice ? "world_floating_homepage_activity_voice_tips" : "world_floating_homepage_activity_couple_tips",
                () => ShowFloatingActivityDesDialog(false), FloatingConst.LongBubbleDisplayTime, true);
    }

    void OnClickNpc(Transform seagull)
    {
        Ctrls.FloatingNpcCtrl.HideMessage();
        ShowFloatingActivityDesDialog(false);
        FloatingBusinessTrackHelper.ClickNpc(Campaign);
    }

    void OnUserInformationCompletionResult(JToken body)
    {
        // A null body, a missing field and false all stop here.
        if ((bool?)body?["completed"] != true)
            return;
        RefreshEnvironment();
        UIManager.Instance.ShowMessageWithKey("world_floating_homepage_lock_toast_succeed");
    }

    void ProfileTagsUpdated(JToken body)
    {
        // Tags of another user, or a body without a tags array, are ignored.
        if (body?["tags"] is not JArray tags || (string)body["userid"] != DataManager.GetMyUid())
            return;
        DataManager.GetMyModel().tags = Json.Read<List<user_info.Tag>>(tags);
        // Hidden and shown again only after the model has the new tags, so that the view can pick
        // them up.
        Ctrls.FloatingAvatarComponentCtrl.HideTagView();
        Ctrls.FloatingAvatarComponentCtrl.ShowTagView();
    }

    public void PushVoiceRouteMatchingNode() => PushMatchingNode(FloatingConst.Voice);

    public void PushTextRouteMatchingNode() => PushMatchingNode(FloatingConst.Text);

    void PushMatchingNode(int routeType)
    {
        Go(FloatingBusinessNodeType.MatchingNode, FloatingBaseMatchingNode.On(routeType));
        Model.HomePageRouteType = routeType;
        NativeManager.SendNativeEvent(FloatingConst.KUserStartFloatingMatch, new { routeType });
    }

    public void ShowIntroducePanel()
    {
        Ctrls.FloatingNpcCtrl.HideMessage();
        ShowBindUI(UIType.FloatingIntroducePanel);
    }

    public void ShowUserInfoCompletionPanel() => NativeUtil.OpenUserInfoCompletaionPage();
}
