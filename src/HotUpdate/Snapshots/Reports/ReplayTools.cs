/*
 * Replays reviews and reports from text files that hold one JSON document per line. The review
 * readers share one loop: it parses a line as a request, parses that request's auditContent again
 * as the kind's own type, lets ExamineCtrl fill the request and hands the result to DoExamine.
 * Both tools reach their controllers through the ReportExamineMdu singleton.
 */
using System;
using System.IO;
using static ExamineKivRequest;

/// <summary>Has reviews prepared again that were written down, each a line of JSON.</summary>
public static class ExamineTool
{
    static ExamineCtrl Reviews => ReportExamineMdu.Instance.MExamineCtrl;

    public static void ReadActivityGroup(string path) => Read<AuditContentActivityGroup>(path, Reviews.ExamineActivityGroup);
    public static void ReadKiv(string path) => Read<AuditContentKiv>(path, Reviews.ExamineKiv);
    public static void ReadLetsKiv(string path) => Read<AuditContentLetsKiv>(path, Reviews.ExamineLetsKiv);
    public static void ReadPaperToss(string path) => Read<AuditContentPaperToss>(path, Reviews.ExaminePaperToss);
    public static void ReadReplyExchange(string path) => Read<AuditContentReplyExchange>(path, Reviews.ExamineReplyExchange);
    public static void ReadReplyPaperToss(string path) => Read<AuditContentReplyPaperToss>(path, Reviews.ExamineReplyPaperToss);
    public static void ReadVote(string path) => Read<AuditContentVote>(path, Reviews.ExamineVote);

    /// <summary>
    /// A line is passed over without a log when it parses to null or when fill returns null. An
    /// exception stops the loop, with the earlier lines already handed on.
    /// </summary>
    static void Read<T>(string path, Func<ExamineKivRequest, T, ExamineKivRequest> fill)
    {
        foreach (string line in File.ReadLines(path))
            if (Json.Read<ExamineKivRequest>(line) is { } request && fill(request, Json.Read<T>(request.auditContent)) is { } filled)
                Reviews.DoExamine(filled);
    }
}

/// <summary>The same for reports.</summary>
public static class ReportTool
{
    static ReportCtrl Reports => ReportExamineMdu.Instance.MReportCtrl;

    /// <summary>
    /// Here a line is the reported content itself, not a request around it, so it is parsed once.
    /// </summary>
    public static void ReadLetsKiv(string path, string reportedUserId)
    {
        foreach (string line in File.ReadLines(path))
            if (Json.Read<ReportLetsKiv>(line) is { } content)
                Reports.Report(ReportProcessKey.Kiv_GroupActivities_Report_Text, content, reportedUserId);
    }

    public static string[] ReadReplyExchange(string path) => File.ReadAllLines(path);

    public static void ReadAR(string reportedUserId) => Reports.ReportAR(reportedUserId);
}
