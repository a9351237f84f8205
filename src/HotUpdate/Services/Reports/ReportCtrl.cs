/*
 * Builds the route object for the host's report page and sends it through NativeManager. Report
 * puts a single record under its process key with CreateDic and passes it to DoReportNewer, which
 * writes the record as JSON into a ReportClass. DoReportMulti and DoReportUserAndContent take
 * finished data instead, and all of them end in Open.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>Opens the host's report page.</summary>
public class ReportCtrl
{
    const string Content = "REPORT_CONTENT";

    /// <summary>
    /// Null content makes CreateDic return null, and DoReportNewer then returns without opening a
    /// page.
    /// </summary>
    public void Report<T>(
        ReportProcessKey processKey, T reportContent, string reportedUserId, string businessCode = "", string reportedScene = null,
        string reportType = Content, string reportedUserName = null) where T : BaseReportContentModel =>
        DoReportNewer(CreateDic(processKey.ToString(), reportContent), reportedUserId, reportedUserName, businessCode, reportedScene, reportType);

    /// <summary>
    /// Passes an empty record rather than null, because null would keep the page from opening.
    /// </summary>
    public void ReportAR(string reportedUserId) => Report(ReportProcessKey.User_Report, new BaseReportContentModel(), reportedUserId, "ar");

    public void ReportARContent(string reportedUserId) =>
        Report(ReportProcessKey.Dynamics_Report_Multielement, new BaseReportContentModel(), reportedUserId, "ar");

    /// <summary>Reports the first entry only.</summary>
    public void DoReportNewer<T>(
        Dictionary<string, T> contents, string reportedUserId, string reportedUserName, string businessCode, string reportedScene = null, string reportType = Content)
        where T : BaseReportContentModel
    {
        if (contents is not { Count: > 0 })
            return;
        // With a dictionary from CreateDic there is just one entry. A caller that passes several
        // shouldn't rely on which comes first, as Dictionary promises no order.
        var (key, content) = contents.First();
        var report = new ReportClass
        {
            routePath = ServiceDefine.ReportRoute,
            @params = new()
            {
                reportedType = reportType,
                processKey = key,
                reportedUserId = reportedUserId,
                reportedUserName = reportedUserName,
                reportedScene = reportedScene ?? "",
                reportedContent = Json.Write(content),
                businessCode = businessCode,
            },
        };
        Open(report);
        // The check spares writing the whole report as JSON again when nobody listens to debug
        // output.
        if (Log.DebugSink != null)
            YLog.Debug("Snapshot--Report in SnapshotHelper--->" + Json.Write(report));
    }

    public void DoReportMulti(MultiReportDataClass data)
    {
        var report = new MultiReportClass { routePath = ServiceDefine.MultiReportRoute, @params = data };
        Open(report);
        YLog.Error("DoReportMulti in --->" + Json.Write(report));
    }

    public void DoReportUserAndContent(ReportDataClass data) =>
        Open(new ReportUserAndContentClass { routePath = ServiceDefine.ReportRoute, @params = data });

    /// <summary>Null without content.</summary>
    public static Dictionary<string, T> CreateDic<T>(string type, T content) where T : BaseReportContentModel =>
        content == null ? null : new() { [type] = content };

    /// <summary>
    /// Takes object because the route classes passed here are of different types.
    /// </summary>
    static void Open(object route) => NativeManager.SendNativeService(ServiceConstant.PageRouterService, ServiceConstant.OpenPageAction, route);
}
