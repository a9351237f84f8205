/// <summary>Asks the server to review what a user made.</summary>
public class ReportExamineNet
{
    /// <summary>
    /// Both posts share it, so a change here affects each of them.
    /// </summary>
    const int TimeOut = 10;

    public class ExamineRequestBean
    {
        public string businessId, panoramaUrl;
    }

    /// <summary>
    /// Both values are needed. If one is null or empty, that is logged and nothing is posted; the
    /// caller isn't told. RoomReportMgr.DoExamine relies on this when its snapshot yields no path.
    /// </summary>
    public void ExamineRequest(string businessId, string panoramaUrl)
    {
        // The checks run in order, so when both are empty only businessId is logged.
        if (string.IsNullOrEmpty(businessId))
            YLog.Error($"businessId cannot be null in ExamineRequest,businessId={businessId}.");
        else if (string.IsNullOrEmpty(panoramaUrl))
            YLog.Error($"panoramaUrl cannot be null in ExamineRequest,panoramaUrl={panoramaUrl}.");
        else
            HttpRequest.HttpPostRequest("api/proxy/audit/business/panorama/ship/save",
                new ExamineRequestBean { businessId = businessId, panoramaUrl = panoramaUrl }, TimeOut);
    }

    /// <summary>
    /// Only processKey is checked, and the other fields go out as they stand. The request itself
    /// must not be null.
    /// </summary>
    public void ExamineRequestKiv(ExamineKivRequest request)
    {
        if (string.IsNullOrEmpty(request.processKey))
            YLog.Error($"processKey cannot be null in ExamineRequest,processKey={request.processKey}.");
        else
            HttpRequest.HttpPostRequest("api/proxy/audit-outer/audit/add", request, TimeOut);
    }
}

public partial class NetManager
{
    /// <summary>
    /// It keeps no state between calls, so one instance can serve them all.
    /// </summary>
    public ReportExamineNet ReportExamineNet { get; } = new();
}

/// <summary>What is reviewed, as the server calls it.</summary>
public static class ReportExamineNet_Const
{
    /// <summary>
    /// Each value is its own identifier: Content_Kiv_Vote_Text holds "Content_Kiv_Vote_Text".
    /// Renaming a constant therefore changes its string too. Being const, the values are copied
    /// into assemblies that use them, which must be rebuilt after a change.
    /// </summary>
    public const string
        Content_Kiv_Idea_Video = nameof(Content_Kiv_Idea_Video),
        Content_Kiv_Idea_Text = nameof(Content_Kiv_Idea_Text),
        Content_Kiv_Idea_Picture = nameof(Content_Kiv_Idea_Picture),
        Content_Kiv_ExchangeTime_Picture = nameof(Content_Kiv_ExchangeTime_Picture),
        Content_Kiv_ReplyExchangeTime_Picture = nameof(Content_Kiv_ReplyExchangeTime_Picture),
        Content_Kiv_Vote_Text = nameof(Content_Kiv_Vote_Text),
        Content_Kiv_ActivityGroup_Text = nameof(Content_Kiv_ActivityGroup_Text),
        Content_Kiv_DisplayBoard_Text = nameof(Content_Kiv_DisplayBoard_Text),
        Content_Kiv_DisplayBoard_Picture = nameof(Content_Kiv_DisplayBoard_Picture),
        Content_Kiv_PaperToss_Picture = nameof(Content_Kiv_PaperToss_Picture),
        Content_Kiv_ReplyPaperToss_Picture = nameof(Content_Kiv_ReplyPaperToss_Picture),
        Content_Kiv_GroupActivities_Text = nameof(Content_Kiv_GroupActivities_Text),
        Content_Kiv_InteractiveBoardTitle_Text = nameof(Content_Kiv_InteractiveBoardTitle_Text),
        Content_Kiv_InteractiveBoardContent_Picture = nameof(Content_Kiv_InteractiveBoardContent_Picture),
        Content_Kiv_InteractiveBoardContent_Text = nameof(Content_Kiv_InteractiveBoardContent_Text);
}
