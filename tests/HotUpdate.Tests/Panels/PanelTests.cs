/*
 * Tests the panel manager: its stack of ordinary panels, the layers for notices and guides, the
 * background mask, the waiting indicator, tweens and the host's dialog. The constructor supplies
 * templates for three recording panels, whose calls gather in one static list that Take reads and
 * empties. Most checks therefore do something, let frames pass where closing or fading needs time,
 * and compare the notes. Only the message box has fades, so it is the panel used wherever a close
 * has to last a while.
 */
using System;
using System.Linq;

namespace HotUpdate.Tests;

public class PanelTests : PageTest
{
    /// <summary>
    /// The notes use the last letter of a type's name, so these three show up as l, x and g.
    /// </summary>
    const UIType L = UIType.CommonToastPanel, X = UIType.UIMessageBox, G = UIType.CommonPlayerInfoDialog;

    /// <summary>
    /// Both arguments are put in after an existing JSON entry, so a text that is not empty has to
    /// begin with a comma.
    /// </summary>
    static string Template(string detail = "", string parts = "") => $$"""
        {
          "name": "Panel", "rect": { "stretch": [0, 0, 0, 0] },
          "components": [{ "type": "KivoroFramework.UIDetail" {{detail}} }],
          "children": [{ "name": "Root", "rect": { "size": [400, 400] }, "components": ["CanvasGroup" {{parts}}] }]
        }
        """;

    /// <summary>
    /// One tween fades in to 1 and the other, marked Exit, starts from 1 as the panel leaves. Each
    /// takes 0.2 seconds, the time in which a closing panel can still be tapped or asked for again.
    /// </summary>
    const string Fades = """
        , { "type": "KivoroFramework.AlphaTween", "endAlpha": 1, "duration": 0.2 }
        , { "type": "KivoroFramework.AlphaTween", "startAlpha": 1, "duration": 0.2, "triggerType": "Exit" }
        """;

    public PanelTests()
    {
        // The notes and the step that throws are static and outlive a test, so they are reset
        // before the panels are set up.
        RecordingPanel.Calls.Clear();
        RecordingPanel.Throwing = null;
        Begin(
            ("commonPanel/CommonToastPanel", Template()),
            ("messageBox/UIMessageBox", Template("""  , "HasBgMask": false, "NoticePriority": 3 """, Fades)),
            ("commonPanel/CommonPlayerInfoDialog", Template(""" , "ModelDialog": true, "BgMaskAlpha": 51 """)));
    }

    static string Take() => RecordingPanel.Take();

    [Fact]
    public void Panels_hear_their_life_in_order()
    {
        Panels.ShowUI(L, 1, "a");
        Assert.Equal("l.Awake l.Data(1,a) l.Active", Take());
        // ShowUI itself runs Awake, SetData and Active; Start follows in the next frame.
        Frame();
        Assert.Equal("l.Start", Take());

        Panels.ShowUI(X);
        // The new panel is active before the old one is paused, and the pause names the panel that
        // covers it.
        Assert.Equal("x.Awake x.Data() x.Active l.Pause(x)", Take());
        // A panel that is already open moves to the top with its new data and is not woken again.
        // The stack lists the lowest panel first.
        Panels.ShowUI(L, 2);
        Assert.Equal("l.Data(2) l.Active x.Pause(l)", Take());
        Assert.Equal([X, L], Panels.UIStack.Select(p => p.uiType));

        // A panel that closes is paused with its own type as the cover, and then the one below
        // becomes active.
        Panels.CloseUI(L, immediately: true);
        Assert.Equal("l.Pause(l) l.Close x.Active", Take());
        // The template of G sets ModelDialog, and X below hears no pause. It still hears Active
        // when G has gone.
        Panels.ShowUI(G);
        Assert.Equal("g.Awake g.Data() g.Active", Take());
        Panels.CloseUI(G, immediately: true);
        Assert.Equal("g.Pause(g) g.Close x.Active", Take());
        Panels.Clear();
        Assert.Null(Panels.curUI);
        Assert.False(Panels.BackGesture());
    }

    [Fact]
    public void A_panel_that_closes_ignores_taps_and_opens_anew_afterwards()
    {
        Panels.ShowUI(X, 1);
        var first = Panels.GetUI(X);
        var group = first.m_root.Get<CanvasGroup>();
        Assert.Equal(0, group.Alpha);
        Frame(10);
        Assert.Equal(1, group.Alpha);

        int closed = 0;
        Panels.CloseUI(X, () => closed++);
        // The second call comes while the panel is already closing and its callback is dropped, so
        // the count ends at 1 and not at 101.
        Panels.CloseUI(X, () => closed += 100);
        Take();
        // Asking for a closing panel does nothing at first. Once the old one has closed, a new
        // panel wakes and gets the waiting data, here 2.
        Panels.ShowUI(X, 2);
        Assert.Equal("", Take());
        Assert.Equal(0, closed);
        Frame(10);
        Assert.Equal(1, closed);
        Assert.Equal("x.Pause(x) x.Close x.Awake x.Data(2) x.Active x.Start", Take());
        Assert.True(first == null);
        Assert.Single(Panels.UIList);
    }

