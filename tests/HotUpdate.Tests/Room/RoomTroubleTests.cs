/*
 * Opens panels over the player's own room while one server path answers with an error, then lets
 * the server recover and checks that the open panel catches up by itself. What a panel shows is
 * reduced to one string by Words, so that states can be compared. EnterMyRoom has to run before a
 * panel is shown, as it opens the room, waits for the answer about it and then starts the room's
 * network part.
 */
using System;
using System.Linq;
using KivoroFramework;
using Newtonsoft.Json.Linq;
using EntryType = KivoroFramework.RoomGoFriendSpaceListPanel.EntryType;

namespace HotUpdate.Tests;

/// <summary>What panels over a room show after the server couldn't tell for a while, though nobody taps.</summary>
public class RoomTroubleTests : JoinedPageTest
{
    const string Mina = "20000001", Us = "api/proxy/userspace/", Assets = "api/proxy/economy-go/asset/";

    /// <summary>
    /// Each row names the path that fails, a panel that reads it and the argument for opening that
    /// panel, or null for none. Some panels stand here more than once because they read several
    /// paths, and each is tried alone.
    /// </summary>
    public static TheoryData<string, UIType, object> Reads => new()
    {
        { Us + "growth/my_growth", UIType.RoomFlowerGrowthPanel, null },
        { Us + "growth/history", UIType.RoomFlowerGrowthDetailPanel, null },
        { Us + "growth/pay_upgrade_conf", UIType.RoomFlowerGrowthUpgradePanel, null },
        { Us + "growth/pay_upgrade_conf", UIType.RoomFlowerGrowthUpgradeBuyPanel, 1 },
        { Us + "xp/info", UIType.RoomLevelPanel, null },
        { Us + "energy/record", UIType.RoomEnergyDetailPanel, null },
        { Us + "flower/pollen", UIType.RoomFlowerPollenPanel, null },
        { Us + "flower/primary_list", UIType.RoomFlowerSeedSelectPanel, null },
        { Us + "flower/own_list", UIType.RoomFlowerEditPanel, null },
        { Us + "roommate/pin_list_v2", UIType.RoomPinListPanel, null },
        { Us + "roommate/pin_list_v2", UIType.RoomGoFriendSpaceListPanel, EntryType.MineTab },
        { Us + "friend/space_v2", UIType.RoomGoFriendSpaceListPanel, EntryType.MineTab_Friend },
        { Us + "recent_visit/space_v2", UIType.RoomGoFriendSpaceListPanel, EntryType.MineTab_Recent },
        { Us + "visitor/record", UIType.RoomGoFriendSpaceListPanel, EntryType.VisitorRecordTab },
        { Us + "roommate/list", UIType.RoommateRequestListPanel, "" },
        { Us + "roommate/new_apply_count", UIType.RoomVisitorListPanel, null },
        { Us + "mile/my_visitor_list", UIType.RoomVisitorRecordPanel, null },
        { Us + "mile/visit_stats", UIType.RoomVisitorRecordPanel, null },
        { Us + "moment/list", UIType.RoomGuestListPanel, null },
        { Us + "note_v2/list", UIType.RoomNoteFoldPanel, Me },
        { "user/user/info/profile", UIType.RoomSettingPanel, Me },
        { Assets + "space/interact-menu/consumables", UIType.KnapsackPanel, new KnapsackParams { Style = KnapsackStyle.Room } },
        { Assets + "space/interact-menu/assets", UIType.KnapsackPanel, new KnapsackParams { Style = KnapsackStyle.Room } },
        { Assets + "getspacestatemenu", UIType.RoomStatusPanel, null },
        { Assets + "getspacestateasset", UIType.RoomStatusPanel, null },
        { Assets + "getspacemenu", UIType.RoomEditPanel, null },
        { Assets + "getspaceasset", UIType.RoomEditPanel, null },
        { Assets + "get*", UIType.CommonIMActionPanel, new CommonIMActionParams { curType = CommonIMActionPanel.OpenType.Room } },
    };

    /// <summary>Where a blank page would look like nothing.</summary>
    static readonly string[] lists =
    [
        "roommate/pin_list_v2", "friend/space_v2", "recent_visit/space_v2", "visitor/record", "roommate/list", "mile/my_visitor_list", "moment/list", "note_v2/list",
    ];

