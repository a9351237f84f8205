using System;
using System.Collections.Generic;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The streets below the 3D picture, with what is written on them.</summary>
sealed class StreetView : View
{
    /// <summary>A name on the map: of a place, or of somebody who stands there.</summary>
    public sealed class Sign(string name, SKPoint at, bool isPerson, float wide = 96)
    {
        /// <summary>People stand at this place.</summary>
        public bool IsGathering;

        public bool IsParty;

        public readonly SKPoint At = at;
        public readonly string Text = name;
        public readonly bool IsPerson = isPerson;
        public readonly Paragraph Name = new(name, isPerson ? Theme.SmallStrong : new TextStyle(12, 16, 600), isPerson ? wide : 150, 1);
    }

    const float UnderPerson = 17, UnderGathering = 25;

    /// <summary>So far is a place's dot.</summary>
    public const float AboveStreet = 26;

    /// <summary>So high is whoever stands there; above them is a word.</summary>
    const float Tall = 108;

    static readonly SKSize beside = new(190, 90);

    readonly IReadOnlyList<(string Key, SKPoint Middle)> quarters;
    readonly List<SKRect> written = [];
    readonly Dictionary<SKPoint, SKRect> names = [];
    StreetTiles tiles;
    HashSet<(SKPoint Middle, bool IsSnow)> wet = [];
    bool isNight;
    float settled;

    public StreetView(IReadOnlyList<(string Key, SKPoint Middle)> quarters)
    {
        this.quarters = quarters;
        Name = "Streets";
    }

    public SKPoint Centre { get; private set; }
    public float Zoom { get; private set; } = 1;

    /// <summary>People show as dots while they are too small to be seen.</summary>
    public bool ShowsPeople;

    /// <summary>While one looks at somebody, nobody else stands on the map.</summary>
    public SKPoint? Alone;

    public readonly List<Sign> Signs = [];

    /// <summary>A white disc at the lower edge, on which the user's avatar stands.</summary>
    public bool HasStand;

    /// <summary>The middles of quarters in which it rains, or snows: their streets are darker, or white.</summary>
    public HashSet<(SKPoint Middle, bool IsSnow)> Wet
    {
        set
        {
            if (wet.SetEquals(value)) return;
            (wet, tiles) = (value, null);
            Repaint();
        }
    }

    /// <summary>From the first quarter to the last.</summary>
    public SKRect Town
    {
        get
        {
            const float half = TownPlan.Quarter / 2;
            var all = SKRect.Create(quarters[0].Middle, default);
            foreach (var (_, middle) in quarters) all.Union(new SKRect(middle.X - half, middle.Y - half, middle.X + half, middle.Y + half));
            return all;
        }
    }

    public bool IsNight
    {
        set
        {
            if (isNight == value) return;
            (isNight, tiles) = (value, null);
            Repaint();
        }
    }

    /// <summary>It stays at this size for a while: the streets get sharp, and cheap to move.</summary>
    public void Settle()
    {
        if (settled == Zoom) return;
        settled = Zoom;
        Repaint();
    }

    public void Look(SKPoint centre, float zoom)
    {
        (Centre, Zoom) = (centre, zoom);
        Repaint();
    }

    /// <summary>In points of the window.</summary>
    public static SKPoint OnScreen(SKPoint place, SKPoint centre, float zoom, SKSize window) => new(window.Width / 2 + (place.X - centre.X) * zoom, window.Height / 2 + (place.Y - centre.Y) * zoom);

    protected override bool HidesOthers => true;

    protected override void PaintSelf(SKCanvas canvas)
    {
        canvas.DrawRect(Bounds, Paint(TownPicture.Sea(isNight)));
        var moved = canvas.TotalMatrix;
        canvas.Save();
        canvas.ResetMatrix();
        canvas.Translate(MathF.Round(moved.TransX), MathF.Round(moved.TransY));
        tiles ??= new StreetTiles(TownPicture.Of(quarters, isNight, wet), TownPicture.Sea(isNight), Repaint);
        tiles.Draw(canvas, Display, Centre, Zoom, isSettled: settled == Zoom);
        canvas.Restore();
        NamesOfPlaces();
        foreach (var (sign, at) in InSight())
        {
            if (sign.IsPerson) Person(canvas, sign, at);
            else if (sign.IsGathering && ShowsPeople) Gathering(canvas, sign, at);
            else if (Zoom > 0.45f) Place(canvas, sign, at);
        }
        if (HasStand) Stand(canvas, new(Frame.Width / 2, Frame.Height - 78));
    }

    /// <summary>A bit more than one sees: what comes into sight has had its room before.</summary>
    IEnumerable<(Sign Sign, SKPoint At)> InSight()
    {
        foreach (var sign in Signs)
        {
            var at = OnScreen(sign.At, Centre, Zoom, Frame.Size);
            if (at.X < -beside.Width || at.Y < -beside.Height || at.X > Frame.Width + beside.Width || at.Y > Frame.Height + beside.Height) continue;
            if ((sign.IsPerson || sign.IsGathering) && Alone is { } only && only != sign.At) continue;
            yield return (sign, at);
        }
    }

