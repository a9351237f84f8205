using System;
using System.Threading;
using HotUpdate.Application.NAModuleManage;
using KivoroGame;

namespace HotUpdate.Tests;

/// <summary>The board game from the page to the result, with the real server, its robots and its clock behind it.</summary>
public sealed class BoardGameStageTests : JoinedPageTest
{
    const int Quick = 20;

    int strays;

    public override void Dispose()
    {
        Time.Scale = 1;
        base.Dispose();
    }

    /// <summary>Everybody's time runs alike.</summary>
    void Play(Func<bool> until, double seconds)
    {
        Time.Scale = Quick;
        for (double passed = 0; !until(); passed += Quick / 30.0)
        {
            Assert.True(passed < seconds, $"the game stands still: {LdCore.Instance?.State}, opened {LdCore.Instance?.HasOpened}, on turn {LdCore.Instance?.LudoGameData.turnPlayerSeat}, idle {LdCore.Instance?.NetMgr.IsIdle}");
            Clock.Advance(Quick / 30.0);
            Frame();
            // Clothes are read beside the frames.
            Thread.Sleep(1);
            Game.LudoWorld.DoUpdate(Time.Delta);
            strays = Math.Max(strays, LdCore.Instance?.NetMgr.Strays ?? 0);
        }
        Time.Scale = 1;
    }

    static T Panel<T>(UIType type) where T : UIBasePanel => UIManager.Instance.GetUI<T>(type);

    bool ThrowsUntilTheEnd()
    {
        if (LdCore.Instance is { CanRoll: true } core)
            core.NetMgr.RequestRoll(false, 0);
        return Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel) != null;
    }

    /// <summary>Throws until one of the things that one has works on somebody, and picks whoever is offered.</summary>
    bool UsesSomething()
    {
        if (LdCore.Instance is not { CanRoll: true } core)
            return false;
        if (core.LudoGameData.PropUsedIn == core.LudoGameData.panoramicInfo.GameRoomTurnInfo.TurnId)
            return true;
        var panel = Panel<LudoGamePlayingPanel>(UIType.LudoGamePlayingPanel).viewRef;
        foreach (var card in panel.PropExpandBg.SceneObject.GetAllInChildren<PropItemBtnMono>())
            card.Root.OnClick.Invoke();
        foreach (var person in panel.PropAvatarListContent.SceneObject.GetAllInChildren<ProfileAvatarItemSample>())
            person.ProfilePicItemBtn.OnClick.Invoke();
        if (panel.PropAvatarListSample.SceneObject.ActiveSelf)
            panel.PlayingConfirmBtn.OnClick.Invoke();
        else
            core.NetMgr.RequestRoll(false, 0);
        return false;
    }

    [Fact]
    public void A_round_is_played_to_its_end_and_another_one_follows()
    {
        UnityPbBridgeService.Instance.Init();
        var page = new LudoModuleEntry("LudoGameScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
        Until(() => Panel<LudoHomePanel>(UIType.LudoHomePanel) != null);
        Panel<LudoHomePanel>(UIType.LudoHomePanel).viewRef.BtnStart.OnClick.Invoke();
        Play(ThrowsUntilTheEnd, 3000);
        Assert.Equal(0, strays);

        // One tap, and a prop to choose.
        Panel<LudoGameSettlementPanel>(UIType.LudoGameSettlementPanel).viewRef.BackRoomBtn.OnClick.Invoke();
        Play(() => LdCore.Instance is { HasOpened: true }, 120);
        Play(() => LdCore.Instance is { IsChoosingProps: false, NetMgr.IsIdle: true }, 120);
        // Whoever has used something still throws in the same turn.
        Play(UsesSomething, 2000);
        Assert.True(LdCore.Instance.CanRoll);
        Assert.Equal(0, strays);
        page.OnPause();
        page.OnExit();
        Assert.Null(LdCore.Instance);
    }
}
