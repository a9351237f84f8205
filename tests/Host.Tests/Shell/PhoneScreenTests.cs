using System.Threading.Tasks;
using Host.Bridge;
using Host.Pages;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Xunit;

namespace Host.Tests.Shell;

public class PhoneScreenTests
{
    readonly Hand hand = new();
    readonly ListeningGuest guest = new();

    PhoneScreen Screen => hand.Screen;

    Task<JToken> Widget(string action, string request) => Screen.Widget(action, JObject.Parse(request));

    [Theory]
    [InlineData("Yes", "positive")]
    [InlineData("No", "negative")]
    [InlineData("DialogClose", "")]
    [InlineData("outside", "")]
    [InlineData("Escape", "")]
    [InlineData("time", "")]
    [InlineData("cancel", "")]
    public async Task A_dialog_tells_what_was_chosen(string choice, string answer)
    {
        var asked = Screen.Dialog(JObject.Parse($"{{title:'Sure?',positive:'Yes',negative:'No',type:'countdown',duration:{(choice == "time" ? 1 : 60)}}}"));
        hand.Run(0.5);
        Assert.False(asked.IsCompleted);
        switch (choice)
        {
            case "outside": hand.Tap(20, 800); break;
            case "Escape": Screen.Back(); break;
            case "time": hand.Run(1); break;
            case "cancel": await Screen.Dialog(JObject.Parse("{cancel:true}")); break;
            case "Yes": hand.Tap("DialogPositive"); break;
            default: hand.Tap(choice); break;
        }
        Assert.Equal(answer, await asked);
        hand.Run(0.5);
        Assert.False(hand.Sees("Sure?"));
    }

    [Fact]
    public void Nobody_gets_the_pictures_of_who_was_signed_in_before()
    {
        int kept = 0;
        Screen.KeepPictures = _ => Task.FromResult<JToken>(++kept);
        Screen.Connect(guest);
        guest.Answers["Snapshot"] = JObject.Parse("{has_state_path:'me.png'}");
        var taken = guest.Hold("Snapshot");
        Screen.ShowPerson(new("1", "Ann"));
        Screen.Portray();
        Screen.ShowPerson(new("2", "Ben"));
        taken.SetResult();
        hand.Run(0.1);
        Assert.Equal(0, kept);
        Screen.Portray();
        hand.Run(0.1);
        Assert.Equal(1, kept);
    }

    [Fact]
    public void A_3D_part_that_comes_late_opens_nothing_of_who_has_signed_out()
    {
        string page = Screen.Containers.Open("Room", null);
        Screen.Friends = [new("1", "Ann", "")];
        Screen.Arrive("", false);
        Assert.Empty(Screen.Friends);
        Screen.Connect(guest);
        Assert.DoesNotContain("onCreate " + page, guest.Heard);
    }

    [Fact]
    public void A_dialog_that_needs_an_answer_stays()
    {
        var asked = Screen.Dialog(JObject.Parse("{title:'Sure?',positive:'Yes',outsideCancelabel:false,showCancel:false}"));
        hand.Run(0.5);
        hand.Tap(20, 800);
        Screen.Back();
        Assert.False(asked.IsCompleted);
        Assert.True(hand.Sees("Yes"));
    }

    [Fact]
    public async Task Written_text_reaches_the_3D_part_with_the_height_of_the_keyboard()
    {
        Screen.Connect(guest);
        Screen.Push(new ScenePage("Room", "PersonalSpaceScene"));
        hand.Run(0.5);
        guest.Take();
        await Widget("input_widget", "{id:1001,type:'alloc',keybord_show:true,properties:{input_text:'Hi',max_length:4,frame:{left:20,top:300,width:300,height:60}}}");
        Assert.Equal(["NAKeyboardWillShowNotification {\"keybord_height\":60}"], guest.Take());
        ((TextField)Screen.Display.Focus).Insert(" 👍🏽!");
        Assert.Equal(["kInputWidgetMaxLimitNotification", "kInputWidgetTextChangedNotification {\"input_text\":\"Hi 👍🏽\",\"input_count\":4}"], guest.Take());
        Assert.Equal(JObject.Parse("{input_text:'Hi 👍🏽',input_count:4}"), await Widget("input_widget", "{id:1001,type:'get_text'}"));
        await Widget("input_widget", "{id:1001,type:'delete'}");
        Assert.Equal(["NAKeyboardWillHideNotification {\"keybord_height\":60}"], guest.Take());
        Assert.Null(await Widget("input_widget", "{id:1001,type:'get_text'}"));
    }

