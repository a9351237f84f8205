/*
 * Pins the JSON that input fields, votes, loading signs, videos and dialogs send to the host, and
 * the way answers and events come back from it. A test calls a widget's singleton, compares the
 * last recorded call through Sent, and lets callbacks write into told, whose order is then
 * asserted. Ids are counted up from a start number, so the literal ids in the expected texts hold
 * only while each test begins with fresh counters.
 */
using System.Collections.Generic;
using System.Linq;
using Boot.Tests;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>Views that the host draws for us, by what crosses the pipe.</summary>
public class HostWidgetTests : FeatureTest
{
    /// <summary>
    /// One list for all callbacks shows that they ran, how often and in which order.
    /// </summary>
    readonly List<string> told = [];

    /// <summary>The last call's parameters.</summary>
    string Sent() => ((JObject)Json.Parse((string)Host.Arrived.Last(a => (string)a["type"] == "invokeService")["body"]))["params"]["params"].ToString(Formatting.None);

    [Fact]
    public void A_field_is_made_moved_and_read_by_its_id()
    {
        var inputs = NativeInputWidget.Instance;
        int id = inputs.CreateInputWidget(
            new() { left = 10, top = 20, width = 300, height = 40 }, new() { color = "#0B0B0B", size = 28 }, default, true, "hi", "start", 0, 2, 50, null, "Say…", true, false, false, 1, 2);
        Assert.Equal(1001, id);
        // These are the field's complete properties. They are expected twice, as hiding the
        // keyboard sends them again in full.
        const string Made = """
            {"input_text":"hi","frame":{"left":10,"top":20,"width":300,"height":40},"font":{"color":"#0B0B0B","size":28,"style":null},"text_alignment":"start","num_line":2,"max_length":50,"backgroundColor":null,"placeholder":"Say…","placeholderFont":{"color":null,"size":0,"style":null},"canWrap":true,"dynamicHeight":false,"textVerticalAlignment":false,"deleteAnimation":1,"appearAnimation":2,"rotation":0.0}
            """;
        Assert.Equal($$"""{"id":1001,"type":"alloc","keybord_show":true,"properties":{{Made}}}""", Sent());

        var moved = inputs.GetConfig(id);
        // The change goes to the host but not into the stored configuration: Sent has top 5, while
        // GetConfig still gives 20. The hide call below therefore carries the old frame again.
        moved.frame.top = 5;
        inputs.UpdateKeyboardPostion(id, moved);
        Assert.Contains("\"top\":5", Sent());
        Assert.Equal(20, inputs.GetConfig(id).frame.top);
        inputs.SetKeyboardShown(id, false, () => told.Add("hidden"));
        Assert.Equal($$"""{"id":1001,"type":"hideKeybord","keybord_show":false,"properties":{{Made}}}""", Sent());
        inputs.SetInputWidgetVisible(id, true);
        // Showing a field needs its id only, so the properties are null.
        Assert.Equal("""{"id":1001,"type":"show","keybord_show":true,"properties":null}""", Sent());

        Host.On("WidgetService/input_widget", new { input_text = "typed", input_count = 5 });
        inputs.GetWidgetText(id, (text, count) => told.Add(text + count));
        // The first question has to be answered before the script changes, or it would get the
        // failure as well.
        Frame();
        // A function as the script returns the whole answer, here one with a failing code. Both
        // callbacks must still run: the text is empty and the count 0, which adds "0", and then
        // "failed" follows.
        Host.On("WidgetService/input_widget", _ => new { code = 3, msg = "no", tips = "" });
        inputs.GetWidgetText(id, (text, count) => told.Add(text + count));
        inputs.SetKeyboardShown(id, true, () => told.Add("failed"));
        Frame(2);
        Assert.Equal(["hidden", "typed5", "0", "failed"], told);
    }

    [Fact]
    public void What_fails_in_an_answer_is_not_answered_again()
    {
        // The callback throws while it handles a good answer. If that were taken for a failed
        // call, the callback would run again with the failure's values; the single "hello" in told
        // rules this out.
        Expect("InvalidOperationException: CallbackWait call all : on purpose");
        Host.On("WidgetService/input_widget", new { input_text = "hello", input_count = 5 });
        NativeInputWidget.Instance.GetWidgetText(1, (text, _) =>
        {
            told.Add(text);
            throw new System.InvalidOperationException("on purpose");
        });
        Frame(2);
        Assert.Equal(["hello"], told);
    }

    [Fact]
    public void Other_fields_count_from_their_own_numbers()
    {
        // Bubble inputs start at 2001 and votes at 3001, each with a counter of its own.
        Assert.Equal(2001, NativeBubbleInputWidget.Instance.CreateInputWidget(default, true, "a"));
        Assert.Equal("""{"id":2001,"type":"alloc","keybord_show":true,"properties":{"input_text":"a","frame":{"left":0,"top":0,"width":0,"height":0}}}""", Sent());
        Assert.Equal(3001, NativeBubbleVoteWidget.Instance.CreateVoteWidget(default, default, false, 1, "q", 0.5f, "center", 20, null, null, true, true));
        Assert.Contains("\"textVerticalAlignment\":false}", Sent());
        Assert.EndsWith(",\"unityScale\":0.5}", Sent());
        // Votes are answered through BusinessWidgetService and bring three texts, which the
        // callback gets in the order question, first option, second option.
        Host.On("BusinessWidgetService/vote_widget", new { title_input_text = "q", option1_input_text = "a", option2_input_text = "b" });
        NativeBubbleVoteWidget.Instance.GetWidgetText(3001, (question, first, second) => told.Add(question + first + second));
        Frame(2);
        Assert.Equal(["qab"], told);
    }

