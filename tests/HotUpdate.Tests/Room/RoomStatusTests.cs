/*
 * Puts the user's own avatar into a furnished room and lets it take up states such as sleeping or
 * dancing, the way a tap in the bag would. The constructor answers the upload of changes and
 * records two broadcasts: the result of each use and the start of each animation. Tests call Open,
 * then ComeIn, then Use, and compare these records with what the avatar plays. The last test works
 * on the state panel alone and sends the result itself.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using AssetCfg;
using KivoroFramework;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>How somebody is just now, in their room.</summary>
public class RoomStatusTests : FurnishedRoomTest
{
    const string Me = "me";

    readonly List<PropUseType> results = [];
    int began;

    public RoomStatusTests()
    {
        // The user must be known, with an avatar stored for them, before ComeIn asks for its
        // configuration.
        DataManager.SetMe(Me);
        new asset_user_info { user_info = new() { user_id = Me }, user_asset = Looks[0] }.TryGetAvatarInfo(out var me);
        DataManager.Instance.SetAvatarInfo(me);
        OnServer("api/proxy/userspace/mile/change_upload", _ => new JObject());
        Messenger.AddListener<PropUseType, Dictionary<string, string>>(MsgType.RoomKnapsackMutuallyExclusiveResult, (result, _) => results.Add(result));
        Messenger.AddListener(MsgType.AnimInteractSucceed, () => began++);
    }

    /// <summary>
    /// Graphs may be missing or have no current node; both are left out, so one name means one
    /// animation at work.
    /// </summary>
    string[] Plays => [.. room.GetCRoomAvatarAnim(Me, Home).Anim.skillGraphs.Select(g => g?.GetCurPlayNode()?.name).Where(n => n != null)];

    void ComeIn()
    {
        var person = new UserAvatarInfo { userid = Me, object_id = Me, Position = new(6, 0, 6), Direction = FaceDirection.FaceY, AvatarAnimIndex = 2 };
        (Info.UserAvatarInfos ??= []).Add(person);
        RoomEntityFactory.CreateAvatarEntity(Me, Home, person, RoomNewDataUtil.GetAvatarConf(Me), true);
        UntilLoaded();
        Frame(20);
    }

    /// <summary>
    /// Waits for the use to end and then 60 frames more, so that animations it set off have begun
    /// and any unwanted successor would be seen.
    /// </summary>
    void Use(string asset, string thing)
    {
        var use = new PLUseStatus();
        use.SetID(asset, thing);
        use.Start();
        Until(() => !use.Running);
        Frame(60);
    }

    [Fact]
    public void The_next_state_takes_the_place_of_the_last()
    {
        Open();
        ComeIn();
        Use("status_sleep", "71");
        Look("status sleep");
        // Nothing else that an idle avatar does comes between.
        Assert.Equal(1, began);
        Assert.Equal(["sleep"], Plays);
        Use("status_dance", "72");
        Look("status dance");
        Assert.Equal([PropUseType.Success, PropUseType.Success], results);
        Assert.Equal(2, began);
        Assert.Equal(["dance_bounce"], Plays);
        // The bed with id 71 has to leave the room data when the next state comes, not only the
        // avatar.
        Assert.Equal("72", Assert.Single(Info.AllFurnitureInfos).object_id);
    }

    [Fact]
    public void Who_puts_up_a_board_chooses_its_photo()
    {
        Open();
        ComeIn();
        // No board comes out of a bag yet: one is used like a bed, though it can't move like it.
        Expect("status_sleep_sleep");
        var things = AssetConfig<AssetConfArtItem>.GetAll();
        // Lends the bed's entry to the board's id, so that lookups by that id find a usable
        // configuration.
        things["board_easel"] = things["status_sleep"];
        JToken asked = null;
        Host.On("PageRouterService/openPage", page => asked = page);
        Use("board_easel", "73");
        // The page is asked for after the use itself has finished, so its coming is awaited
        // separately.
        Until(() => asked != null);
        Assert.Equal("container_edit_page", (string)asked["routePath"]);
    }

    [Fact]
    public void A_state_that_could_not_be_had_can_be_tapped_again()
    {
        Open();
        RoomStatusMsg.RoomStatusListItem Card(string id) => new() { cardId = id, itemList = [new() { contentList = [new() { id = id, type = ItemIdType.Asset }] }] };
        // Both answers have to be ready before the panel is shown, since it fills its cells from
        // them.
        OnServer("api/proxy/economy-go/asset/getspacestatemenu", new RoomStatusMsg.RoomStatusMenuMsg { ItemList = [new() { ItemList = [new() { menuId = 1 }] }] });
        OnServer("api/proxy/economy-go/asset/getspacestateasset", new RoomStatusMsg.RoomStatusMenuDetailMsg { MenuId = 1, last_id = 2, asset_list = [Card("status_sleep")] });
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        UIManager.Instance.ShowUI(UIType.RoomStatusPanel);
        var panel = UIManager.Instance.GetUI<RoomStatusPanel>(UIType.RoomStatusPanel);
        Until(() => panel.GetInChildren<PSLoopScrollItem>()?.itemData != null);
        int asked = 0;
        Messenger.AddListener<string, string>(MsgType.RoomStatusClick, (_, _) => asked++);
        var cell = panel.GetInChildren<PSLoopScrollItem>().viewRef;
        // A failed result must clear the selection, or the second tap would not ask again. The
        // counter therefore equals the number of the tap, 1 and then 2.
        for (int tap = 1; tap <= 2; tap++)
        {
            cell.Button.OnClick.Invoke();
            Assert.True(cell.SelectedIcon.IsActive);
            Messenger.Broadcast(MsgType.RoomKnapsackMutuallyExclusiveResult, PropUseType.NoSpace, new Dictionary<string, string>());
            Assert.Equal((tap, false), (asked, cell.SelectedIcon.IsActive));
        }
    }
}
