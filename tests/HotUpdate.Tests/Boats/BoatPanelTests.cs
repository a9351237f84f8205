/*
 * Drives panels and chat cells of the floating module by taps and frames, then reads what they
 * show and which callbacks ran. Tests that touch the screen call the inherited BeginCanvas first,
 * show a panel by its UIType or build a cell from its prefab, and let some frames pass before they
 * look at the views or tap. Data comes from small builders: Question with Ask for the question
 * panel, Script for the play panel, Line for a single chat cell. One theory needs no screen and
 * merges two states directly. The player's own uid comes from DataManager, except in the plays,
 * where it is the plain text "me".
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Boot.Module.Floating.MVC.Model;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace HotUpdate.Tests;

public class BoatPanelTests : WidgetTest
{
    const string Other = "somebody";

    static FloatingQuestionModel Question(string id, params (string Uid, string Choice)[] answers) => new()
    {
        QuestionId = id, QuestionDesc = id + "?", Choices = [new() { Value = "A", Desc = "🌊@The sea" }, new() { Value = "B", Desc = "The woods" }],
        Answers = [.. answers.Select(a => new FloatingQuestionModel.Answer(a.Uid, [a.Choice]))],
    };

    /// <summary>
    /// Opens the panel on a fresh canvas and gives it 15 frames before handing it over, so callers
    /// can read and tap at once. Leaving out ask passes null, the case of a panel opened without
    /// that callback.
    /// </summary>
    FloatingExchangeAnswerPanel Ask(List<FloatingQuestionModel> questions, Action<FloatingQuestionModel> submit, Action<FloatingQuestionModel> ask = null)
    {
        BeginCanvas();
        Panels.ShowUI(UIType.FloatingExchangeAnswerPanel, questions, submit, ask);
        Frame(15);
        return Panels.GetUI<FloatingExchangeAnswerPanel>(UIType.FloatingExchangeAnswerPanel);
    }

    [Fact]
    public void One_looks_through_the_questions_and_sends_the_last_choice()
    {
        FloatingQuestionModel sent = null;
        var panel = Ask([Question("Where"), Question("When")], question => sent = question);
        var view = panel.viewRef;
        // Before any choice there is nothing to send, so the submit button is off and the state
        // box hidden.
        Assert.Equal(("Where?", "The sea", false, false), (view.TxtBoxDes.text, view.TxtBoxAnswer1.text, view.BtnSubmit.Interactable, view.TBoxState.SceneObject.ActiveSelf));
        Tap(view.BtnAnswer1);
        Assert.True(view.BtnSubmit.Interactable);
        // A choice belongs to its question: A was chosen for "Where", yet submit is off again as
        // soon as "When" shows.
        Tap(view.BtnChangeNext);
        Assert.Equal(("When?", false), (view.TxtBoxDes.text, view.BtnSubmit.Interactable));
        // The second tap has to replace the first and not add to it. Single() would throw if both
        // A and B were kept.
        Tap(view.BtnAnswer1);
        Tap(view.BtnAnswer2);
        Tap(view.BtnSubmit);
        Assert.Equal(("When", "B"), (sent?.QuestionId, sent?.MySelfAnswer.Values.Single()));
    }

    [Fact]
    public void Answers_show_when_both_have_chosen()
    {
        // Only the other side has answered here, so their choice B must not be given away: neither
        // mark, Img1 nor Img2, may exist under the second answer. The question comes from the
        // other side and an ask callback is given, and the ask button is active.
        var asked = Question("Where", (Other, "B"));
        asked.QuestionerUid = Other;
        var view = Ask([asked], static _ => { }, static _ => { }).viewRef;
        Assert.DoesNotContain(view.BtnAnswer2.GetAllInChildren<RectTransform>(), static part => part.Name is "Img1" or "Img2");
        Assert.True(view.BtnAsk.SceneObject.IsActive);
        // Closed at once, so that the panel fetched further down is the one opened for the settled
        // question.
        Panels.CloseUI(UIType.FloatingExchangeAnswerPanel, immediately: true);

        var settled = Question("Where", (Other, "B"), (DataManager.GetMyUid(), "B"));
        Panels.ShowUI(UIType.FloatingExchangeAnswerPanel, new List<FloatingQuestionModel> { settled }, (Action<FloatingQuestionModel>)(static _ => { }));
        Frame(15);
        view = Panels.GetUI<FloatingExchangeAnswerPanel>(UIType.FloatingExchangeAnswerPanel).viewRef;
        // Both chose B, so both marks stand under the second answer. Sorting the names makes the
        // check independent of their order in the tree, while a missing or doubled mark still
        // fails.
        Assert.Equal(["Img1", "Img2"], view.BtnAnswer2.GetAllInChildren<RectTransform>().Select(static part => part.Name).Where(static name => name is "Img1" or "Img2").Order());
        Assert.Equal((false, true), (view.BtnArea.ActiveSelf, view.TBoxState.SceneObject.ActiveSelf));
        // Once both have answered, a tap on another choice changes nothing: the own answer stays
        // B.
        Tap(view.BtnAnswer1);
        Assert.Equal("B", settled.MySelfAnswer.Values.Single());
    }

    /// <summary>
    /// Both sides get the same role, so the lines can't be told apart by role, only by whose info
    /// holds them. The initiator is passed in because it decides who speaks first.
    /// </summary>
    static FloatingCampaignScriptData Script(string initiator, string[] own, string[] theirs) => new()
    {
        InitiatorUid = initiator, ScriptRecap = "A biscuit is gone",
        OwnInfo = new() { Uid = "me", RoleInfo = new() { RoleId = "star", RoleName = "The star" }, Messages = [.. own] },
        OppositeInfo = new() { Uid = Other, RoleInfo = new() { RoleId = "star", RoleName = "The star" }, Messages = [.. theirs] },
    };

    [Theory]
    [InlineData("me", "1 a 2 3")]
    [InlineData(Other, "a 1 2 3")]
    public void Lines_of_a_play_stand_in_the_order_in_which_they_are_said(string initiator, string expected)
    {
        BeginCanvas();
        Panels.ShowUI(UIType.FloatingCampaignScriptPanel);
        Frame(10);
        var panel = Panels.GetUI<FloatingCampaignScriptPanel>(UIType.FloatingCampaignScriptPanel);
        panel.RefreshUI(new() { ActivityType = FloatingActivityType.Script, FloatingCampaignScriptData = Script(initiator, ["1", "2", "3"], ["a"]) });
        Frame(2);
        var lines = panel.viewRef.Content.GetAllInChildren<FloatingCampaignScriptTextCellItem>();
        Assert.Equal(expected, string.Join(' ', lines.Select(static line => line.Words)));
        Assert.Equal("1", lines.Single(static line => line.viewRef.BtnSay.SceneObject.ActiveSelf).Words);
    }

    [Fact]
    public void What_was_said_in_a_play_stays_said_when_one_comes_back_to_it()
    {
        BeginCanvas();
        Panels.ShowUI(UIType.FloatingCampaignScriptPanel);
        Frame(10);
        var panel = Panels.GetUI<FloatingCampaignScriptPanel>(UIType.FloatingCampaignScriptPanel);
        // Index 0 is the own line "1", since "me" begins. After a refresh with the same recap it
        // is still said and "a" is not; another recap starts with nothing said.
        ComeBack("A biscuit is gone")[0].ShowSaid();
        Assert.Equal([true, false], ComeBack("A biscuit is gone").Select(static line => line.IsSaid));
        Assert.Equal([false, false], ComeBack("The ship leaks").Select(static line => line.IsSaid));

        FloatingCampaignScriptTextCellItem[] ComeBack(string recap)
        {
            // A new script object is built on each call, so what was said can't survive by hanging
            // on the data object itself.
            var script = Script("me", ["1"], ["a"]);
            script.ScriptRecap = recap;
            panel.RefreshUI(new() { ActivityType = FloatingActivityType.Script, FloatingCampaignScriptData = script });
            Frame(2);
            return [.. panel.viewRef.Content.GetAllInChildren<FloatingCampaignScriptTextCellItem>()];
        }
    }

    /// <summary>
    /// Covers both directions: the public state may be the earlier one with a hidden one arriving
    /// late, or the other way round. Either way the merged state is public.
    /// </summary>
    [Theory]
    [InlineData(FloatingMsg.FloatingStateInfo.Public, 1, FloatingMsg.FloatingStateInfo.Hidden, 0)]
    [InlineData(FloatingMsg.FloatingStateInfo.Hidden, 0, FloatingMsg.FloatingStateInfo.Public, 1)]
    public void Whoever_is_known_stays_known_whatever_answer_comes_late(int stage, int told, int newStage, int newTold)
    {
        // The own uid is User1, so OtherInfo has to be found as User2, the one that carries the
        // disclosure value.
        static FloatingMsg.FloatingStateInfo Meeting(int stage, int told) => new() { Stage = stage, User1 = new() { Uid = DataManager.GetMyUid() }, User2 = new() { Uid = Other, DisclosureStatus = told } };
        var state = Meeting(newStage, newTold);
        // The newer state is the one changed; the earlier one is only the argument it takes
        // knowledge from.
        state.KeepWhatIsKnown(Meeting(stage, told));
        Assert.Equal((FloatingMsg.FloatingStateInfo.Public, true), (state.Stage, state.OtherInfo.IsPublic));
    }

    /// <summary>
    /// Choosing hands the role to the callback, while leaving the sheet calls it with null, which
    /// stands for leaving the part to the draw.
    /// </summary>
    [Theory]
    [InlineData(true, "bear")]
    [InlineData(false, null)]
    public void One_chooses_a_part_or_leaves_it_to_the_draw(bool chooses, string expected)
    {
        BeginCanvas();
        using var server = new PictureServer { File = new Texture2D(8, 8).EncodePng() };
        List<RoleInfo> told = [];
        var roles = new[] { "captain", "bear", "star" }.Select(id => new RoleInfo { RoleId = id, RoleName = id, RoleIcon = server.Address + id + ".png" }).ToArray();
        Panels.ShowUI(UIType.FloatingCharacterSelectDialog, roles, (Action<RoleInfo>)told.Add);
        var bubbles = Panels.GetUI<FloatingCharacterSelectDialog>(UIType.FloatingCharacterSelectDialog).viewRef.FloatingDramaAvatars;
        // Taps wait until the three pictures have arrived and the animator is enabled; the 60
        // frames after that let the bubbles move before one is tapped.
        Until(() => bubbles.bubbleAvatars.Take(3).All(static picture => picture.Sprite != null) && bubbles.Get<Animator>().Enabled);
        Frame(60);
        if (chooses)
        {
            Tap(bubbles.bubbleAvatars[1]);
            Frame(15);
            Tap(bubbles.confirmButtons[1]);
        }
        else
        {
            Panels.LeaveSheet();
        }
        Until(() => told.Count > 0);
        // Further frames give a second callback time to turn up. The list must hold exactly one
        // entry, which is a null in the case of leaving.
        Frame(15);
        Assert.Equal([expected], told.Select(static role => role?.RoleId));
    }

    /// <summary>In the place of a talk.</summary>
    T Line<T>(FloatingChatModel said, bool isUnlock, Action<FloatingChatModel> reply) where T : Behaviour, IFloatingMessageCell
    {
        // The prefab is found by the type's name, so a cell class and its prefab must be named
        // alike or nothing is found here.
        var line = ResourcesMgr.InstantiateSync($"{UITypeConst.Folder}floating/prefab/Item/{typeof(T).Name}.prefab").Get<T>();
        line.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
        line.SetData(said, isUnlock, reply, static _ => { }, null);
        Frame(3);
        return line;
    }

    [Fact]
    public void A_question_in_the_talk_is_a_link_and_shows_as_it_was_typed()
    {
        BeginCanvas();
        List<FloatingChatModel> opened = [];
        var asked = new FloatingChatModel
        {
            SenderUserId = Other, ObjectName = "QV:MsgQuestion",
            Content = new() { QuestionDesc = "<b>Sea</b>?", Extra = """{"floatingId":"1","questionerUid":"somebody"}""", Answers = [new(Other, ["A"])] },
        };
        var text = Line<FloatingQuestionCellItem>(asked, false, opened.Add).viewRef.TxtMessage;
        // A '<' among the laid out characters shows that the typed tags were kept as text and not
        // read as markup.
        Assert.Contains(text.Layout.Characters.ToArray(), static letter => letter.Code == '<');
        var last = text.Layout.Characters[^2];
        // Aims at the middle of the last but one character, a little above its baseline, and turns
        // that point into screen coordinates, which the finger input takes.
        var link = text.Rect.LocalToScreen(new((last.Left + last.Right) / 2, last.Baseline + 5));
        // Press and release each get a frame of their own, so that they are seen as two steps of
        // one tap. The callback must then have run once, with the very model that was shown.
        foreach (var phase in new[] { TouchPhase.Began, TouchPhase.Ended })
        {
            Input.FeedFinger(0, phase, link);
            Frame();
        }
        Assert.Equal([asked], opened);
    }

    /// <summary>
    /// While locked, the picture button is inactive. Unlocked, it is active and the default texture
    /// gives way to the one from the server, which takes a while and is therefore waited for.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_photo_in_the_talk_shows_when_both_have_shown_one(bool isUnlock)
    {
        BeginCanvas();
        using var server = new PictureServer { File = new Texture2D(8, 8).EncodePng() };
        var line = Line<FloatingImageCellItem>(new() { SenderUserId = Other, ObjectName = "RC:ImgMsg", Content = new() { ImageUri = server.Address + "cat.png" } }, isUnlock, null);
        Assert.Equal(isUnlock, line.viewRef.BtnImg.SceneObject.IsActive);
        if (isUnlock)
            Until(() => line.viewRef.ImgContent.Texture != line.viewRef.Tex2DDefault);
    }

    [Fact]
    public void The_wheel_rests_on_what_was_drawn()
    {
        BeginCanvas();
        var wheel = ResourcesMgr.InstantiateSync(UITypeConst.Folder + "floating/FloatingSelectVoicePanel.prefab").GetInChildren<FloatingSelectAnim>();
        wheel.Transform.SetParent(Panels.CommonLayer, keepWorld: false);
        bool hasEnded = false;
        wheel.OnAnimationEnd += () => hasEnded = true;
        wheel.StartPick();
        Frame(60);
        // While the wheel turns without a result, no mark may be lit.
        Assert.DoesNotContain(wheel.vfxs, static mark => mark.ActiveSelf);
        // The result is given while the wheel is already turning. After the end event, index 1
        // alone has its mark lit and its overlay off; the other two are the reverse.
        wheel.ChangeFinalIndex(1);
        Until(() => hasEnded);
        Assert.Equal([false, true, false], wheel.vfxs.Select(static mark => mark.ActiveSelf));
        Assert.Equal([true, false, true], wheel.overlays.Select(static shade => shade.ActiveSelf));
    }

    [Fact]
    public void Membership_is_offered_until_one_taps_beside_it()
    {
        BeginCanvas();
        bool wantsIt = false;
        Panels.ShowUI(UIType.EnableVipDialog, new FloatingMsg.FloatingEnvironmentInfo { RouteList = [new() { VipRouteCount = 30, DefaultRouteCount = 10 }] }, (Action)(() => wantsIt = true));
        Frame(15);
        var dialog = Panels.GetUI<EnableVipDialog>(UIType.EnableVipDialog);
        Tap(dialog.viewRef.BtnKivoro);
        // A tap inside the box must not count as a tap beside it, so the dialog is still open
        // after the button and the box were tapped.
        Tap(dialog.viewRef.TBoxState);
        Assert.Equal((true, false), (wantsIt, dialog.IsCloseing));
        // Presses and releases at a point away from the box, with a frame between. By then the
        // dialog may be closing or already destroyed, and both pass.
        Press(dialog.SceneObject, true, 0, 700);
        Frame();
        Press(dialog.SceneObject, false, 0, 700);
        Frame();
        Assert.True(dialog == null || dialog.IsCloseing);
    }
}
