using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A picture of something to wear: what it costs, whether it is worn, whether it is being fetched.</summary>
sealed class Tile : View
{
    readonly Label price = new("", new TextStyle(12, 24, 500));
    readonly View tag, fetching, worn = new View { Width = 24, Height = 24, Corner = 12, Fill = Theme.Coral, Across = Align.End, Down = Align.Start, Margin = 7 }.Add(new Icon("check", 15, SKColors.White, 3.2f));

    public readonly Picture Picture = new(corner: 20) { Margin = 2, Fill = default };

    /// <summary>For what only some have.</summary>
    public readonly View Extra = new() { Name = "Extra" };

    public Tile()
    {
        Grow = 1;
        Corner = 20;
        Fill = Theme.Mix(Theme.Blush, SKColors.White, 0.25f);
        Stroke = Theme.Coral;
        tag = new View { Height = 24, Corner = 12, Fill = SKColors.White, Padding = (9, 0), Across = Align.Start, Down = Align.End, Margin = 8 }.Add(price);
        fetching = new View { Name = "Fetching", Corner = 20, Fill = SKColors.White.WithAlpha(150) }.Add(new Spinner(24));
        Add(Picture, tag, worn, fetching, Extra);
    }

    /// <summary>Empty for what is free or owned.</summary>
    public string Price
    {
        set
        {
            price.Text = value;
            tag.Visible = value.Length > 0;
        }
    }

    public bool IsFetching { set => fetching.Visible = value; }

    public void Mark(string id, bool isWorn)
    {
        Name = id;
        worn.Name = "Worn " + id;
        worn.Visible = isWorn;
        StrokeWidth = isWorn ? 2.5f : 0;
        Repaint();
    }
}
