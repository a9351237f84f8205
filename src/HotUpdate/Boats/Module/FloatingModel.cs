using System.Collections.Generic;
using Boot.Module.Floating.MVC.Model;

namespace HotUpdate.Application.Module.Floating.MVC.Model;

/// <summary>What is known from the page's opening to its end. Whoever learns something writes it here.</summary>
public class FloatingModel
{
    /// <summary>How the page was opened.</summary>
    public FloatingMsg.EnterFloatingParams EnterFloatingParams = new();
    public FloatingMsg.FloatingEnvironmentInfo FloatingEnvironmentInfo;

    /// <summary>The present meeting; null outside one.</summary>
    public FloatingMsg.FloatingStateInfo CurrentFloatingStateInfo;

    /// <summary>The route of the present search, and the one that the start page began with.</summary>
    public int UserSelectedRouteType, HomePageRouteType;

    public bool TheMatchWasSuccessful, TheRecallMatchWasSuccessful;

    /// <summary>The partner's tags have come.</summary>
    public bool IsMatchingReason;
    public SuggestRobot SuggestRobot, TheRecallMatchSuggestRobot;
    public List<string> GreetingKeys = [];

    public FloatingMsg.FloatingCampaignInfo FloatingCampaignInfo;
    public FloatingActivityDesDialogMsg FloatingActivityDesDialogMsg;
    public FloatingCampaignScriptData CampaignScriptData;
    public RoleInfo SelfRoleInfo;
    public VoiceCategory SelfVoiceCategory;
    public bool IsRoleDrawAnimFinished, IsVoiceDrawAnimFinished;
}
