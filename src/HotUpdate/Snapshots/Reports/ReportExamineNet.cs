/// <summary>Asks the server to review what a user made.</summary>
public class ReportExamineNet
{
    const int TimeOut = 10;

    public class ExamineRequestBean
    {
        public string businessId, panoramaUrl;
    }

    public void ExamineRequest(string businessId, string panoramaUrl)
    {
        if (string.IsNullOrEmpty(businessId))
            YLog.Error($"businessId cannot be null in ExamineRequest,businessId={businessId}.");
        else if (string.IsNullOrEmpty(panoramaUrl))
            YLog.Error($"panoramaUrl cannot be null in ExamineRequest,panoramaUrl={panoramaUrl}.");
        else
            HttpRequest.HttpPostRequest("api/proxy/audit/business/panorama/ship/save",
                new ExamineRequestBean { businessId = businessId, panoramaUrl = panoramaUrl }, TimeOut);
    }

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
    public ReportExamineNet ReportExamineNet { get; } = new();
}
