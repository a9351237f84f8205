namespace App.Data.Models;

/// <summary>How the phone app sees the user whose page is open.</summary>
public class PersonalHomePageNaMsg
{
    /// <summary>An <see cref="AccountState"/>.</summary>
    public int user_status;
    public int is_block, is_private, follow_status;

    /// <summary>Both follow each other.</summary>
    public bool IsFriend;

    /// <summary>Their page may be shown.</summary>
    public bool IsNormal => user_status is 100 or 200 or 300 && !IsBlock;
    public bool IsBlock => is_block == 1;
    public bool IsPrivate => is_private == 1;
    public bool IsFollow => follow_status == 1;
}
