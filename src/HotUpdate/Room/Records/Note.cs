namespace App.Data.Models;

/// <summary>A note on a board, as panels show it.</summary>
public class Note
{
    public string id, txt;
    public int anonymity;
    public string color, time, nickName, spacepos, userid;
    public int status;
    public string space_uniq_pos;
    public bool canPlace, IsEmpty, IsNew;
    public InterActionResultMsg flower_opt_res;
    public string note_board_owner_userid;
}
