/*
 * Covers the notes of a room from the data module to the board and the pages that show them.
 * Written and Sent build the same note in its local and its server form, and Board lines the
 * latter up newest first. Write takes the path of a new note, first into NoteDataModule and then
 * by broadcast to the board, while Read prepares a room, a user and a note list for the panels.
 * Choose then works a note's menu by clicking through two panels, with server and host answers
 * replaced by handlers.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using KivoroFramework;
using Newtonsoft.Json.Linq;
using Xunit;

namespace HotUpdate.Tests;

/// <summary>Notes on the board of a room.</summary>
public class RoomNoteTests : FurnishedRoomTest
{
    /// <summary>
    /// The time grows with the number, so n0 is the oldest: n0 has 1000 and n5 has 1005. The tests
    /// rely on this to know which note must go.
    /// </summary>
    static Note Written(int at) => new() { id = "n" + at, txt = "note " + at, color = "#ACFFD4", time = (1000 + at).ToString(), note_board_owner_userid = Home, IsNew = true };

    static void Write(int at)
    {
        var note = Written(at);
        // The note is stored before the message goes out, so a listener that looks it up in the
        // module can find it.
        DataManager.Instance.NoteDataModule.AddNote(note, Home);
        Messenger.Broadcast(MsgType.AddNewNote, note, Home);
    }

    [Fact]
    public void A_full_board_gives_up_its_oldest_note_and_the_others_stay_where_they_are()
    {
        Open(new FurnitureInfo { object_id = "board_notes1", asset_id = "board_notes", owner_userid = Home, Position = new(2, 8, 0), Direction = FaceDirection.FaceZ });
        UntilLoaded();
        Frame(2);
        var board = room.GetCNoteBoradView("board_notes1", Home);
        int places = board.notePointTran.Count;
        // Fills exactly as many places as the board has, so that place i holds note i and the next
        // note finds none free.
        for (int i = 0; i < places; i++)
            Write(i);
        Until(() => board.notePointTran.All(p => p.IsHung));
        Assert.All(board.notePointTran.Select((p, i) => (p, i)), place => Assert.Equal("n" + place.i, place.p.data.id));
        Assert.Equal(1, board.notePointTran[3].transform.ChildCount);

        // With the board full, n0 gives up place 0 to the newcomer. Places 1 and 2 must still hold
        // n1 and n2, so nothing may be laid out afresh.
        Write(places);
        Until(() => board.notePointTran.All(p => p.IsHung));
        Assert.Equal(["n" + places, "n1", "n2"], board.notePointTran.Take(3).Select(p => p.data.id));
        Messenger.Broadcast(MsgType.DelFoldNote, "n2", Home);
        Frame(2);
        Assert.Null(board.notePointTran[2].data);
        Assert.Equal(0, board.notePointTran[2].transform.ChildCount);
        Assert.Null(room.GetCNote("n2", Home));
        Write(places + 1);
        // Read without a wait: the freed place gets its data during the broadcast itself, even if
        // hanging the note takes longer.
        Assert.Equal("n" + (places + 1), board.notePointTran[2].data.id);
        Look("room notes");
    }

    const string Notes = "api/proxy/userspace/note_v2/";

    static NoteMsg Sent(int at) => new() { note_id = "n" + at, content = "note " + at, color = "#ACFFD4", create_at = (1000 + at).ToString(), userid = Home, owner = Home };

    /// <summary>One's own board as the server tells it, newest first.</summary>
    static NoteListMsg Board(int count, int next) => new() { last_id = next.ToString(), note_list = [.. Enumerable.Range(1, count).Reverse().Select(Sent)] };

    [Fact]
    public void A_note_that_comes_while_the_board_is_asked_for_stays()
    {
        var notes = DataManager.Instance.NoteDataModule;
        notes.AddNote(Written(9), Home);
        // The list lacks n9, which was added before it came. Taking the list as it is would lose
        // that note; merging keeps it in front.
        notes.SetNoteList(Board(2, -1), Home, true);
        Assert.Equal(["n9", "n2", "n1"], notes.Shown(Home, true).Select(n => n.id));
    }

    void Read(NoteListMsg board)
    {
        Open();
        DataManager.SetMe(Home);
        // The UIManager has to stand before a test calls ShowUI.
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        DataManager.Instance.NoteDataModule.SetNoteList(board, Home, true);
    }

    static void Choose(string action)
    {
        UIManager.Instance.GetUI<RoomNotePanel>(UIType.RoomNotePanel).viewRef.HandleBtn.OnClick.Invoke();
        Frame(15);
        // Buttons are found by label, compared with the text key itself. The ?. passes over
        // buttons that have no label.
        UIManager.Instance.GetUI<CommonHandlePanel2>(UIType.CommonHandlePanel2).GetAllInChildren<Button>()
            .Find(b => b.GetInChildren<Label>()?.Text == action).OnClick.Invoke();
        Frame(15);
    }

    [Fact]
    public void What_one_does_with_a_note_is_done_to_the_one_that_shows_whatever_came_before_it_meanwhile()
    {
        Read(Board(3, -1));
        List<string> asked = [];
        foreach (string path in new[] { "cover", "delete" })
            OnServer(Notes + path, p =>
            {
                asked.Add($"{path} {p["note_id"]}");
                return new JObject { ["note_id"] = p["note_id"] };
            });
        Host.On("WidgetService/dialog_widget", "positive");
        UIManager.Instance.ShowUI(UIType.RoomNotePanel, "n1", true, Home);
        Frame(15);
        // This moves n1 from index 2 to index 3, since n9 goes to the front. A page that
        // remembered the index would now cover or delete n2.
        NoteDataModule.Receive(Sent(9), Home, false);
        Choose("mine_personalspace_notes_selection_setcover");
        Choose("global_share_popup_operation_delete");
        Assert.Equal(["cover n1", "delete n1"], asked);
        Assert.Equal(["n9", "n3", "n2"], DataManager.Instance.NoteDataModule.Shown(Home, true).Select(n => n.id));
    }

    /// <summary>
    /// The rows also fix which reason wins: status 300 and a block each come before the missing
    /// permission, which is 1 in both rows. Only the last row may write, and then no toast may
    /// appear.
    /// </summary>
    [Theory]
    [InlineData(300, 0, 1, "global_security_toast_otheraccout_fmb")]
    [InlineData(100, 1, 1, "global_relationship_toast_blacked_operatefailed")]
    [InlineData(100, 0, 1, "kzone_personalspace_space_toast_notfriendfornotesboard")]
    [InlineData(100, 0, 0, null)]
    public void Whoever_may_not_write_on_a_board_reads_why(int status, int block, int permission, string reason)
    {
        Open();
        DataManager.SetMe("guest");
        var data = DataManager.Instance.RoomDataModule.PersonalRoomData;
        data.UserInfos = [new() { userid = Home, user_status = status, block_status = block }];
        data.notePermissionMap = new() { [Home] = permission };
        string told = null;
        // The assignment inside the call keeps the text while the host still answers with success.
        Host.On("WidgetService/toast_widget", toast => Boot.Tests.FakeHost.Success(told = (string)toast["toast_content"]));
        Assert.Equal(reason == null, RoomNoteFoldPanel.MayWrite(Home));
        Assert.Equal(reason, told);
    }

    [Theory]
    [InlineData(UIType.RoomNotePanel, "n1", true, Home)]
    [InlineData(UIType.RoomNoteFoldPanel, Home)]
    public void A_page_that_cannot_be_had_is_asked_for_once(UIType panel, params object[] args)
    {
        var first = Board(3, 7);
        Read(first);
        int asked = 0;
        OnServer(Notes + "list", p =>
        {
            // A last_id of 0 asks for the start of the list and is answered. Only requests for a
            // following page are counted, and these get null.
            if ((int)p["last_id"] == 0)
                return first;
            asked++;
            return null;
        });
        UIManager.Instance.ShowUI(panel, args);
        // Long enough for a page that retries in every frame to give itself away by a higher
        // count.
        Frame(60);
        Assert.Equal(1, asked);
    }
}
