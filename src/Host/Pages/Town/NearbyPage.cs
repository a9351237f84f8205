/*
 * Shows a sheet with faces and a name from nearby, and the buttons that lead into the square. The
 * people come as an announced event, which Hear turns into texts and pictures; it listens from
 * Shown until Hidden. Enter sends its request at once and, while nobody is known yet, also keeps
 * it in wish, so that Hear sends it again when people arrive. The busy enter button blocks further
 * requests until Patience has run out or the page is shown again.
 */
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A few people from around stand above; the way to all of them is below.</summary>
sealed class NearbyPage : ScenePage
{
    const float Patience = 8;

    readonly Label title = new(Say.Of("phone_nearby_ask"), Theme.Heading, Theme.Ink, Align.Centre, 2), line = new(Say.Of("phone_nearby_wait"), Theme.Body, Theme.Quiet, Align.Centre, 2);
    readonly Stack faces = new() { Sideways = true, Gap = -14, Across = Align.Centre };
    Button enter, visit, locate;
    bool isKnown;
    JObject wish;

    public NearbyPage() : base(Say.Of("phone_nearby"), "AmusementParkScene") => (ClosesItself, keepsBack) = (true, true);

    protected override View Build()
    {
        enter = Buttons.Main(Say.Of("phone_nearby_enter"), () => Enter(false), "EnterSquare");
        visit = Buttons.Plain("", () => Enter(true), "VisitSomebody");
        locate = Buttons.Plain(Say.Of("phone_nearby_locate"), () => Screen.Tell("XEventClickLocationEnableBtn"), "AllowLocation");
        visit.Visible = locate.Visible = false;
        var sheet = new Stack { Name = "NearbySheet", MaxWidth = 520, Gap = 10, Down = Align.End, Fill = Theme.Paper, Solid = true, Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Padding = (28, 24, 28, 36) }
            .Add(faces, title, line, new View { Height = 4 }, enter, visit, locate);
        var page = base.Build();
        page.Insert(0, sheet);
        return page;
    }

    public override void Shown()
    {
        base.Shown();
        // Taking Hear off first keeps it subscribed just once, even if Shown runs twice without
        // Hidden in between.
        Screen.Announced -= Hear;
        Screen.Announced += Hear;
        (enter.Busy, wish) = (false, null);
        locate.Visible = Screen.Location is { IsKnown: false };
    }

    public override void Hidden()
    {
        base.Hidden();
        Screen.Announced -= Hear;
    }

    void Hear(string name, JToken body)
    {
        if (name != "XEventNearbyAvatarData" || Json.Object(body) is not { } near) return;
        var (one, all) = (Json.Object(near["recommend_info"]), Json.Object(near["hint_info"]));
        // An empty hint_info counts as no answer: the sheet stays as it was, and the next Enter
        // keeps its wish again.
        isKnown = all.Count > 0;
        if (!isKnown) return;
        SceneShown();
        // The named person is taken off the count: num 5 leaves 4 others, and a missing num leaves
        // 0, so that the nickname stands alone.
        var others = all.Get("num", 1) - 1;
        title.Text = one.Count == 0 ? Say.Of("phone_nearby_nobody") : others < 1 ? one.Get("nickname", "") : Say.Of("phone_nearby_names", one.Get("nickname", ""), others.ToString(CultureInfo.InvariantCulture));
        line.Text = Say.Of("phone_nearby_now");
        visit.Text = Say.Of("phone_nearby_visit", one.Get("nickname", ""));
        visit.Visible = one.Count > 0;
        faces.Clear();
        foreach (var face in (all["profiles"] as JArray ?? []).Select(found => (string)found))
            faces.Add(new Picture(face, 28) { Width = 56, Height = 56, StrokeWidth = 3, Stroke = SKColors.White });
        faces.Relayout();
        View.Relayout();
        if (wish != null) Screen.Tell("XEventEnterMapSquare", wish);
        wish = null;
    }

    /// <summary>Waits for who is there, and goes in then.</summary>
    void Enter(bool toSomebody)
    {
        if (enter.Busy) return;
        var way = new JObject { ["needToFocus"] = toSomebody };
        enter.Busy = true;
        Screen.Tell("XEventEnterMapSquare", way);
        wish = isKnown ? null : way;
        // Dropping wish along with the busy state means that people who arrive later than this no
        // longer send the user in.
        Screen.Display.Motion.After(enter, "wait", Patience, () => (enter.Busy, wish) = (false, null));
    }
}
