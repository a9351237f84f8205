/*
 * Opens the board from which one's avatar gestures, takes a lasting state, throws a die or holds
 * up a photo. ShowBoard fetches the actions and ShowActions lays out one of the two kinds as
 * tiles; a tap goes to Do, which sends a gesture to the room's group or hands a state to Act. The
 * photo reaches Act by way of HoldUp, which first asks the 3D part for its shape through ShapeOf.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Base;
using Com.Kivoro.Quorvel.Proto.Voiceroom.VoiceRoomCommonService;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Host.Server.Play;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// What one's avatar does there: gestures, how one is just now, a photo that one holds up, a die.
public sealed partial class VoiceRoomPage
{
    const float BoardHeight = 216, UsualShape = 1.5f;
    const string PhotoFrame = "photo_held_up";

    /// <summary>
    /// Null until an array has come. An answer of another kind leaves it null, so the next opening
    /// asks again; an empty array counts as fetched.
    /// </summary>
    JArray actions;
    readonly Grid tiles = new() { Fills = false, Columns = 5, Gap = 8, Padding = (16, 4, 16, 20) };
    readonly Stack tabs = new() { Sideways = true, Gap = 8, Padding = (16, 12, 16, 6) };

    void ShowBoard()
    {
        tabs.Clear();
        // The chips have to come first: ShowActions takes the first two children as tabs and tells
        // them apart by these names.
        tabs.Add(Buttons.Chip(Say.Of("phone_play_gestures"), () => ShowActions(false), "Gestures"), Buttons.Chip(Say.Of("phone_play_states"), () => ShowActions(true), "States"),
            new View { Grow = 1 }, Small("photo", HoldUp, "HoldPhoto"), Small("dice", () => Act("phone/topic/dice", null), "ThrowDice"), Small("undo", () => Act("phone/topic/placard", null), "StopShowing"));
        Open(new Stack
        {
            Name = "EmotionBoard", Height = BoardHeight, Down = Align.End, Fill = Theme.Paper, Corners = [Theme.CardCorner, Theme.CardCorner, 0, 0], Shadow = Theme.Wide, Solid = true,
        }.Add(tabs, new Scroller { Grow = 1 }.Add(tiles)), Emotions, BoardHeight);
        // The board is open already and stands without tiles until the answer comes.
        if (actions == null) Screen.Ask("phone/topic/actions", null, found =>
        {
            actions = found as JArray;
            ShowActions(false);
        });
        else ShowActions(false);
    }

    static View Small(string icon, Action tapped, string name)
    {
        var button = Buttons.Round(icon, tapped, name, 38);
        button.Fill = Theme.Mix(Theme.Lilac, SKColors.White, 0.6f);
        return button;
    }

    void ShowActions(bool last)
    {
        tiles.Clear();
        // An action that doesn't say whether it lasts counts as a gesture.
        foreach (var action in (actions ?? []).OfType<JObject>().Where(action => action.Get("lasts", false) == last))
            tiles.Add(new Stack { Name = "Do_" + action.Get("asset", ""), Gap = 3, Tapped = () => Do(action.Get("asset", ""), last) }.Add(
                new Picture(action.Get("picture", ""), 18) { Width = 56, Height = 56, Across = Align.Centre, Fill = Theme.Mix(Theme.Blush, SKColors.White, 0.2f) },
                new Label(Screen.Localize(action.Get("name", "")), Theme.Tiny, Theme.Quiet, Align.Centre, 1)));
        foreach (var tab in tabs.Children.Take(2)) Buttons.Mark(tab, tab.Name == (last ? "States" : "Gestures"));
        tiles.Relayout();
    }

    void Do(string asset, bool lasts)
    {
        if (lasts)
        {
            Act("phone/topic/status", new JObject { ["asset"] = asset });
            return;
        }
        // Nobody would see it.
        if (members.OfType<JObject>().FirstOrDefault(member => member.Get("user", "") == Screen.MyId)?.Get("seat", -1) is not >= 0)
        {
            // No entry among the members, no seat given and a negative seat all end here; seat 0
            // is a seat and goes on.
            Screen.Toast(Say.Of("phone_play_sit_first"));
            return;
        }
        // The same content serves the request and the local call below. Json.NET copies a token
        // that already has a parent, so neither takes it from the other.
        var content = new JObject { ["assetId"] = asset, ["nodeId"] = "0" };
        Screen.Ask("phone/group/send", new JObject { ["group"] = PlayRoom.GroupOf(id), ["kind"] = MessageKind.Gesture, ["content"] = content }, answer =>
        {
            if (answer == null) Screen.Toast(Say.Of("phone_not_sent"));
        });
        // One sees oneself at once; the server's copy counts for the others.
        Screen.Guest?.Call("UnityIM", "AllType", new JObject
        {
            ["objectName"] = MessageKind.Gesture, ["conversationType"] = "group", ["targetId"] = PlayRoom.GroupOf(id), ["senderUserId"] = Screen.MyId, ["sentStatus"] = "SENT",
            ["msgVersion"] = 0, ["isOffLine"] = false, ["content"] = content,
        });
    }

    /// <summary>
    /// A null answer becomes the advice to sit down first; the seat itself isn't looked up here, as
    /// it is in Do for gestures.
    /// </summary>
    void Act(string path, JObject parameters) => Screen.Ask(path, parameters, answer =>
    {
        if (answer == null) Screen.Toast(Say.Of("phone_play_sit_first"));
    });

    /// <summary>The 3D part knows the shape of what one holds it with.</summary>
    async void HoldUp()
    {
        // The picker gets the shape when it is made, so the 3D part has to answer first.
        var shape = await ShapeOf(PhotoFrame);
        var picker = new PhotoPicker(1, false, shape);
        Screen.Push(picker);
        // Ends quietly when nothing was picked or the file couldn't be kept.
        if ((await picker.Ended.Task as JArray)?.FirstOrDefault() is not JObject photo || Screen.KeepFile(photo.Get("imagePath", "")) is not { } kept) return;
        Screen.Display.Post(() => Act("phone/topic/placard", new JObject { ["url"] = Screen.AddressOf(kept) }));
    }

    async Task<float> ShapeOf(string asset)
    {
        if (Screen.Guest == null) return UsualShape;
        // The request is protobuf inside a protobuf envelope, and that goes as base64 inside JSON;
        // the answer's data is unpacked from base64 likewise.
        var asked = new CommonMessage
        {
            ServiceName = "UnityVoiceRoomCommonService", Action = "queryWhetherCanMakeAction", Data = new UnityWhetherCanMakeActionRequest { AssetId = asset }.ToByteString(),
        };
        var reply = await Screen.Guest.Call("PbToUnityService", "commonAction", new JObject { ["data"] = Convert.ToBase64String(asked.ToByteArray()) });
        if (Json.Object(reply?["result"]).Get("data", "") is not { Length: > 0 } data) return UsualShape;
        // The ratio comes as text and is read with a decimal point whatever the phone's language:
        // "0.75" gives 0.75, while "0", "-1" or "abc" give 1.5.
        try { return float.TryParse(UnityWhetherCanMakeActionResponse.Parser.ParseFrom(Convert.FromBase64String(data)).CutRatio, CultureInfo.InvariantCulture, out var shape) && shape > 0 ? shape : UsualShape; }
        catch (Exception e) when (e is FormatException or InvalidProtocolBufferException) { return UsualShape; }
    }
}