    [Fact]
    public void While_a_panel_closes_only_its_own_buttons_are_dead()
    {
        string pressed = "";
        Button Add(UIType type, float x)
        {
            Panels.ShowUI(type);
            var button = new SceneObject("button", Panels.GetUI(type).Transform, ui: true);
            button.Add<Image>();
            button.Rect.AnchoredPosition = new(x, 0);
            button.Add<Button>().OnClick.Add(() => pressed += type == X ? "x" : "g");
            return button.Get<Button>();
        }
        void Tap(Button button)
        {
            // Press and release each get a frame of their own, so that the button sees both.
            foreach (bool down in new[] { true, false })
            {
                Input.FeedMouse(button.Get<RectTransform>().LocalToScreen(default), down);
                Frame();
            }
        }
        Button other = Add(G, -200), own = Add(X, 200);
        Frame(10);
        Tap(own);
        Panels.CloseUI(X);
        Tap(own);
        Tap(other);
        // The panel is still there after both taps, which proves that they fell into its closing
        // time and not after it.
        Assert.NotNull(Panels.GetUI(X));
        Assert.Equal("xg", pressed);
    }

    [Fact]
    public void The_last_word_counts_however_fast_a_panel_is_opened_and_closed()
    {
        string closed = "";
        Panels.ShowUI(X);
        Panels.CloseUI(X, () => closed += "1");
        // This request waits for the close to end, and the next CloseUI takes it back. Unlike a
        // plain second close, that one has its callback called as well, hence "12".
        Panels.ShowUI(X);
        Panels.CloseUI(X, () => closed += "2");
        Frame(20);
        Assert.Null(Panels.GetUI(X));
        Assert.Equal("12", closed);

        Panels.ShowUI(X);
        Panels.CloseUI(X, () => closed += "3");
        Panels.ShowUI(X);
        Frame(2);
        // Clear also drops the waiting request: callback 3 runs once and no panel opens
        // afterwards.
        Panels.Clear();
        Frame(20);
        Assert.Equal("123", closed);
        Assert.Empty(Panels.UIList);

        Panels.ShowUI(L);
        // The object is destroyed without the manager being told, and Clear must still empty the
        // list.
        EngineObject.DestroyNow(Panels.GetUI(L).SceneObject);
        Panels.Clear();
        Assert.Empty(Panels.UIList);
    }

    [Fact]
    public void Notices_that_close_themselves_make_room_for_the_next()
    {
        Panels.OpenTopNoticeUI(L);
        Panels.OpenTopNoticeUI(X, 1);
        Panels.GetUI(L).Close();
        Panels.GetUI(X).Close();
        // The old X is still closing, so the notice with data 2 wakes only after the old one's
        // Close.
        Panels.OpenTopNoticeUI(X, 2);
        Take();
        Frame(20);
        Assert.Contains("x.Close x.Awake x.Data(2) x.Active", Take());
        Panels.OpenTopNoticeUI(L);
        Assert.Equal(2, Panels._curNoticeUIs.Count);
        // A notice destroyed from outside must not block a new one of the same type.
        EngineObject.DestroyNow(Panels.GetUI(L).SceneObject);
        Panels.OpenTopNoticeUI(L);
        Panels.Clear();
        // The notice list is a matter of the manager, but the objects leave their layer only by
        // the end of a frame.
        Frame();
        Assert.Equal((0, 0), (Panels._curNoticeUIs.Count, Panels.TopNoticeLayer.ChildCount));
    }

    [Fact]
    public void A_panel_that_closes_while_it_comes_in_leaves_no_animation_behind()
    {
        Panels.ShowUI(UIType.DefaultFaultPanel);
        var panel = Panels.GetUI(UIType.DefaultFaultPanel);
        // Both sequences are fetched now because they are checked after the panel has gone.
        // Closing at once must kill them and keep the opened callback from running.
        var (enter, exit) = (panel.enterSequence, panel.exitSequence);
        bool opened = false;
        panel.OnOpenLister = () => opened = true;
        panel.Close(true);
        Frame(30);
        Assert.True(enter.IsKilled && exit.IsKilled);
        Assert.False(opened);
    }

