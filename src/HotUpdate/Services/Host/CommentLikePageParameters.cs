/// <summary>The content whose comments and likes are shown.</summary>
public class CommentLikePageParameters
{
    public int KivIndexType;
    public string KivIndexId, KivIndexUserId, PreviousPage, BuzzId, EventId, TransInfo, CreateTime, BuzzTopicId;
    public int ContentType, Scene;
    public string SelectTab, RealSpaceId;
}
