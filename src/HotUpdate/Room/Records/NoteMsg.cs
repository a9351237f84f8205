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

/// <summary>A page of a board.</summary>
public class NoteListMsg
{
    public System.Collections.Generic.List<NoteMsg> note_list;

    /// <summary>Where the next page begins; below 0 there is none.</summary>
    public string last_id;
    public string cover_id;
    public bool has_new_note;
    public string owner;
}