    [Fact]
    public async Task What_lies_under_a_finger_has_a_name_to_look_for()
    {
        Screen.Connect(guest);
        Screen.Push(new ScenePage("Room", "PersonalSpaceScene"));
        await Widget("showInput", "{businessId:'note',textValue:'Nice!',maxLength:30}");
        hand.Run(0.5);
        Assert.True(Screen.Display.TryFind("Send", out var send));
        Assert.EndsWith("/Send", Screen.Display.NameAt(send.MidX, send.MidY));
    }

    [Theory]
    [InlineData("Send", false)]
    [InlineData("keys to Send", false)]
    [InlineData("beside Send", null)]
    [InlineData("the page", true)]
    public async Task A_line_for_a_3D_page_is_sent_by_its_button_and_cancelled_by_a_tap_outside(string choice, bool? cancelled)
    {
        Screen.Connect(guest);
        Screen.Push(new ScenePage("Room", "PersonalSpaceScene"));
        hand.Run(0.5);
        await Widget("showInput", "{businessId:'note',textValue:'Nice!',maxLength:30}");
        hand.Run(0.5);
        guest.Take();
        Assert.True(Screen.Display.TryFind("Send", out var send));
        switch (choice)
        {
            case "Send": hand.Tap("Send"); break;
            case "keys to Send":
                for (var i = 0; i < 9 && Screen.Display.Focus?.Name != "Send"; i++) Screen.Display.Key("Tab", KeyMods.None);
                Screen.Display.Key("Return", KeyMods.None);
                break;
            case "beside Send": hand.Tap(send.MidX, send.Top - 5); break;
            default: hand.Tap(200, 300); break;
        }
        Assert.Equal(cancelled == null, hand.Sees("InputText"));
        Assert.Equal(cancelled == null ? 0 : 1, guest.Heard.FindAll(h => h == "KeyBoardCloseSync").Count);
        if (cancelled != null) Assert.Equal((cancelled, "Nice!"), ((bool?)guest.Last["isCancel"], (string)guest.Last["inputText"]));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public async Task Nothing_can_be_sent_only_where_it_is_enough(int least, bool sent)
    {
        Screen.Connect(guest);
        Screen.Push(new ScenePage("Room", "PersonalSpaceScene"));
        await Widget("showInput", $"{{businessId:'note',textValue:'',minLength:{least}}}");
        hand.Run(0.5);
        hand.Tap("Send");
        Assert.Equal(sent, !hand.Sees("InputText"));
    }

    [Fact]
    public async Task Half_a_line_to_several_is_there_again_whatever_came_between()
    {
        var arrives = false;
        Screen.Server = (path, _) => Task.FromResult<JToken>(path != "phone/group/send" || arrives ? new JObject() : null);
        Screen.Connect(guest);
        Screen.Push(new ScenePage("Boats", "FloatingScene"));
        await Write("boat-1");
        ((TextField)Screen.Display.Focus).Insert("Do you come h");
        Assert.Equal("", await Write("boat-2"));
        Assert.Equal("Do you come h", await Write("boat-1"));
        hand.Tap("Send");
        hand.Run(0.5);
        Assert.Equal("Do you come h", await Write("boat-1"));
        arrives = true;
        hand.Tap("Send");
        hand.Run(0.5);
        Assert.Equal("", await Write("boat-1"));

        async Task<string> Write(string group)
        {
            await Widget("hideInput", "{}");
            await Widget("showInput", $"{{businessId:'talk',groupId:'{group}'}}");
            hand.Run(0.5);
            return ((TextField)Screen.Display.Focus).Text;
        }
    }

    [Fact]
    public async Task Malformed_requests_leave_a_working_screen()
    {
        const string strange = "{id:{},type:'alloc',properties:{max_length:99999999999,frame:{left:'x',top:1e300,width:-1e300,height:[]},font:{size:1e300}},duration:'x',maxLength:[],textValue:'Nice!',showCancel:{},datas:[1]}";
        foreach (var action in new[] { "input_widget", "vote_widget", "videoPlayer_widget", "bubble_guide_widget", "image_dialog_widget", "showInput", "loading_widget" }) await Widget(action, strange);
        _ = Screen.Dialog(JObject.Parse(strange));
        hand.Run(0.5);
        for (var i = 0; i < 3; i++) Screen.Back();
        hand.Run(0.5);
        hand.Tap("Chats");
        Assert.IsType<ChatsPage>(Screen.Top);
    }

    [Fact]
    public void The_keyboard_goes_by_place_and_comes_back_to_where_it_was()
    {
        Screen.ScenePlaces = () => [new SKRect(40, 300, 140, 340)];
        SKPoint pressed = default;
        Screen.ScenePressed = at => pressed = at;
        foreach (var key in new[] { "Tab", "Right" }) Screen.Display.Key(key, KeyMods.None);
        var focus = Screen.Display.Focus;
        Assert.Equal("My room", focus.Name);

        Screen.Push(new ScenePage("Room", "PersonalSpaceScene"));
        _ = Widget("onSceneActived", "{containerId:'page1'}");
        hand.Run(1);
        foreach (var key in new[] { "Tab", "Return" }) Screen.Display.Key(key, KeyMods.None);
        Assert.Equal(new SKPoint(90, 320), pressed);
        Screen.Close(Screen.Top);
        Assert.Same(focus, Screen.Display.Focus);
    }

    [Fact]
    public void The_3D_part_hears_of_its_pages_in_order()
    {
        Screen.Push(new ScenePage("Square", "MapSquareScene"));
        hand.Run(0.5);
        Assert.Empty(guest.Heard);
        Screen.Connect(guest);
        Assert.Equal(["onCreate page1", "onResume page1"], guest.Take());

        Screen.Push(new ScenePage("Room", "PersonalSpaceScene"));
        Assert.Equal(["onPause page1", "onCreate page2", "onResume page2"], guest.Take());
        Screen.OpenPage("open_html_page", JObject.Parse("{url:'https://example.com'}"));
        Assert.Equal(["onPause page2"], guest.Take());
        hand.Run(0.5);
        hand.Tap("Back");
        Assert.Equal(["onResume page2"], guest.Take());
        hand.Tap("ClosePage");
        Assert.Equal(["onFinish page2 page1", "onResume page1"], guest.Take());
        Screen.GoHome();
        Assert.Equal(["onFinish page1 -"], guest.Take());
    }

    [Fact]
    public void A_3D_page_leaves_from_behind_others()
    {
        Screen.Connect(guest);
        foreach (var scene in new[] { "MapSquareScene", "VoiceRoom", "PrivateChatScene" }) Screen.Push(new ScenePage("", scene));
        Screen.OpenPage("open_html_page", JObject.Parse("{url:'https://example.com'}"));
        hand.Run(0.5);
        guest.Take();
        var web = Screen.Top;
        Screen.Close(Screen.Stack[2]);
        Assert.Equal(["onFinish page2 -"], guest.Take());
        Screen.Pop();
        Assert.Equal(["onFinish page3 page1"], guest.Take());
        Assert.Equal((3, web), (Screen.Stack.Count, Screen.Top));
        Screen.Back();
        Assert.Equal(["onResume page1"], guest.Take());
    }

    [Theory]
    [InlineData("{handleBack:true}", 2)]
    [InlineData("{handleBack:false}", 1)]
    [InlineData(null, 1)]
    public async Task The_back_key_goes_to_the_3D_page_first(string answer, int pages)
    {
        Screen.Connect(guest);
        Screen.Push(new ScenePage("Room", "PersonalSpaceScene"));
        hand.Run(0.5);
        if (answer != null) guest.Answers["keypressBack"] = JObject.Parse(answer);
        Screen.Back();
        await Task.Yield();
        hand.Run(0.1);
        Assert.Contains("keypressBack", guest.Heard);
        Assert.Equal(pages, Screen.Stack.Count);
    }

    [Fact]
    public async Task An_unknown_page_is_refused() =>
        await Assert.ThrowsAsync<ServiceError>(() => Screen.OpenPage("no_such_page", null));

    [Fact]
    public void Touches_on_a_3D_page_are_the_3D_parts_but_for_the_phones_own_controls()
    {
        Screen.Connect(guest);
        Screen.Push(new ScenePage("Room", "PersonalSpaceScene"));
        hand.Run(0.5);
        Assert.True(Screen.Display.Touch(new Touch(1, TouchKind.Down, 200, 500)));
        Screen.Display.Touch(new Touch(1, TouchKind.Up, 200, 500));
        _ = Widget("onSceneActived", "{containerId:'page1'}");
        hand.Run(0.5);
        Assert.True(Screen.SceneVisible);
        Assert.False(Screen.Display.Touch(new Touch(1, TouchKind.Down, 200, 500)));
        Assert.False(Screen.Display.Touch(new Touch(1, TouchKind.Up, 200, 500)));
        hand.Tap("ClosePage");
        Assert.Single(Screen.Stack);
    }

    /// <summary>Where their back buttons are.</summary>
    [Theory, InlineData(390, 844), InlineData(1600, 900), InlineData(1100, 700)]
    public void The_clock_stands_above_the_panels_of_the_3D_part(int width, int height)
    {
        var display = Screen.Display;
        display.Resize(width, height);
        Screen.Status.Update(0);
        hand.Run(0.1);
        var clock = Screen.Status.Children[0].Children[0];
        Assert.InRange(clock.OnScreen(clock.Bounds).Bottom * display.PixelsPerPoint, 20, height * 78f / 1624);
    }

    [Fact]
    public void The_clock_can_be_read_on_whatever_the_3D_part_shows()
    {
        float light = 0.2f;
        Screen.SceneLight = (_, found) => found(light);
        Screen.Connect(guest);
        Screen.Push(new ScenePage("Boats", "FloatingScene"));
        hand.Run(0.5);
        _ = Widget("onSceneActived", "{containerId:'page1'}");
        hand.Run(0.5);
        Assert.Equal(SKColors.White, Clock(1));
        // Neither light nor dark: it doesn't flicker.
        light = 0.55f;
        Assert.Equal(SKColors.White, Clock(3));
        light = 0.9f;
        Assert.Equal(Theme.Ink, Clock(5));

        SKColor Clock(double time)
        {
            Screen.Status.Update(time);
            Screen.Status.Update(time + 1);
            return ((Label)Screen.Status.Children[0].Children[0]).Colour;
        }
    }

    [Fact]
    public void A_button_below_a_note_can_be_pressed()
    {
        int pressed = 0;
        Screen.Push(new OnePage(Buttons.Main("Send", () => pressed++)));
        hand.Run(0.6);
        Screen.Toast("Not sent");
        hand.Run(0.5);
        Assert.True(hand.Sees("Not sent"));
        hand.Tap("Send");
        Assert.Equal(1, pressed);
    }

    sealed class OnePage(View button) : Page
    {
        protected override View Build()
        {
            button.Name = "Send";
            (button.Down, button.Margin) = (Align.End, (32, 0, 32, 126));
            return new View { Fill = Theme.Paper, Solid = true }.Add(button);
        }
    }
}
