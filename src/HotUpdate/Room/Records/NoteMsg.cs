using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>A note as the server writes it.</summary>
public class NoteMsg
{
    [JsonProperty("id")] public string note_id;
    public string content, color;
    public int anonumous;
    public string nickname, userid, create_at, object_id;
    public int status;
    public InterActionResultMsg flower_opt_res;

    /// <summary>Of the board.</summary>
    public string owner;
}
