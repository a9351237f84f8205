/*
 * Serves a room three murmurs, the first of a kind without an asset, and checks that the others
 * still appear. The state machine and the flags for a joined room are set by hand before loading
 * goes on.
 */
using static BaseRoomStateMachine;

namespace HotUpdate.Tests;

/// <summary>Murmurs as they fall into a room.</summary>
public class MurmurBandTests : FurnishedRoomTest
{
    static object Murmur(string id, string kind) => new { object_id = id, asset_id = kind, userid = "mina", nickname = "Mina", content = "pancakes" };

    [Fact]
    public void One_of_a_kind_that_this_program_does_not_know_holds_up_no_other()
    {
        Allow("Room/Murmurs/shell_of_tomorrow");
        // The unknown kind comes first, so getting stuck on it would keep back both others.
        OnServer("api/proxy/userspace/content/listv2", new { mutter_list = new[] { Murmur("a", "shell_of_tomorrow"), Murmur("b", "shell_murmur"), Murmur("c", "shell_murmur") } });
        Open();
        var machine = room.AddRoomComponent<CRoomStateMachine>(Home, nameof(CRoomStateMachine));
        (machine.IsInit, machine.RoomStateMachine) = (true, new(StateType.WaitInputOperateState));
        (room.GetCRoomData(Home).IsRoomDataRequesting, room.GetCRoomData(Home).IsRequestSelfData) = (true, true);
        var store = DataManager.Instance.RoomDataModule;
        (store.RoomSceneMsg, store.IsJoinChatGroup) = (new() { userId = Home, SpaceId = Home }, true);
        UntilLoaded();
        // The last in the list: once it is there, the two before it have had their turn.
        Until(() => SceneObject.Find("c") != null, 600);
        Assert.NotNull(SceneObject.Find("b"));
        Assert.Null(SceneObject.Find("a"));
    }
}
