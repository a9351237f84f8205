using System;
using App;
using Newtonsoft.Json.Linq;

// What the phone app's page around the room hears.
public partial class RoomNet
{
    const int ThemeColorRest = 1000;

    /// <summary>While a colour is being chosen only the last one is told.</summary>
    readonly DebounceAction<DecorationMsg> _playThrottle;
    readonly DecorationMsg _decorationMsg = new();

    public class DecorationMsg
    {
        public Color Color;
    }

    public RoomNet() => _playThrottle = new(UpdateDecorationInternal, ThemeColorRest);

    /// <summary>To whose page it goes.</summary>
    public JObject GetOptions() => new() { ["sceneName"] = "PersonalSpaceScene" };

    void TellHost(string action, object parameters = null) =>
        NativeManager.SendNativeService("SceneUiUpdateService", action, parameters, GetOptions());

    /// <summary>The room shrinks to its preview.</summary>
    public void BackRoomAtHome()
    {
        ShareModule.UpdateCurShareUserId(true);
        TellHost("back", new { user_id = Store.Uid });
        if (Store.RoomSceneMsg is { } scene)
            scene.SetCurrentScreenType(false);
    }

    /// <summary>After the user had to leave for a while.</summary>
    public void RestartChat(RoomDataModule room)
    {
        isRoomChatInit = false;
        room.CurChatRoomGroupID = room.CurChatRoomGId = null;
        ChatInit();
    }

    /// <summary>The room's chat has been joined.</summary>
    public bool isRoomChatInit;

    public void Welcome() => TellHost("welcome");

    /// <summary>What stands there instead of the room has ways out of its own.</summary>
    public void TellWhetherClosed(bool isClosed) => TellHost("roomClosed", new { isClosed, user_id = Store.Uid });

    public void UpdateDecoration(Color c)
    {
        _decorationMsg.Color = c;
        _playThrottle.OnClick(_decorationMsg);
    }

    public void UpdateDecorationInternal(DecorationMsg m)
    {
        string color = "#" + m.Color.ColorToHex();
        TellHost("Decoration", new { theme_color = color, is_dark = RoomUtil.IsColorDark(color), user_id = Store.Uid });
    }

    public void ShowVipPurchasePage() => NativeManager.SendNativeService("PageRouterService", "openPage", new PageRouterObjParams
    {
        routePath = "vip_purchase_page",
        @params = new() { ["previousPage"] = "PageDecorate-unlock_guide_card", ["benefitType"] = "space", ["pageType"] = "popup" },
    });
}

public static partial class ShareModule
{
    static partial void KeepShareUser(string userId) => DataManager.Instance.RoomDataModule.CurShareUserId = userId;
}
