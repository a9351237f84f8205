/*
 * Follows visits to personal pages from opening to leaving, with pages that load, fail, are
 * refused or are left halfway. Faults set on the test server and the phone's online state bring
 * about the failures. Because the view manager, data module and UI outlive a page, the tests check
 * after Close that nothing is still held or arrives late. CanReadExcel is used as the sign of
 * whether the avatar is busy answering a poke.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>Opening a person's page, and leaving it.</summary>
public class HomePageTests : HomePageTest, IClassFixture<HiddenWindow>
{
    const string Private = "20000041", Blocker = "20000042", Gone = "20000044", Recent = "api/proxy/moments/showoff/recent";

    [Fact]
    public void The_page_grows_and_shrinks_with_the_phone_and_comes_back_to_the_same_post()
    {
        var (first, second) = (Tell(Mina, "one"), Tell(Mina, "two"));
        Open(Mina);
        // Refused with false while the page is still loading; the same call succeeds further down,
        // once it stands.
        Assert.False((bool)Call("PersonalHomePageService", "ChangePersonalHomePageCameraFov", new { cameraFovType = "1" })["result"]);
        Stand();
        // The newest post comes first, and swiping up leads to the older one.
        Assert.Equal(second, Shown);
        Swipe(up: true);
        // In the small page a swipe changes nothing; it works below, after the page has grown.
        Assert.Equal(second, Shown);

        Call("PersonalHomePageService", "UpdatePersonalHomePageCameraFov", new { cameraFovType = 0.5 });
        Frame(2);
        // At 0.5 the camera stands halfway between its small and full heights: (4.57 + 6.04) / 2 =
        // 5.305.
        Assert.Equal((4.57f + 6.04f) / 2, Views.Box.Camera.Transform.Position.Y, 3);
        Assert.True((bool)Call("PersonalHomePageService", "ChangePersonalHomePageCameraFov", new { cameraFovType = "1" })["result"]);
        Frame(30);
        Assert.Equal(6.04f, Views.Box.Camera.Transform.Position.Y, 3);
        Swipe(up: true);
        Assert.Equal(first, Shown);
        Until(() => Views.ViewLoadFinish);

        Panel.viewRef.BackBtn.OnClick.Invoke();
        // The button only asks the phone to go back. The page stays open until the phone finishes
        // it, so the test can go on with it.
        Until(() => asked.Exists(a => a.Call == "SceneUiUpdateService/Back"));
        LeaveAndReturn();
        Stand();
        // Coming back must keep the older post, not start again at the newest.
        Assert.Equal(first, Shown);
        Close();
    }

    /// <summary>
    /// The reasons are names of nodes in the error panel, looked up by FindDeep. Null stands for a
    /// page without posts, which opens normally.
    /// </summary>
    [Theory]
    [InlineData(Private, null)]
    [InlineData(Blocker, nameof(APP.PersonalHomePageErrorStatePanelRef.BgImageBlock))]
    [InlineData(Gone, nameof(APP.PersonalHomePageErrorStatePanelRef.BgImageCancelled))]
    public void Who_has_nothing_to_show_stands_there_and_who_may_not_be_seen_has_a_reason(string user, string reason)
    {
        Open(user);
        Until(() => Data.InitPanelDone || Trouble != null);
        if (reason == null)
            Assert.True(Views.IsUnknownStatus && !Panel.viewRef.Tipsroot.ActiveSelf);
        else
            Assert.True(Trouble.SceneObject.Transform.FindDeep(reason).SceneObject.ActiveSelf);
        Close();
    }

    [Theory]
    [InlineData(false, nameof(APP.PersonalHomePageErrorStatePanelRef.BgImageLoadFailed))]
    [InlineData(true, nameof(APP.PersonalHomePageErrorStatePanelRef.BgImageNetError))]
    public void A_page_that_failed_can_be_tried_again_and_comes_with_the_network(bool isOffline, string reason)
    {
        Allow("http response", "the phone is offline");
        Tell(Mina, "hello");
        Phone.IsOnline = !isOffline;
        // The server fault is set in both cases; offline, the network picture has to win over the
        // one for a failed load.
        Phone.Server.Faults.Set(JObject.FromObject(new { path = Recent, status = 500 }));
        Frame(2);
        Open(Mina);
        Until(() => Trouble != null);
        Assert.True(Trouble.SceneObject.Transform.FindDeep(reason).SceneObject.ActiveSelf);
        Phone.IsOnline = true;
        Phone.Server.Faults.Set([]);
        Frame(2);
        // Only the failed load needs the button. After being offline, the return of the network
        // has to load the page by itself.
        if (!isOffline)
            Trouble.viewRef.LoadFailedButton.OnClick.Invoke();
        Stand();
        // Time for a second load to show itself; exactly one view may exist afterwards.
        Frame(30);
        Assert.True(Trouble == null && Views.Views.Count == 1);
        Close();
    }

    [Fact]
    public void Whoever_goes_on_to_another_person_hears_no_more_of_the_first()
    {
        // Counts the requests for recent posts. Some recorded calls carry no object as parameters,
        // hence the cast with "as".
        int Questions() => asked.Count(a => (string)(a.Parameters as JObject)?["path"] == Recent);
        Allow("fault on demand");
        Tell(Mina, "hello");
        string wanted = Tell("20000002", "over here");
        Phone.Server.Faults.Set(JObject.FromObject(new { path = Recent, status = 500 }));
        Open(Mina);
        Until(() => Trouble != null);
        Close();
        Phone.Server.Faults.Set([]);
        int before = Questions();
        Open("20000002");
        Stand();
        // Long enough for a late retry of the first page to turn up. The one request allowed after
        // before is that for the second person.
        Frame(400);
        Assert.Equal((wanted, before + 1, 1), (Shown, Questions(), Views.Views.Count));
        Close();
    }

    /// <summary>
    /// Kept out of line so that no reference from this method lives on in the caller's frame, where
    /// it could hold a page in memory and spoil the check for leaks.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    WeakReference[] OpenFor(int frames)
    {
        // Even frame counts open the full page and odd ones the small page, so both are left at
        // early and late moments.
        Open(Mina, isFull: frames % 2 == 0);
        Frame(frames);
        // Whatever hasn't been made yet gives a weak reference to null, which later counts as not
        // alive.
        WeakReference[] seen = [new(Panel), new(PersonalHomePageResRetainPlayerMgr.Instance.EtPlayer.etAvatar), new(Views.Box?.SceneRoot),
            new(Data.PersonalHomePagePlayer)];
        Close();
        return seen;
    }

    [Fact]
    public void Whenever_it_is_left_nothing_of_it_comes_later()
    {
        Tell(Mina, "hello");
        // ToList makes the visits happen here; SelectMany alone would put them off until seen is
        // read.
        var seen = new[] { 0, 1, 2, 4, 7, 11, 16, 25, 40, 80 }.SelectMany(OpenFor).ToList();
        Frame(60);
        Assert.Null(Panel);
        Assert.True(Views.Box == null && Views.Views.Count == 0 && Data.PersonalHomePagePlayer == null);
        Assert.Equal(0, Game.HomePageWorld.Root.Transform.ChildCount);
        Assert.Null(SceneObject.Find("CoordinateOrigin"));
        Assert.Equal(0, UIManager.Instance.showWaitingCount);
        // The second collection takes what finalizers still held during the first.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        // Compares type names, so a failure says which kind of object was kept.
        Assert.Empty(seen.Where(one => one.IsAlive).Select(one => one.Target.GetType().Name));
    }

    [Fact]
    public void Two_taps_on_the_avatar_poke_it()
    {
        LocalStorage.SetBool(SayHiGuidePanel.KeySayHiGuidePanel, true);
        Tell(Mina, "hello");
        Open(Mina, isFull: true);
        Stand();
        // Stops the post so that the avatar is free to answer.
        Views.PauseShowOff();
        Frame(30);
        // One unit above the avatar's root, so that the finger lands on the body and not at the
        // feet.
        var place = Views.Box.Camera.WorldToScreen(Views.OffsetRoot.Transform.Position + new System.Numerics.Vector3(0, 1, 0));
        // Two complete taps with two frames per phase, close enough together to count as a double
        // tap.
        foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended, TouchPhase.Began, TouchPhase.Ended })
        {
            Input.FeedFinger(0, phase, new(place.X, place.Y));
            Frame(2);
        }
        Assert.False(Views.CanReadExcel);
        Until(() => Views.CanReadExcel);

        // One that does nothing doesn't answer.
        PersonalHomePageResRetainPlayerMgr.Instance.EtPlayer.etAvatar.StopSequenceSkillTimeline();
        Views.Independent3DCameraComponent.HandleSceneDoubleClickEvent(Views.OffsetRoot);
        // With its timeline stopped the avatar stays as it is, so the flag isn't taken.
        Assert.True(Views.CanReadExcel);
        Close();
    }

    [Fact]
    public void Leaving_while_the_avatar_answers_a_poke_leaves_nothing_behind()
    {
        Tell(Mina, "hello");
        Open(Mina, isFull: true);
        Stand();
        Views.PauseShowOff();
        Frame(30);
        Views.Independent3DCameraComponent.HandleSceneDoubleClickEvent(Views.OffsetRoot);
        Assert.False(Views.CanReadExcel);
        Close();
        // The answer was cut off by Close, which therefore has to release the flag itself.
        Assert.True(Views.CanReadExcel);
        // A second visit shows that the avatar can be poked again and that this answer runs to its
        // end.
        Open(Mina, isFull: true);
        Stand();
        Views.PauseShowOff();
        Frame(30);
        Views.Independent3DCameraComponent.HandleSceneDoubleClickEvent(Views.OffsetRoot);
        Until(() => Views.CanReadExcel);
        Close();
    }
}
