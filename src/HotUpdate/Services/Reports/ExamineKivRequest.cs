/*
 * Describes a review request and the records that can travel in it. ExamineCtrl writes one record
 * derived from AuditContent as JSON into auditContent; the other strings are set by the caller. No
 * attribute maps the field names, so renaming one can change the JSON.
 */
using System.Collections.Generic;

/// <summary>Asks for a review of something a user made.</summary>
public class ExamineKivRequest
{
    public string processKey, businessId, userId, startTs;

    /// <summary>JSON of one of the records below.</summary>
    public string auditContent;

    public string associatedContentId, callUrl, extendString;

    /// <summary>
    /// Has no fields and only gives ExamineCtrl.Fill a common type to accept.
    /// </summary>
    public abstract class AuditContent;

    public abstract class AuditContentOfKiv : AuditContent
    {
        public string kivId, kivVersion, kivPosition, pushTime, userNickName;
    }

    public class AuditContentKiv : AuditContentOfKiv
    {
        public List<ContentBean> content;
    }

    /// <summary>
    /// Not an AuditContent itself, so it reaches a request only inside the list of AuditContentKiv.
    /// </summary>
    public class ContentBean
    {
        public string subContent, subContentId;
        public int type;
    }

    public class AuditContentReplyExchange : AuditContentOfKiv
    {
        public string exchangeTimeUserId, exchangeTimeUserNickName, content, contentId;
        public int type;
    }

    public class AuditContentVote : AuditContentOfKiv
    {
        /// <summary>
        /// A list here, though the replies and paper tosses have a plain string of the same name.
        /// The single text stands beside it in the textValue fields.
        /// </summary>
        public List<ContentVoteBean> content;
        public string textValueContent, textValueContentId;
        public int textValueContentType;
    }

    public class ContentVoteBean
    {
        public string selectValueContent, selectValueContentId;
        public int selectValueContentType;
    }

    public class AuditContentActivityGroup : AuditContentOfKiv
    {
        public string content, contentId;
        public int type;
        public string associatedGroupId, associatedGroupName;
        public int associatedGroupType;
    }

    public class AuditContentPaperToss : AuditContentOfKiv
    {
        public string content, contentId;
        public int type;
    }

    public class AuditContentReplyPaperToss : AuditContentOfKiv
    {
        public string paperTossUserid, paperTossUserNickName, content, contentId;
        public int type;
    }

    /// <summary>
    /// Derives from AuditContent directly because it has its own letsKiv ids, and so declares
    /// pushTime and userNickName itself.
    /// </summary>
    public class AuditContentLetsKiv : AuditContent
    {
        public string letsKivId, letsKivPosition, pushTime, userNickName, activityName, activityDetails, activityStartTime, activityEndTime;
        public int chatType, type;
    }
}