    [Fact]
    public void The_mask_lies_below_the_topmost_panel_that_wants_it()
    {
        Panels.ShowUI(L);
        Panels.ShowUI(G);
        var dialog = Panels.GetUI(G).Transform;
        // The mask is the sibling directly below its panel. The alpha of 51 in G's template gives
        // 51 / 255 = 0.2.
        Assert.Equal(dialog.SiblingIndex - 1, Panels.BgMask.SiblingIndex);
        Assert.Equal(new Color(0, 0, 0, 0.2f), Panels.BgMasg_img.Color);
        Panels.ShowUI(X);
        // X declines the mask, which now lies below L and not below G. L's template names no
        // alpha, and the mask then has 237 / 255.
        Assert.Equal(Panels.GetUI(L).Transform.SiblingIndex - 1, Panels.BgMask.SiblingIndex);
        Assert.Equal(237 / 255f, Panels.BgMasg_img.Color.A);
        Panels.CloseUI(X, immediately: true);

        Frame(10);
        Assert.Equal(1, Panels.BgMasg_img.Tint.A);
        // Closing through the mask takes away G and makes L current within two frames. The tint
        // stays at 1 because the mask is still needed, now below L.
        Panels.OnCloseBgMask();
        Frame();
        Assert.Equal(1, Panels.BgMasg_img.Tint.A);
        Frame();
        Assert.Equal(L, Panels.curUI.uiType);
        Assert.Equal(Panels.curUI.Transform.SiblingIndex - 1, Panels.BgMask.SiblingIndex);
        Panels.Clear();
        Assert.False(Panels.BgMask.SceneObject.ActiveSelf);
    }

    [Theory]
    [InlineData("Pause(x)")]
    [InlineData("Close")]
    public void A_panel_that_fails_while_closing_goes_all_the_same(string step)
    {
        Panels.ShowUI(L);
        Panels.ShowUI(X);
        var panel = Panels.GetUI(X);
        RecordingPanel.Throwing = step;
        // The exception reaches the caller, yet the panel is removed and the one below becomes
        // active.
        Assert.Throws<InvalidOperationException>(() => panel.Close(true));
        RecordingPanel.Throwing = null;
        Frame();
        Assert.True(panel == null);
        Assert.Equal(L, Panels.curUI.uiType);
        Assert.True(Panels.curUI.IsActive());
        Assert.Single(Panels.UIList);
    }

    [Fact]
    public void Below_a_panel_that_is_gone_the_next_one_comes_back()
    {
        Panels.ShowUI(L);
        Panels.ShowUI(G);
        Panels.ShowUI(X);
        // G is destroyed in the middle of the stack, so closing X has to pass over it and wake L.
        EngineObject.DestroyNow(Panels.GetUI(G).SceneObject);
        Panels.CloseUI(X, immediately: true);
        Assert.Equal(L, Panels.curUI.uiType);
        Assert.True(Panels.curUI.IsActive() && Panels.BackGesture());
    }

    [Fact]
    public void Waiting_is_counted_and_notices_lie_by_priority()
    {
        int hidden = 0;
        Messenger.AddListener(MsgType.UIHideWaiting, () => hidden++);
        // This is true before anything waits and again after the last hide, so true does not mean
        // that the indicator is up.
        Assert.True(Panels.isShowWaiting());
        Panels.showWaiting();
        Panels.showWaiting();
        // Two requests need two hides: the first leaves the indicator up, the second takes it down
        // and sends the message once.
        Panels.hideWaiting();
        Assert.True(Panels.WaitingObj.IsActive);
        Panels.hideWaiting();
        Assert.False(Panels.WaitingObj.IsActive);
        Assert.Equal(1, hidden);
        // One too many keeps nobody waiting.
        Panels.hideWaiting();
        Assert.True(Panels.isShowWaiting());

        Panels.OpenTopNoticeUI(X);
        Panels.OpenTopNoticeUI(L);
        Panels.OpenTopNoticeUI(L);
        // Children are listed from the bottom up. X has priority 3 and stays above L although L
        // was opened later, and opening L twice gives one notice.
        Assert.Equal(["CommonToastPanel", "UIMessageBox"],
            Enumerable.Range(0, Panels.TopNoticeLayer.ChildCount).Select(i => Panels.TopNoticeLayer.GetChild(i).Get<UIBasePanel>().GetType().Name));
        Panels.CloseTopNoticeUI(X);
        Panels.AddGuideUI(G);
        Panels.AddGuideUI(X);
        Frame();
        Assert.Equal((1, 1), (Panels.TopNoticeLayer.ChildCount, Panels.GuideLayer.ChildCount));
        Panels.RemoveGuideUI(G);
        Frame();
        Assert.Null(Panels.GetGuideUI(G));
        // Neither notices nor guides count as the current panel.
        Assert.Null(Panels.curUI);
    }

