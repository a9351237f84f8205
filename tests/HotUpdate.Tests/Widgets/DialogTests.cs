/*
 * Checks what dialogs ask, which action an answer runs and when a dialog goes away. Some panels
 * pass their question to the host: the constructor registers a fake one that notes each request in
 * asked and replies with answer. Others draw their own buttons, which the tests tap after a few
 * frames. Callbacks made by Tell write their word into told, and Take reads and empties it, so a
 * test can compare both which actions ran and in what order.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Boot.Tests;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

public class DialogTests : WidgetTest
{
    /// <summary>
    /// Constants, because attribute arguments and switch patterns take nothing else.
    /// </summary>
    const UIType C1 = UIType.CommonConfirmPanel, C2 = UIType.CommonConfirmPanel2, C3 = UIType.CommonConfirmPanel3, C4 = UIType.CommonConfirmPanel4;
    const UIType D1 = UIType.CommonDialogPanel1, D2 = UIType.CommonDialogPanel2, H1 = UIType.CommonHandlePanel, H2 = UIType.CommonHandlePanel2;
    const string Discard = "mine_personalspace_notes_delete_popup_discard", Cancel = "mine_personalspace_notes_delete_popup_cancel";

    readonly List<string> told = [];
    readonly List<JToken> asked = [];
    /// <summary>
    /// What the fake host replies: "positive", "negative" or "" for a dialog closed without a
    /// choice. Null leaves the question open.
    /// </summary>
    string answer;

    public DialogTests()
    {
        BeginCanvas();
        Host.On("WidgetService/dialog_widget", p =>
        {
            // Noted before the reply, so unanswered questions count too. The answer is read at
            // this moment, which is why tests set it before they call ShowUI.
            asked.Add(p);
            return answer == null ? null : FakeHost.Success(answer);
        });
    }

    Action Tell(string what) => () => told.Add(what);

    /// <summary>
    /// Emptying the list means that each check sees only what ran since the last one. Nothing run
    /// gives "".
    /// </summary>
    string Take()
    {
        string all = string.Join(' ', told);
        told.Clear();
        return all;
    }

    /// <summary>
    /// Fields the request doesn't have come out empty, so "t||||True" means a title and no content
    /// or captions.
    /// </summary>
    static string Show(JToken dialog) => $"{dialog["title"]}|{dialog["content"]}|{dialog["positive"]}|{dialog["negative"]}|{dialog["showCancel"]}";

    [Fact]
    public void The_host_is_asked_what_the_arguments_say()
    {
        // The request is there as soon as ShowUI returns, without a frame. Clearing afterwards
        // keeps one case from replacing the dialog of the case before.
        void Check(string expected, UIType panel, params object[] args)
        {
            Panels.ShowUI(panel, args);
            Assert.Equal(expected, Show(asked[^1]));
            Panels.Clear();
            Frame();
        }
        Check("t||||True", C1, "t");
        // Null actions still count as given: with them both buttons get their default captions,
        // while the title alone above leaves the captions out.
        Check($"t||{Discard}|{Cancel}|True", C1, "t", null, null);
        Check($"t||yes|{Cancel}|True", C1, "t", null, null, "yes");
        Check("t||yes|no|False", C1, "t", null, null, "yes", "no", false);
        Check($"||{Discard}|{Cancel}|False", C2);
        Check($"t|c|{Discard}|{Cancel}|True", C2, CommonConfirmPanel2.PanelType.OK_CANCEL_CLOSE, "t", "c");
        Check($"||{Discard}||False", C2, CommonConfirmPanel2.PanelType.OK);
        // Arguments of the wrong type where actions belong don't upset the captions after them,
        // and "no" is dropped because OK_CLOSE has no second button.
        Check("t|c|yes||True", C4, CommonConfirmPanel4.PanelType.OK_CLOSE, "t", "c", "no action", 5, "yes", "no");
        // Only the description is filled in: its two marks take "1" and "2", the third value is
        // left over, and the mark in the title stays.
        Check("a %s|b 1 2|ok||False", D1, new DialogActionParam { TitleKey = "a %s", DescKey = "b %s %s", DescParams = ["1", "2", "3"], Key = "ok", NoNeedCloseBtn = true });
        Check("a||right|left|True", D1, new DialogActionParam2 { TitleKey = "a", RightBlackBtn = new() { Key = "right" }, LeftWhiteBtn = new() { Key = "left" } });
        int count = asked.Count;
        // An argument that is neither kind of parameter must not reach the host at all.
        Panels.ShowUI(D1, "neither");
        Assert.Equal(count, asked.Count);
    }

    [Theory]
    [InlineData("positive", "yes")]
    [InlineData("negative", "no")]
    [InlineData("", "no")]
    public void An_answer_runs_its_action_and_closes(string choice, string expected)
    {
        // The empty choice, a dialog closed without a button, has to run the same action as
        // "negative".
        answer = choice;
        Panels.ShowUI(C2, CommonConfirmPanel2.PanelType.OK_CANCEL, "t", "c", Tell("yes"), Tell("no"));
        Frame(3);
        Assert.Equal(expected, Take());
        Assert.Null(Panels.GetUI(C2));
    }

    [Fact]
    public void A_question_that_makes_room_for_the_next_one_doesnt_answer_it()
    {
        answer = "";
        Panels.ShowUI(C2, CommonConfirmPanel2.PanelType.OK_CANCEL, "first", "", Tell("yes"), Tell("no"));
        Panels.ShowUI(D1, new DialogActionParam { Action = Tell("pressed"), OnDialogDismiss = Tell("gone") });
        // No frame passes between these four calls, so the replies are still waiting when the
        // dialogs are replaced. The second D1 gets no reply and must stay open; the second C2 gets
        // "positive". Neither the replaced dialogs' actions nor their dismissals may run.
        answer = null;
        Panels.ShowUI(D1, new DialogActionParam { Action = Tell("pressed"), OnDialogDismiss = Tell("gone") });
        answer = "positive";
        Panels.ShowUI(C2, CommonConfirmPanel2.PanelType.OK_CANCEL, "second", "", Tell("second yes"), Tell("second no"));
        Frame(3);
        Assert.Equal("second yes", Take());
        Assert.Null(Panels.GetUI(C2));
        Assert.False(Panels.GetUI(D1).IsCloseing);
    }

    [Fact]
    public void An_answer_to_a_dialog_that_has_gone_changes_nothing()
    {
        answer = "positive";
        Panels.ShowUI(C1, "t", Tell("yes"));
        Panels.ShowUI(D1, new DialogActionParam { Action = Tell("pressed"), OnDialogDismiss = Tell("gone") });
        // Clearing runs the dismissal of D1 at once. Its reply comes some frames later and still
        // runs "pressed", while the "yes" of C1 is dropped.
        Panels.Clear();
        Assert.Equal("gone", Take());
        Frame(3);
        Assert.Equal("pressed", Take());
    }

    [Fact]
    public void The_back_gesture_leaves_a_dialog_without_an_action()
    {
        Panels.ShowUI(D1, new DialogActionParam { Action = Tell("pressed"), OnDialogDismiss = Tell("gone") });
        Assert.True(Panels.BackGesture());
        Frame(2);
        Assert.Equal("gone", Take());
        Assert.Null(Panels.GetUI(D1));
        // For C1 the gesture is taken, as the true result shows, but the dialog stays.
        Panels.ShowUI(C1, "t");
        Assert.True(Panels.BackGesture());
        Frame(2);
        Assert.NotNull(Panels.GetUI(C1));
    }

    [Fact]
    public void A_confirm_button_waits_for_what_it_started()
    {
        Panels.ShowUI(C3, "t", Tell("yes"), Tell("no"));
        var panel = Panels.GetUI<CommonConfirmPanel3>(C3);
        panel.SetConfirmLoading(Tell("waiting"));
        Frame(15);
        Tap(panel.viewRef.ConfirmBtn);
        // The second tap falls into the waiting time and must not run the action again.
        Tap(panel.viewRef.ConfirmBtn);
        Assert.Equal("yes waiting", Take());
        float turned = panel.viewRef.ImageLoading.Transform.LocalEuler.Z;
        Frame(40);
        Assert.NotEqual(turned, panel.viewRef.ImageLoading.Transform.LocalEuler.Z, 1.0);
        Assert.False(panel.viewRef.ConfirmText.SceneObject.ActiveSelf);

        // With the waiting over and no loading callback the button is an ordinary one again: it
        // runs its action and closes the panel.
        panel.HideLoading();
        panel.SetConfirmLoading(null);
        Tap(panel.viewRef.ConfirmBtn);
        Frame(15);
        Assert.Equal("yes", Take());
        // The variable still holds the panel; the comparison with null is true because the object
        // has been destroyed.
        Assert.True(panel == null);
    }

    [Fact]
    public void A_button_of_our_own_dialog_closes_it_and_runs()
    {
        DialogActionParamWithIconText Dialog(string name) => new() { RightBlackBtn = new() { Action = Tell(name + " right") }, LeftWhiteBtn = new() { Action = Tell(name + " left") } };
        Panels.ShowUI(D2, Dialog("old"));
        // Opening the same panel again replaces the old dialog without running either of its
        // actions.
        Panels.ShowUI(D2, Dialog("new"));
        var panel = Panels.GetUI<CommonDialogPanel2>(D2);
        Frame(15);
        Tap(panel.viewRef.BtnCancel);
        Frame(15);
        Assert.Equal("new left", Take());
        Assert.True(panel == null);

        Panels.ShowUI(UIType.CommonDialogWithImage, CommonDialogWithImageParams.CreateARPlayTooLongDialogParam(Tell("stop"), Tell("go on")));
        var warning = Panels.GetUI<CommonDialogWithImage>(UIType.CommonDialogWithImage);
        Frame(15);
        Assert.NotNull(warning.viewRef.Icon.Sprite);
        // The two buttons differ: this one runs "stop" and leaves the warning open, the other runs
        // "go on" and closes it.
        Tap(warning.viewRef.BtnSure);
        Frame(15);
        Assert.True(warning.IsActive());
        Tap(warning.viewRef.BtnCancel);
        Frame(15);
        Assert.Equal("stop go on", Take());
        Assert.True(warning == null);
    }

    [Fact]
    public void Whoever_leaves_for_a_place_is_asked_first()
    {
        JToken opened = null;
        Host.On("PageRouterService/openPage", page =>
        {
            opened = page;
            return null;
        });
        ARUIHelper.EnterTheOnlinePOISpace("place-cafe");
        Frame(15);
        // Nothing may be opened until the question is answered.
        Assert.Null(opened);
        Tap(Panels.GetUI<CommonDialogPanel2>(D2).viewRef.BtnSure);
        Frame(15);
        Assert.Equal(("PageAR", "place-cafe"), ((string)opened["params"]["previousPage"], (string)opened["params"]["sceneData"]["targetSpaceId"]));
        var outline = ResourcesMgr.LoadAssetSyncByHandle<Material>(ARConst.OutlineMat);
        Assert.NotNull(outline.GetAssetObject<Material>());
        outline.Release();
    }

    [Fact]
    public void An_action_sheet_shows_the_buttons_of_its_type()
    {
        // Names the parts that are switched on, in the order of the array below, so an expected
        // text shows buttons and the lines between them.
        string Shown(params object[] args)
        {
            Panels.ShowUI(H1, args);
            var e = Panels.GetUI<CommonHandlePanel>(H1).viewRef;
            (string Name, SceneObject Object)[] parts =
            [
                ("delete", e.DeleteBtn.SceneObject), ("2", e.Line2), ("report", e.ReportBtn.SceneObject), ("1", e.Line1), ("change", e.ChangeBtn.SceneObject), ("3", e.Line3),
                ("item4", e.Item4.SceneObject),
            ];
            return string.Join(' ', parts.Where(p => p.Object.ActiveSelf).Select(p => p.Name));
        }
        List<CommonHandlePanel.ActionItem> Entries(int count) => [.. Enumerable.Range(1, count).Select(i => new CommonHandlePanel.ActionItem { Action = Tell("entry " + i), BtnKey = "e" + i })];
        // Needs an open sheet. It must be closed after the tap, which is why the next case opens
        // it anew.
        void Press(Func<APP.CommonHandlePanelRef, Button> button, string expected)
        {
            Frame(12);
            Tap(button(Panels.GetUI<CommonHandlePanel>(H1).viewRef));
            Frame(12);
            Assert.Equal(expected, Take());
            Assert.Null(Panels.GetUI(H1));
        }

        Assert.Equal("report 1 change 3 item4", Shown(CommonHandlePanel.HandleType.NewMod, Entries(3)));
        Assert.Equal("report 1 change", Shown(CommonHandlePanel.HandleType.NewMod, Entries(2)));
        Assert.Equal("report", Shown(CommonHandlePanel.HandleType.NewMod, Entries(1), new CommonHandlePanel.CancelActionItem { CancelAction = Tell("cancel") }));
        Press(e => e.ReportBtn, "entry 1");
        Shown(CommonHandlePanel.HandleType.NewMod, Entries(1), new CommonHandlePanel.CancelActionItem { CancelAction = Tell("cancel") });
        Press(e => e.CancelBtn, "cancel");

        Assert.Equal("delete 2 report", Shown(CommonHandlePanel.HandleType.All, Tell("delete")));
        // Only the delete action was given, so this button closes the sheet and runs nothing.
        Press(e => e.ReportBtn, "");
        Assert.Equal("delete 1 change", Shown(CommonHandlePanel.HandleType.Space, Tell("delete"), Tell("change")));
        Press(e => e.ChangeBtn, "change");
        Assert.Equal("report", Shown(CommonHandlePanel.HandleType.Report, Tell("report")));
        Press(e => e.ReportBtn, "report");
    }

    [Fact]
    public void An_action_sheet_makes_a_button_for_each_record()
    {
        // The text in the middle is no record and gets no button. The line is missing from the
        // first button only, and the icon marks the selected one.
        Panels.ShowUI(H2, new ActionParam { Key = "a", Action = Tell("a") }, "no entry", new ActionParam { Key = "b", IsSelected = true, Action = Tell("b"), OnDismissAction = Tell("gone") });
        var panel = Panels.GetUI<CommonHandlePanel2>(H2);
        Frame(12);
        var list = panel.viewRef.HandleList.Transform;
        var made = Enumerable.Range(0, list.ChildCount).Select(list.GetChild).Where(c => c.SceneObject.ActiveSelf).ToArray();
        Assert.Equal(["a False False", "b True True"], made.Select(c => $"{c.GetInChildren<Label>().Text} {c.Find("Line").SceneObject.ActiveSelf} {c.Find("select_icon").SceneObject.ActiveSelf}"));
        Tap(made[1]);
        // The action runs with the tap, the dismissal only once the sheet has gone.
        Assert.Equal("b", Take());
        Frame(12);
        Assert.Equal("gone", Take());
        Assert.True(made[0] == null);
    }

    [Theory]
    [InlineData(C1)]
    [InlineData(C2)]
    [InlineData(D1)]
    public void An_answer_can_ask_the_next_question_of_the_host(UIType panel)
    {
        answer = "positive";
        // Builds the arguments each panel expects for the same question, so that one test serves
        // all three.
        object[] Ask(string title, Action yes) => panel switch
        {
            C1 => [title, yes],
            C2 => [CommonConfirmPanel2.PanelType.OK_CANCEL, title, "", yes],
            _ => [new DialogActionParam { TitleKey = title, Action = yes, OnDialogDismiss = Tell(title + " gone") }],
        };
        // The action opens the same kind of panel from within its own answer. The first dialog's
        // closing must not take the second with it, or "Really?" would never be answered.
        Panels.ShowUI(panel, Ask("Delete?", () => Panels.ShowUI(panel, Ask("Really?", Tell("deleted")))));
        Frame(30);
        Assert.Equal(["Delete?", "Really?"], asked.Select(a => (string)a["title"]));
        Assert.Equal(panel == D1 ? "Delete? gone deleted Really? gone" : "deleted", Take());
        Assert.Null(Panels.GetUI(panel));
    }

    [Fact]
    public void An_answer_can_ask_the_next_question_of_our_own()
    {
        Panels.ShowUI(C3, "Delete?", () =>
        {
            Panels.ShowUI(C3, "Really?", Tell("deleted"));
            // Set on the new panel while the tap on the old one is still being handled; it must
            // last until the new one's button is pressed.
            Panels.GetUI<CommonConfirmPanel3>(C3).SetConfirmLoading(Tell("waiting"));
        });
        Frame(15);
        Tap(Panels.GetUI<CommonConfirmPanel3>(C3).viewRef.ConfirmBtn);
        Frame(15);
        Assert.Equal("Really?", Panels.GetUI<CommonConfirmPanel3>(C3).viewRef.TitleText.Text);
        Tap(Panels.GetUI<CommonConfirmPanel3>(C3).viewRef.ConfirmBtn);
        Assert.Equal("deleted waiting", Take());
        Panels.Clear();

        // Here the action itself asks to wait. This must still count for the tap that is running
        // it, so the callback runs and the panel stays.
        Panels.ShowUI(C3, "Save?", () => Panels.GetUI<CommonConfirmPanel3>(C3).SetConfirmLoading(Tell("saving")));
        Frame(15);
        Tap(Panels.GetUI<CommonConfirmPanel3>(C3).viewRef.ConfirmBtn);
        Assert.Equal("saving", Take());
        Assert.True(Panels.GetUI(C3).IsActive());
    }

    [Fact]
    public void An_entry_of_a_sheet_can_open_the_next_sheet()
    {
        CommonHandlePanel.ActionItem Entry(string key, Action action) => new() { BtnKey = key, Action = action };
        var last = new List<CommonHandlePanel.ActionItem> { Entry("last", Tell("last")) };
        void Next() => Panels.ShowUI(H1, CommonHandlePanel.HandleType.NewMod, last);
        Panels.ShowUI(H1, CommonHandlePanel.HandleType.NewMod, new List<CommonHandlePanel.ActionItem> { Entry("a", null), Entry("b", null), Entry("c", Next) });
        Frame(12);
        Tap(Panels.GetUI<CommonHandlePanel>(H1).viewRef.Item4);
        Frame(25);
        // The new sheet has one entry, which sits on the report button, though the tap before was
        // on the fourth.
        Tap(Panels.GetUI<CommonHandlePanel>(H1).viewRef.ReportBtn);
        Assert.Equal("last", Take());

        Panels.ShowUI(H2, new ActionParam { Key = "a", OnDismissAction = Tell("first gone"), Action = () => Panels.ShowUI(H2, new ActionParam { Key = "b", Action = Tell("b") }) });
        for (int i = 0; i < 2; i++)
        {
            Frame(25);
            // Each sheet has one record, so the last button is its own: the first round opens the
            // second sheet, the next taps "b". The dismissal of the first runs in the frames
            // between.
            Tap(Panels.GetUI<CommonHandlePanel2>(H2).viewRef.HandleList.Transform.GetAllInChildren<Button>()[^1]);
        }
        Assert.Equal("first gone b", Take());
    }
}
