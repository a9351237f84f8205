/// <summary>
/// Lists the poses that decide a picture's size and response field.
/// </summary>
public static class SnapshotPose
{
    public enum Pose { APose, ToyCardAPose, HasState, EmptyState, Head, PublishHead, GroupChat, CollocationAPose, StateShare, Sit }
}
