namespace Framework;

/// <summary>What happens to the avatar besides its pose.</summary>
public class SkillTrackAvatar : TimelineTrack;

/// <summary>A note for whoever moves the avatar: whether it may walk from here on.</summary>
public class SkillEventAvatarMovable : TimelineEvent
{
    public bool isMovable = true;
}
