/// <summary>Reports and reviews for the whole run.</summary>
public class ReportExamineMdu : Singleton<ReportExamineMdu>
{
    public ReportCtrl MReportCtrl { get; } = new();
    public ExamineCtrl MExamineCtrl { get; } = new();
}
