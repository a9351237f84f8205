/*
 * Carries a friend's names, picture and relation as plain fields, without behaviour of its own.
 */
namespace App.Data.Models;

/// <summary>One friend as the host keeps it.</summary>
public class GetFriendInfo
{
    public string nickname;
    public string notename;
    public string profile;
    public string friends_userid;
    public int friends_status;
    /// <summary>
    /// A bool here, whereas user_info has its is_bff as an int.
    /// </summary>
    public bool is_bff;
    public long bff_at;
    public int disturb_status;
    public int dis_reminder;
    public string apose;
    public int is_have_groups;
    public int block_status;
    public int follow_status;
    public int followed_status;
}
