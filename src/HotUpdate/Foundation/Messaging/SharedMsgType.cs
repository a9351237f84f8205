/// <summary>
/// Holds one message id, 2147483646, one below the largest int.
/// </summary>
public static class SharedMsgType
{
    public static readonly int AvatarTimelineEvent = int.MaxValue - 1;
}