    [Fact]
    public void Notices_and_guides_leave_nothing_behind()
    {
        Panels.OpenTopNoticeUI(X);
        Panels.AddGuideUI(G);
        RecordingPanel.Throwing = "Close";
        // Close throws to the caller here as well, but both layers must be empty a frame later.
        Assert.Throws<InvalidOperationException>(() => Panels.CloseTopNoticeUI(X));
        Assert.Throws<InvalidOperationException>(() => Panels.RemoveGuideUI(G));
        RecordingPanel.Throwing = null;
        Frame();
        Assert.Equal((0, 0), (Panels.TopNoticeLayer.ChildCount, Panels.GuideLayer.ChildCount));

        Panels.ShowUI(L);
        Panels.ShowUI(X);
        // X is an ordinary panel this time, and closing it as a notice still takes it off the
        // stack.
        Panels.CloseTopNoticeUI(X);
        Assert.Equal(L, Panels.curUI.uiType);
        Assert.Single(Panels.UIStack);
    }

    [Fact]
    public void Tweens_of_a_panel_start_after_each_other_by_their_delays()
    {
        Panels.ShowUI(L);
        var panel = Panels.GetUI(L);
        PositionTween Add(float delay)
        {
            var tween = new SceneObject("part", panel.Transform, ui: true).Add<PositionTween>();
            (tween.delayTime, tween.duration, tween.endPosition) = (delay, 0.1f, new(100, 0));
            return tween;
        }
        var parts = new[] { Add(0.1f), Add(0.2f) };
        // The parts were added after the panel had opened, so its enter sequence is dropped and
        // gathered anew.
        panel.enterSequence = null;
        panel.GetTween(panel);
        bool ended = false;
        panel.EnterTween(() => ended = true);
        var seen = "";
        for (int i = 0; i < 10; i++)
        {
            Loop.Frame(0.05);
            seen += string.Concat(parts.Select(p => ((RectTransform)p.Transform).AnchoredPosition.X > 0.1f ? "1" : "0")) + " ";
        }
        // Delays add up, durations do not. The first part starts at 0.1 and has moved by the third
        // frame (0.15); the second starts at 0.1 + 0.2 = 0.3 and has moved by the seventh (0.35).
        Assert.Equal("00 00 10 10 10 10 11 11 11 11 ", seen);
        Assert.True(ended);
    }

    [Theory]
    [InlineData("positive", "yes")]
    [InlineData("negative", "no")]
    [InlineData("", "none")]
    public void A_dialog_of_the_host_tells_what_was_chosen(string choice, string expected)
    {
        Newtonsoft.Json.Linq.JToken sent = null;
        Host.On("WidgetService/dialog_widget", p =>
        {
            sent = p;
            return Boot.Tests.FakeHost.Success(choice);
        });
        string told = "";
        Panels.CreateCommonDialog().SetTitle("Leave?").SetPositiveText("Yes").SetContentTextAlignment(ChildAlignment.MiddleLeft).SetDuration(3)
            .SetPositiveCallBack(() => told += "yes").SetNegativeCallBack(() => told += "no").SetCanceledCallBack(() => told += "none").Show();
        Frame(2);
        // One answer from the host leads to exactly one of the three callbacks.
        Assert.Equal(expected, told);
        // The comparison is by text, so the order of the keys and the form 3.0 matter too.
        // MiddleLeft is sent as "start".
        Assert.Equal(
            """{"title":"Leave?","content":"","negative":"","positive":"Yes","showCancel":true,"textAlignment":"start","type":"countdown","outsideCancelabel":true,"duration":3.0}""",
            Json.Write(sent));
    }

    class CellRef : IPrefabRef
    {
        public void Bind(PrefabReference rc) { }
    }

    class ListeningCell : UIPanelViewRef<CellRef>
    {
        public int Heard;

        void Hear() => Heard++;

        /// <summary>
        /// Adding and removing must name the same method, or the cell would go on listening after
        /// it is destroyed.
        /// </summary>
        protected override void AddMessageHandlers() => Messenger.AddListener(MsgType.RequestMyInfoFinish, Hear);
        protected override void RemoveMessageHandlers() => Messenger.RemoveListener(MsgType.RequestMyInfoFinish, Hear);
    }

    [Fact]
    public void A_cell_that_goes_with_its_list_listens_no_more()
    {
        var cell = new SceneObject("cell").Add<ListeningCell>();
        cell.SetData();
        Messenger.Broadcast(MsgType.RequestMyInfoFinish);
        EngineObject.DestroyNow(cell.SceneObject);
        Messenger.Broadcast(MsgType.RequestMyInfoFinish);
        Assert.Equal(1, cell.Heard);
    }
}