    /// <param name="at">The middle of its upper edge.</param>
    static SKRect Box(Sign sign, SKPoint at) => SKRect.Create(at.X - sign.Name.Size.Width / 2 - 10, at.Y - 2, sign.Name.Size.Width + 20, 26);

    static void Stand(SKCanvas canvas, SKPoint at)
    {
        canvas.DrawCircle(at.X, at.Y + 5, 53, Paint(Theme.Ink.WithAlpha(18)));
        canvas.DrawCircle(at, 50, Paint(SKColors.White));
        canvas.DrawCircle(at, 44, Paint(Theme.Mix(Theme.Blush, Theme.Paper, 0.4f)));
        canvas.DrawOval(at.X, at.Y + 30, 24, 7, Paint(Theme.Ink.WithAlpha(40)));
    }

    void Person(SKCanvas canvas, Sign sign, SKPoint at)
    {
        if (!ShowsPeople)
        {
            canvas.DrawCircle(at, 7, Paint(SKColors.White));
            canvas.DrawCircle(at, 5, Paint(Theme.Coral));
            return;
        }
        canvas.DrawOval(at.X, at.Y, 30, 15, Paint(SKColors.White.WithAlpha(130)));
        canvas.DrawOval(at.X, at.Y, 21, 10, Paint(Theme.Ink.WithAlpha(44)));
        Write(canvas, sign.Name, new(at.X, at.Y + UnderPerson), Theme.Ink, SKColors.White.WithAlpha(225));
    }

    void Gathering(SKCanvas canvas, Sign sign, SKPoint at)
    {
        canvas.DrawOval(at.X, at.Y - 4, 96, 27, Paint(SKColors.White.WithAlpha(130)));
        canvas.DrawOval(at.X, at.Y - 4, 84, 20, Paint((sign.IsParty ? Theme.Coral : Theme.Lilac).WithAlpha(90)));
        Write(canvas, sign.Name, new(at.X, at.Y + UnderGathering), SKColors.White, PaperOf(sign));
    }

    static SKColor PaperOf(Sign sign) => sign.IsParty ? Theme.Coral.WithAlpha(235) : Theme.Mix(Theme.Ink, Theme.Lilac, 0.35f).WithAlpha(205);

    void Place(SKCanvas canvas, Sign sign, SKPoint at)
    {
        canvas.DrawCircle(at.X, at.Y - AboveStreet, 5, Paint(SKColors.White));
        canvas.DrawCircle(at.X, at.Y - AboveStreet, 3.5f, Paint(Theme.Lilac));
        if (names.TryGetValue(sign.At, out var box)) Write(canvas, sign.Name, new(box.MidX, box.Top + 2), SKColors.White, PaperOf(sign));
    }

    /// <summary>
    /// Where places have their names just now, by where they are: below their dot, else above or beside it. Whoever stands there has theirs in any case, so
    /// that some places have none.
    /// </summary>
    public IReadOnlyDictionary<SKPoint, SKRect> NamesOfPlaces()
    {
        names.Clear();
        written.Clear();
        foreach (var (sign, at) in InSight())
            if (IsStanding(sign))
            {
                var (wide, below) = sign.IsPerson ? (22, UnderPerson) : (80, UnderGathering);
                written.Add(new(at.X - wide, at.Y - Tall, at.X + wide, at.Y + 8));
                written.Add(new(at.X - 42, at.Y - Tall - 26, at.X + 42, at.Y - Tall));
                written.Add(Box(sign, new(at.X, at.Y + below)));
            }
        foreach (var (sign, at) in InSight())
        {
            if (IsStanding(sign) || sign.IsPerson) continue;
            var aside = sign.Name.Size.Width / 2 + 18;
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(0, -18), (0, -56), (aside, -36), (-aside, -36)])
            {
                var box = Box(sign, new(at.X + x, at.Y + y));
                if (written.Exists(box.IntersectsWith)) continue;
                written.Add(names[sign.At] = box);
                break;
            }
        }
        return names;
    }

    bool IsStanding(Sign sign) => ShowsPeople && (sign.IsPerson || sign.IsGathering);

    /// <param name="at">The middle of the upper edge.</param>
    static void Write(SKCanvas canvas, Paragraph text, SKPoint at, SKColor ink, SKColor paper)
    {
        var (wide, high) = (text.Size.Width, text.Size.Height);
        canvas.DrawRoundRect(at.X - wide / 2 - 8, at.Y, wide + 16, high + 4, (high + 4) / 2, (high + 4) / 2, Paint(paper));
        text.Draw(canvas, new(at.X - wide / 2, at.Y + 2), wide + 1, Align.Start, Paint(ink));
    }
}
