/*
 * Answers the requests that the 3D part sends by action name. Widget first offers a request to the
 * page in front if its sceneName names that page's scene; when the page declines, the switch picks
 * a handler. Handlers wrapped in Done run at once and answer null, the others bring an answer of
 * their own. Covers and videos are kept in native, so that a later request with the same id finds
 * the view again. Scene requests work on the page stack and the veil, which the class shares with
 * its navigation.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

public sealed partial class PhoneScreen
{
    /// <summary>
    /// The kind is part of the key, so a cover and a video may bear the same id without replacing
    /// each other.
    /// </summary>
    readonly Dictionary<(string Kind, long Id), View> native = [];

    /// <summary>A view that the 3D part addresses by id got a request of its own kind.</summary>
    public Task<JToken> Widget(string action, JObject request) => Text(request, "sceneName") is { Length: > 0 } scene && Top.Scene == scene && Top.Told(action, request) ? Task.FromResult<JToken>(null) : action switch
    {
        "input_widget" or "bubbleInput_widget" or "vote_widget" => Task.FromResult(Input(action, request)),
        "videoPlayer_widget" => Done(() => Video(request)),
        "record_label" => Record(request),
        "loading_widget" => Done(() => Curtain(request)),
        "full_screen_loading_widget" => Done(() => Cover(request)),
        "updateLoadingStatus" => Done(() => Fetching(Text(request, "id"), request.Get<bool?>("isShow") == true)),
        "half_screen_guide_widget" => Guide(request),
        "image_dialog_widget" => Done(() => ImageDialog(request)),
        "image_dialog_widget_dismiss" => Done(() => imageDialog?.Dismiss()),
        "bubble_guide_widget" => Done(() => Bubble(request)),
        "setPasteboard" => Done(() => Display.Copy(Text(request, "content"))),
        "showInput" => Done(() => ShowInputBar(request)),
        "hideInput" => Done(() => HideInputBar()),
        "showGroupConversation" => Done(() => (Top as BoardGamePage)?.ShowTalk(request)),
        "hideGroupConversation" => Done(() => (Top as BoardGamePage)?.HideTalk()),
        "onSceneActived" => Done(() => SceneActive(Text(request, "containerId"))),
        "setDressupCallback" => Done(() => (Top as WardrobePage)?.Worn(request)),
        // The game goes on behind whatever one looks at meanwhile.
        "updateUIState" => Done(() => Stack.OfType<VoiceRoomPage>().LastOrDefault()?.Told(action, request)),
        "back" => Done(() => LeaveScene(Text(request, "sceneName"))),
        "completedDress" => Dressed(request),
        "shotCompleted" => Done(() => (Top as ChatPage)?.Taken(request)),
        "Decoration" => Done(() => (Top as RoomPage)?.Painted(request)),
        "clearScreen" => Done(() => (Top as RoomPage)?.HideTalk(request.Get("clearScreen", false), Text(request, "field_chat_id"))),
        "fieldChatGroup" => Done(() => (Top as RoomPage)?.Join(request.Get("active", false), Text(request, "field_chat_id"), Text(request, "field_id"))),
        "fieldChatGroupSimple" => Done(() => (Top as RoomPage)?.ShowShortLine(request.Get("active", false), request.Get("bottom_height", 0f) / Display.PixelsPerPoint)),
        "interactiveList" => Done(() => Display.SharesFocus = Top is RoomPage && request.Get("showInteractive", false)),
        "switchKeyboard" => Done(() => (Top as RoomPage)?.EndTalk(request.Get("keyboardStatus", 0))),
        "roomEditPanelStateChange" => Done(() => (Top as RoomPage)?.HideTalk(request.Get("isOpen", false))),
        "refreshMainMapAsyncState" => Done(() =>
        {
            (Top as MapPage)?.Wish(request);
            (Top as FootprintsPage)?.Wish(request);
        }),
        // The page that was below when one said it.
        "showOff" => Done(() => Stack.OfType<MapPage>().LastOrDefault()?.Said(request)),
        "deleteItem" => Done(() => (Top as MapPage)?.Gone(request)),
        "refreshPoiFocusPoint" => Done(() => (Top as MapPage)?.GoAfter(request)),
        "restartApp" => Done(() => RestartAsked?.Invoke()),
        "componentHeight" => Task.FromResult<JToken>(new JObject
        {
            ["navigateHeight"] = ToPixels(Theme.StatusBar), ["inputHeight"] = ToPixels(InputBar.Tall),
        }),
        _ => Task.FromResult<JToken>(null),
    };

    /// <summary>
    /// A wardrobe in front shows the waiting itself. Elsewhere it becomes a cover under the same
    /// id, lighter than usual: 0.25 gives an alpha of 63 instead of 204. Hiding takes the same way,
    /// as Cover needs just the id for it.
    /// </summary>
    void Fetching(string id, bool isShown)
    {
        if (Top is WardrobePage wardrobe) wardrobe.Fetching(id, isShown);
        else Cover(new JObject { ["type"] = isShown ? "show" : "hide", ["id"] = id, ["properties"] = new JObject { ["backgroundAlpha"] = 0.25 } });
    }

    /// <summary>
    /// The work is over before the task is returned, so what it throws reaches the caller of Widget
    /// directly and not through the task.
    /// </summary>
    static Task<JToken> Done(Action work)
    {
        work();
        return Task.FromResult<JToken>(null);
    }

    void SceneActive(string container)
    {
        // A container that belongs to no page in the stack is ignored. A covered page still learns
        // that its scene is shown, but the veil hides the picture for the page in front, so only
        // that one may lift it.
        if (stack.Find(p => p.Container == container) is not { } page) return;
        page.SceneShown();
        if (page == Top) Unveil();
    }

    /// <param name="scene">Who says it; one that has been covered meanwhile closes nothing.</param>
    void LeaveScene(string scene)
    {
        // The check needs both names: a request without a scene, or a page in front without one,
        // passes on to the next step.
        if (scene.Length > 0 && Top.Scene != null && Top.Scene != scene) return;
        // A room that isn't whole shrinks instead of closing. The home page stays, and so does a
        // page without a container, since the 3D part has nothing of its own to leave there.
        if (Top is RoomPage { IsWhole: false } room) room.Shrink();
        else if (Top.Container != null && Top is not HomePage) Close(Top);
    }

    void Curtain(JObject request)
    {
        // Hiding needs nothing here: the veil goes when the scene reports itself active, the page
        // is revealed or the wait in Veil runs out.
        if (Text(request, "loading_type") == "hide") return;
        (Top as ScenePage)?.Progress(request.Get<float?>("progress") ?? 0, Text(request, "content"));
    }

    /// <summary>
    /// Show and hide begin alike, by taking away the cover that has this id. A second "show"
    /// therefore replaces the first one, and a "hide" for an unknown id does nothing.
    /// </summary>
    void Cover(JObject request)
    {
        var key = ("cover", Id(request));
        // Forgotten before it has faded, so that the new cover can take the key at once. The fade
        // begins at the present opacity, as the cover may still be appearing.
        native.Remove(key, out var before);
        if (before != null) Display.Motion.Ease(before, "fade", before.Opacity, o => before.Opacity = o, 0, 0.18f, before.RemoveSelf);
        if (Text(request, "type") != "show") return;
        var properties = request["properties"] as JObject ?? [];
        var shade = Theme.Parse(Text(properties, "backgroundColor"), Theme.Ink);
        // Kept from 0 to 1 so that the product fits into a byte: the usual 0.8 gives 204, and 1
        // gives 255.
        var alpha = Math.Clamp(properties.Get<float?>("backgroundAlpha") ?? 0.8f, 0, 1);
        var cover = new View { Name = "Loading", Solid = true, Springy = false, Fill = shade.WithAlpha((byte)(alpha * 255)) }
            .Add(new View { Width = 92, Height = 92, Corner = 28, Fill = SKColors.White, Shadow = Theme.Wide, Across = Align.Centre, Down = Align.Centre }.Add(new Spinner(34)));
        // Only a cover that may be cancelled gets a tap handler; CloseCover tells by it which ones
        // it may close. The id is passed on unchanged so that it leads to the same key.
        if (properties.Get<bool?>("isCancelableOnTouch") == true) cover.Tapped = () => Cover(new JObject { ["id"] = request["id"], ["type"] = "hide" });
        native[key] = cover;
        covers.Add(cover);
        cover.Opacity = 0;
        Display.Motion.Ease(cover, "fade", 0, o => cover.Opacity = o, 1, 0.18f);
    }

    /// <summary>
    /// Goes from the last added cover to the first and closes one at most. Covers that can't be
    /// cancelled are passed over; false means that there was nothing to close.
    /// </summary>
    bool CloseCover()
    {
        for (var i = covers.Children.Count - 1; i >= 0; i--)
        {
            if (covers.Children[i].Tapped is not { } tapped) continue;
            tapped();
            return true;
        }
        return false;
    }

    /// <summary>
    /// Whole numbers are taken as they are, other values by the hash of their text, so 7 and "7"
    /// are different ids. Text hashes change from one run of the program to the next and mustn't be
    /// stored. Requests without an id share 0.
    /// </summary>
    static long Id(JObject request) => request["id"] switch
    {
        JValue { Type: JTokenType.Integer } number => (long)number,
        JValue { Value: not null } text => text.ToString().GetHashCode(),
        _ => 0,
    };

    /// <summary>Puts a view where the 3D part wants it, in its screen pixels.</summary>
    void PlaceAt(View view, JObject frame)
    {
        // Without a frame the view stays where it is.
        if (frame == null) return;
        // At 3 pixels per point, 300 pixels become 100 points. A missing side counts as 0, which
        // for width and height is then raised to 1.
        float Points(string key) => Math.Clamp((frame.Get<float?>(key) ?? 0) / Display.PixelsPerPoint, -5000, 5000);
        view.Across = view.Down = Align.Start;
        view.Margin = (Points("left"), Points("top"), -10000, -10000);
        view.Width = Math.Max(1, Points("width"));
        view.Height = Math.Max(1, Points("height"));
        view.Relayout();
    }

    /// <summary>
    /// A card lives from "alloc" to "delete"; in between, the other types act on it, and without a
    /// card they are ignored.
    /// </summary>
    void Video(JObject request)
    {
        var key = ("video", Id(request));
        var properties = request["properties"] as JObject ?? [];
        var card = native.GetValueOrDefault(key) as VideoCard;
        switch (Text(request, "type"))
        {
            case "alloc":
                // The old card of this id has to leave first: once its entry is overwritten, no
                // request could reach it any more.
                card?.RemoveSelf();
                native[key] = card = new VideoCard(this);
                widgets.Add(card);
                Fill();
                break;
            case "update" when card != null: Fill(); break;
            case "show" when card != null: card.Visible = true; break;
            case "hide" when card != null:
                // Hiding stops the video but keeps card and entry, so "show" can bring the same
                // card back.
                card.Stop();
                card.Visible = false;
                break;
            case "delete" when card != null:
                card.RemoveSelf();
                native.Remove(key);
                break;
        }

        // Uses the card of the enclosing method, so "alloc" must assign it before the call. An
        // update without a frame keeps the place, but other missing properties fall back to their
        // defaults: with sound, and a corner radius of 2.
        void Fill()
        {
            PlaceAt(card, properties["frame"] as JObject);
            card.Show(Text(properties, "videoUrl"), Text(properties, "coverImageUrl"), properties.Get<bool?>("isMuted") ?? false, properties.Get<float?>("cornerRadius") ?? 2);
        }
    }
}
