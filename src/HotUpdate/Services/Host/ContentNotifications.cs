/*
 * Notifications that fill themselves from a JSON payload when constructed. A missing text becomes
 * null and a missing block flag false, but a missing number throws.
 */
using System;
using Newtonsoft.Json.Linq;

/// <summary>Somebody was blocked, or no longer is.</summary>
public class BlockStatusDidChangeNotification(JToken content)
{
    public string userId = (string)content["userid"];
    public bool isBlocked = (bool?)content["block_status"] ?? false;
}

public class ContentDeleteSuccessNotification
{
    public string contentId;

    public ContentDeleteSuccessNotification(JToken content)
    {
        // Logs the failure and passes it on, so no half-built notification gets out. A payload
        // that merely lacks the key does not come here; contentId is then null.
        try
        {
            contentId = (string)content["contentId"];
        }
        catch (Exception e)
        {
            YLog.Error(e, nameof(ContentDeleteSuccessNotification));
            throw;
        }
    }
}

/// <summary>Either count is new, never both.</summary>
public class ContentUpdateCommentLikeCountNotification
{
    public string kivId, kivUserId;
    public int kivType;
    public int? commentCount, likeCount;

    public ContentUpdateCommentLikeCountNotification(JToken content, bool isLike)
    {
        kivId = (string)content["kiv_index_id"];
        kivUserId = (string)content["kiv_index_userid"];
        kivType = (int)content["kiv_index_type"];
        // The other count stays null, which tells "not reported" from a real 0.
        if (isLike)
            likeCount = (int)content["likeCount"];
        else
            commentCount = (int)content["comment_count"];
    }
}
