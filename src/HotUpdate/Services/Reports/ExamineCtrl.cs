/// <summary>Prepares reviews of content. Sending them is the host's business by now.</summary>
public class ExamineCtrl
{
    /// <summary>
    /// This and the typed methods below all hand over to Fill. The parameter type ties each kind of
    /// review to its own record at compile time.
    /// </summary>
    public ExamineKivRequest ExamineActivityGroup(ExamineKivRequest request, ExamineKivRequest.AuditContentActivityGroup content) => Fill(request, content);
    public ExamineKivRequest ExamineKiv(ExamineKivRequest request, ExamineKivRequest.AuditContentKiv content) => Fill(request, content);
    public ExamineKivRequest ExamineLetsKiv(ExamineKivRequest request, ExamineKivRequest.AuditContentLetsKiv content) => Fill(request, content);
    public ExamineKivRequest ExaminePaperToss(ExamineKivRequest request, ExamineKivRequest.AuditContentPaperToss content) => Fill(request, content);
    public ExamineKivRequest ExamineReplyPaperToss(ExamineKivRequest request, ExamineKivRequest.AuditContentReplyPaperToss content) => Fill(request, content);
    public ExamineKivRequest ExamineReplyExchange(ExamineKivRequest request, ExamineKivRequest.AuditContentReplyExchange content) => Fill(request, content);
    public ExamineKivRequest ExamineVote(ExamineKivRequest request, ExamineKivRequest.AuditContentVote content) => Fill(request, content);

    public void DoExamine(ExamineKivRequest request) { }

    /// <summary>
    /// Changes the request it is given and returns that same object, so a request used twice keeps
    /// only the last content. When either argument is null it logs an error, leaves the request as
    /// it was and returns null, which callers have to check for.
    /// </summary>
    static ExamineKivRequest Fill(ExamineKivRequest request, ExamineKivRequest.AuditContent content)
    {
        if (request == null || content == null)
        {
            YLog.Error("ExamineKivRequest || auditContent can not be null in ExamineKivRequest !!");
            return null;
        }
        // The content goes in as JSON text, not as a nested object.
        request.auditContent = Json.Write(content);
        return request;
    }
}
