using System.Linq;
using App.Data.Models;
using Xunit;

namespace HotUpdate.Tests;

/// <summary>Notes on the board of a room.</summary>
public class RoomNoteTests : FurnishedRoomTest
{
    static Note Written(int at) => new() { id = "n" + at, txt = "note " + at, color = "#ACFFD4", time = (1000 + at).ToString(), note_board_owner_userid = Home, IsNew = true };

    static void Write(int at)
    {
        var note = Written(at);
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
        for (int i = 0; i < places; i++)
            Write(i);
        Until(() => board.notePointTran.All(p => p.IsHung));
        Assert.All(board.notePointTran.Select((p, i) => (p, i)), place => Assert.Equal("n" + place.i, place.p.data.id));
        Assert.Equal(1, board.notePointTran[3].transform.ChildCount);

        Write(places);
        Until(() => board.notePointTran.All(p => p.IsHung));
        Assert.Equal(["n" + places, "n1", "n2"], board.notePointTran.Take(3).Select(p => p.data.id));
        Messenger.Broadcast(MsgType.DelFoldNote, "n2", Home);
        Frame(2);
        Assert.Null(board.notePointTran[2].data);
        Assert.Equal(0, board.notePointTran[2].transform.ChildCount);
        Assert.Null(room.GetCNote("n2", Home));
        Write(places + 1);
        Assert.Equal("n" + (places + 1), board.notePointTran[2].data.id);
        Look("room notes");
    }
}
