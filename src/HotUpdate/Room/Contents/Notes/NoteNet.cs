/*
 * Sends the requests of note boards and passes the answers to NoteDataModule or to a callback.
 * Pages are read with life.Fetch, which continues from the stored page mark and calls back only on
 * success. Writing goes through Ask, which reports failure as well, with a null reply. Posting
 * stores its note here; after a delete, cover or fold the caller updates the store itself.
 */
using System;
using System.Collections.Generic;
using DovFramework;
using static ServiceBusCaller;

/// <summary>What boards of notes ask of the servers.</summary>
public class NoteNet
{
    const string Path = "api/proxy/userspace/note_v2/";
    const int NotAFriend = 11223, Blocked = 11222;

    static NoteDataModule Data => DataManager.Instance.NoteDataModule;

    /// <summary>The next page of a board, once it is known; the first one when there is none yet.</summary>
    public void StartGetNoteListUrl(Lifetime life, string userId, Action<NoteListMsg> back)
    {
        // 0 for a board without a mark, which asks for the first page. The mark is sent as it
        // stands, so whether there is more has to be checked before the call.
        long last = Data.NormalNotePageId.GetValueOrDefault(userId);
        life.Fetch<NoteListMsg>(Path + "list", new { space_id = userId, last_id = last, target_userid = userId, dashboard = 0 }, answer =>
        {
            if (!answer.IsGood)
                return;
            // The board and its panel may both have asked for it.
            if (Data.NormalNotePageId.GetValueOrDefault(userId) == last)
                Data.SetNoteList(answer.Value, userId, last == 0);
            // Runs even when the page was not stored, because then another answer has already
            // moved the mark and the store.
            back(answer.Value);
        });
    }

    /// <summary>Of one's own notes that don't hang on the board. Calls back once they are known.</summary>
    public void GetPackUpNoteList(Lifetime life, Action back) => life.Fetch<NoteListMsg>(Path + "packuplist", new { last_id = Data.FoldNotePageId }, answer =>
    {
        if (!answer.IsGood)
            return;
        // The mark that was sent is still in the store here; SetFoldNoteList uses it to tell a
        // first page from a later one.
        Data.SetFoldNoteList(answer.Value, DataManager.GetMyUid());
        back();
    });

    /// <summary>
    /// Calls back with the stored note, or with null after a message has told the user why.
    /// </summary>
    public void PostNote(string toSpaceId, string content, string color, bool anonymous, string userId, Action<Note> back) => Ask<NoteMsg>("add", new()
    {
        ["personal_space_id"] = toSpaceId, ["content"] = content, ["color"] = color, ["target_userid"] = userId, ["anonumous"] = anonymous ? 1 : 0,
    }, (msg, error) =>
    {
        if (msg == null)
        {
            // Two codes have texts of their own. Otherwise the server's message is passed as the
            // key, or the general network text when it is empty.
            UIManager.Instance.ShowMessageWithKey((int)error.code switch
            {
                NotAFriend => "kzone_personalspace_space_toast_notfriendfornotesboard",
                Blocked => "global_relationship_toast_blacked_operatefailed",
                _ => string.IsNullOrEmpty(error.msg) ? "global_networkerrorpage_network_popup_error" : error.msg,
            });
            back(null);
            return;
        }
        // Msg2Info doesn't carry flower_opt_res, so it is copied by hand. IsNew keeps the note
        // when a first page is merged later.
        var note = NoteDataModule.Msg2Info(msg, userId);
        (note.IsNew, note.flower_opt_res) = (true, msg.flower_opt_res);
        Data.AddNote(note, userId);
        back(note);
    });

    public void PostCoverNote(string noteId, bool isCover, Action<bool> back) => Change("cover", new() { ["note_id"] = noteId, ["set"] = isCover ? 1 : 0 }, back);

    /// <summary>Who may write on one's board.</summary>
    public void PostChangeNotePermissionFun(bool onlyFriends, Action<bool> back) =>
        Ask<PostChangeNotePermissionMsg>("onlyfriend", new() { ["set"] = onlyFriends ? 1 : 0 }, (reply, _) => back(reply != null));

    public void DeleteNote(string noteId, Action<bool> back) => Change("delete", new() { ["note_id"] = noteId }, back);

    /// <summary>Takes a note off one's board, or puts it back.</summary>
    public void UpdateNoteItem(string noteId, bool isFolded, Action<bool> back) => Change("update", new() { ["note_id"] = noteId, ["show_type"] = isFolded ? 1 : 0 }, back);

    /// <summary>The new ones have been read.</summary>
    public void ConsumeNoteBadge() => HttpRequest.HttpPostRequest("api/userspace/badge/notedel", new Dictionary<string, object>());

    public ServiceBusCaller.AsyncService ResetNote() => HttpRequest.HttpPostRequest("api/userspace/note/reset", new Dictionary<string, object>());

    /// <summary>
    /// Success means a valid reply with a result; what the result says isn't looked at.
    /// </summary>
    static void Change(string what, Dictionary<string, object> parameters, Action<bool> back) => Ask<CoverNoteMsg>(what, parameters, (reply, _) => back(reply != null));

    /// <summary>
    /// Hands over either the result with a default error, or null with the error. T must be a class
    /// so that null can stand for failure.
    /// </summary>
    static void Ask<T>(string what, Dictionary<string, object> parameters, Action<T, RemoteError> back) where T : class =>
        HttpUtility.CommonHttpPostRequestWithError<T>(Path + what, parameters).completedResult +=
            reply => back(reply.IsValid ? reply.Result : null, reply.IsValid ? default : reply.Error);
}

/// <summary>
/// Also the reply type of delete and update, where Change only tests whether there is one.
/// </summary>
public class CoverNoteMsg
{
    public string note_id, owner;
}

/// <summary>
/// Holds nothing, since its arrival alone tells success.
/// </summary>
public class PostChangeNotePermissionMsg;

public partial class NetManager
{
    public NoteNet NoteNet { get; } = new();
}
