/*
 * Builds the panels registered in UITypeConst.UIUrl from their prefabs and collects those that
 * offer no way out. A panel passes if it overrides OnEscape, lets a tap on its background mask
 * close it, or has something WayBack finds. Types in the others set are exempt.
 */
using System;
using System.Collections.Generic;

namespace HotUpdate.Tests;

public class WayBackTests : WidgetTest
{
    /// <summary>They go by themselves, only float beside a page, or their page hears the key.</summary>
    static readonly HashSet<UIType> others =
    [
        UIType.RoomGrowthAnimPanel, UIType.CommonToastPanel, UIType.CommonLoadingPanel, UIType.CommonIMActionPanel,
        UIType.CommonOnboardingPanel, UIType.ShowOffSquareTipPanel, UIType.IntimateSquareHomePageLoadingPanel,
        UIType.ShowOffEchoBornPanel, UIType.SayHiEchoBornPanel, UIType.SayHiNotificationBarPanel, UIType.SayHiInterceptClickPanel,
        UIType.FlowerSeedItem, UIType.SkinToneUI, UIType.NewUserSkinToneUIPanel, UIType.NewUserGenerateAvatarPanel,
        UIType.NewUserBgmPanel, UIType.AmusementParkErrorPanel, UIType.AmusementPark2DPanel, UIType.UIMessageBox,
        UIType.IMBackgroundItem, UIType.ShopPreviewPanel, UIType.LudoAvatarChatPanel, UIType.LudoGamePlayingEffectPanel, UIType.LudoTransitionView, UIType.LudoTipsPanel,
        // With these the page ends.
        UIType.BlindBoxMainPanel, UIType.BlindBoxGetCardPanel,
        UIType.BlindBoxLoadingPanel, UIType.BlindBoxNewUserSelectPanel, UIType.GeneralRoomMainPanel, UIType.GeneralRoomLoadingPanel, UIType.AmusementParkMainPanel,
    ];

    [Fact]
    public void Every_panel_can_be_left()
    {
        // Only the panels themselves are packed.
        Allow("Assets/GameRes/");
        BeginCanvas();
        List<UIType> lost = [];
        foreach (var (type, path) in UITypeConst.UIUrl)
        {
            // Entries of the table drop out here when no class bears the enum's name, or when that
            // class is no UIBasePanel, since only such panels have an OnEscape to compare.
            if (TypeNames.Find("KivoroFramework." + type) is not { } made || !made.IsSubclassOf(typeof(UIBasePanel)) || others.Contains(type))
                continue;
            // Reflection returns the most derived OnEscape, so another declaring type means the
            // panel answers the key itself.
            if (made.GetMethod(nameof(UIBasePanel.OnEscape)).DeclaringType != typeof(UIBasePanel))
                continue;
            var template = ResourcesMgr.InstantiateSync(UITypeConst.Folder + path + ".prefab");
            if (template == null)
                continue;
            // The pattern also holds when there is no UIDetail at all, so such a panel still needs
            // WayBack to find something.
            if (template.Get<UIDetail>() is not { CanCloseByBgMask: true } && !WayBack.Exists(template))
                lost.Add(type);
            EngineObject.DestroyNow(template);
        }
        // All failures are gathered first, so one run names every lost panel.
        Assert.True(lost.Count == 0, string.Join(" ", lost));
    }
}