    [Fact]
    public void Typing_and_the_keyboard_reach_who_listens_once()
    {
        var inputs = NativeInputWidget.Instance;
        // Three fields exist before a listener registers. Each event must still be told once, not
        // once for each field.
        for (int i = 0; i < 3; i++)
            inputs.CreateInputWidget(default, default, default, true, "", "start", 0, 1, 50, null, "", true, false, false, 0, 0);
        inputs.registerKeyboardEvent((shown, height) => told.Add($"{shown} {height}"));
        inputs.RegisterTextChangedNotification((text, count) => told.Add(text + count));
        inputs.RegisterInputMaxNotification(() => told.Add("full"));
        inputs.RegisterInputHeightChangedNotification(height => told.Add("high " + height));
        Host.Event("NAKeyboardWillShowNotification", new { keybord_height = 812 });
        // This event has no input_count, so the listener gets 0 and told gets "a0".
        Host.Event("kInputWidgetTextChangedNotification", new { input_text = "a" });
        Host.Event("kInputWidgetMaxLimitNotification", null);
        Host.Event("kInputWidgetHeightChangedNotification", new { textView_height = 40.5f });
        Host.Event("NAKeyboardWillHideNotification", new { keybord_height = 0 });
        Frame(2);
        Assert.Equal(["True 812", "a0", "full", "high 40.5", "False 0"], told);
    }

    [Fact]
    public void Waits_and_videos_are_addressed_by_their_ids()
    {
        // Loading signs count from 1000, so the plain call gets 1000 and the one with its own
        // colours 1001.
        Assert.Equal([1000, 1001], [NativeLoadingWidget.Instance.ShowLoading(), NativeLoadingWidget.Instance.ShowLoading(true, "#FFFFFF", 0.5f)]);
        Assert.Equal("""{"type":"show","id":1001,"properties":{"isCancelableOnTouch":true,"backgroundColor":"#FFFFFF","backgroundAlpha":0.5}}""", Sent());

        var videos = NativeVideoWidget.Instance;
        int id = 0;
        // The id comes through a callback, but before the call returns: the next assertion runs
        // without a frame in between.
        videos.CreateInputWidget(new() { width = 9 }, "http://a", true, null, made => id = made, null);
        Assert.Equal(1001, id);
        const string Rest = ""","frame":{"left":0,"top":0,"width":9,"height":0},"coverImageUrl":null,"isMuted":true,"cornerRadius":2.0}}""";
        // The space after the address keeps its closing quote apart from the quotes that end the
        // raw string. TrimEnd removes it before Rest is joined on.
        Assert.Equal("""{"id":1001,"type":"alloc","properties":{"videoUrl":"http://a" """.TrimEnd() + Rest, Sent());
        videos.DeleteWidget(id);
        // Deleting keeps the configuration, so an update can still send the frame and the other
        // properties. The new address is sent but not stored, as GetConfig shows below.
        videos.UpdateWidget(id, "http://b", () => told.Add("updated"));
        Assert.Equal("""{"id":1001,"type":"update","properties":{"videoUrl":"http://b" """.TrimEnd() + Rest, Sent());
        // No video has the id 7, so this callback is not called.
        videos.UpdateWidget(7, "http://b", () => told.Add("unknown"));
        Assert.Equal(["updated"], told);
        Assert.Equal("http://a", videos.GetConfig(id).videoUrl);
    }

    [Fact]
    public void Dialogs_count_down_and_explain_props()
    {
        // A duration of 3 makes a "countdown" dialog. With 0 the type is "normal" and the duration
        // is left out of the JSON.
        NativeDialogWidget.Instance.ShowDialog(new() { duration = 3 });
        Assert.Contains("\"type\":\"countdown\",\"outsideCancelabel\":true,\"duration\":3.0}", Sent());
        NativeDialogWidget.Instance.ShowDialog(new() { duration = 0 });
        Assert.EndsWith("\"type\":\"normal\",\"outsideCancelabel\":true}", Sent());
        // Only the second entry is sent: the first has just a title and the third nothing. The
        // names change as well, TipsUrl becoming "url".
        NativeDialogWidget.Instance.ShowLudoImageDialog("t", [new() { TitleKey = "a" }, new() { TitleKey = "b", ContentKey = "c", TipsUrl = "u" }, new()]);
        Assert.Equal("""{"titleKey":"t","datas":[{"titleKey":"b","contentKey":"c","url":"u"}]}""", Sent());
        NativeHalfScreenGuideWidget.Instance.ShowWidget(new("t", "s", null, "ok"));
        Assert.Equal("""{"title":"t","summary":"s","imageSource":null,"conformButton":"ok"}""", Sent());
    }
}
