/// <summary>A room's chat group, as the login to it answers.</summary>
public class ChatInfo
{
    public string group_id;

    /// <summary>1 when the user has muted it.</summary>
    public int mute;

    /// <summary>Above 0 while the group is silenced.</summary>
    public long forbidden_time;

    public string gid;
}