    /// <summary>
    /// Takes three readings of the same panel: during the fault, after recovery without closing it,
    /// and from a fresh opening with a healthy server. The second must equal the third, so nothing
    /// stays stale. The first must differ from it, or the fault would have made no difference and
    /// the row would prove nothing.
    /// </summary>
    [Theory, MemberData(nameof(Reads))]
    public void What_was_unknown_comes_by_itself_and_is_never_shown_as_nothing(string path, UIType panel, object arg)
    {
        // Time runs faster here than pictures can come.
        Allow("WebCache connect timeout");
        SharePreference.SaveInt(RoomConst.room45BubbleTipKey, 0);
        EnterMyRoom();
        // Another user visits and applies as roommate, so that the lists of visitors and requests
        // have something to show once they can be read.
        As(Mina, Us + "mile/enter_out", new { event_type = "enter", space_id = Me });
        As(Mina, Us + "roommate/apply", new { space_id = Me });

        Phone.Server.Faults.Set(JObject.FromObject(new { path, status = 500 }));
        string meanwhile = null, afterwards = Look(() =>
        {
            Frame(300);
            meanwhile = Words(panel);
            // Trouble in the background mustn't leave a waiting sign over the room.
            Assert.Equal(0, UIManager.Instance.showWaitingCount);
            Phone.Server.Faults.Set([]);
            Frame(300);
        });
        // An empty list would look as if there were no friends or notes, so for these paths the
        // panel has to say that it will come later.
        if (lists.Any(list => path == Us + list))
            Assert.Contains(App.Common.Localization.LanguageManager.Instance.GetStringForKey(EmptyPlace.Later), meanwhile);
        // What a server says to itself is no word for people.
        Assert.DoesNotContain("fault on demand", Ui.Toasts);
        string usually = Look(() => Frame(40));
        Assert.Equal(usually, afterwards);
        Assert.NotEqual(usually, meanwhile);

        // Opens the panel, lets the given action pass the time and reads the words just before
        // closing. It closes at once and gives two frames, so that the next opening starts afresh.
        string Look(Action wait)
        {
            UIManager.Instance.ShowUI(panel, arg == null ? [] : [arg]);
            wait();
            string seen = Words(panel);
            UIManager.Instance.CloseUI(panel, immediately: true);
            Frame(2);
            return seen;
        }
    }

    static void EnterMyRoom()
    {
        RoomNet.ForgetStatsTime();
        RoomTest.Open(new(), Me);
        // Null means no answer yet. Either answer ends the wait, and only then is the rest
        // started.
        bool? isHere = null;
        NetManager.Instance.RoomNet.GetUserRoomMsgV_New(Me, null, 1, (here, _, _, _, _) => isHere = here);
        Until(() => isHere != null);
        NetManager.Instance.RoomNet.Init();
    }

    [Theory, InlineData(UIType.RoomFlowerGrowthPanel), InlineData(UIType.RoomLevelPanel)]
    public void The_link_for_friends_is_asked_for_once_at_each_opening_until_it_is_there(UIType panel)
    {
        Allow("WebCache connect timeout");
        EnterMyRoom();
        int asked = 0;
        // Counts requests for the link alone, whoever else calls the server meanwhile.
        Phone.GuestCalled += (_, _, parameters) => asked += (string)(parameters as JObject)?["path"] == Us + "share/link" ? 1 : 0;
        Phone.Server.Faults.Set(JObject.FromObject(new { path = Us + "share/link", status = 500 }));
        for (int opening = 1; opening < 5; opening++)
        {
            UIManager.Instance.ShowUI(panel);
            Frame(150);
            // Openings 1 and 2 fail and ask once each, however long the panel stays. The fault
            // ends after the second, so opening 3 asks and succeeds, and opening 4 uses what is
            // there: 1, 2, 3, 3.
            Assert.Equal(Math.Min(opening, 3), asked);
            UIManager.Instance.CloseUI(panel, immediately: true);
            Frame(2);
            if (opening == 2)
                Phone.Server.Faults.Set([]);
        }
    }

    /// <summary>All that can be read, and which switches can be used.</summary>
    static string Words(UIType panel)
    {
        var shown = UIManager.Instance.GetUI(panel);
        return string.Join('\n', shown.GetAllInChildren<Label>().Where(label => label.SceneObject.IsActive).Select(label => label.Text)
            .Concat(shown.GetAllInChildren<Toggle>().Select(toggle => $"{toggle.Interactable}")));
    }
}
