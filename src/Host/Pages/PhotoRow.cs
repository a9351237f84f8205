using System;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Three photos side by side.</summary>
sealed class PhotoRow : Stack
{
    public const int Photos = 3;

    public readonly PhotoTile[] Tiles = new PhotoTile[Photos];

    /// <param name="mark">The icon of what a photo can be marked with.</param>
    public PhotoRow(string mark)
    {
        Sideways = true;
        Gap = 8;
        for (var i = 0; i < Photos; i++) Add(Tiles[i] = new PhotoTile(mark));
    }

    public static int For(int photos) => (photos + Photos - 1) / Photos;
}

/// <summary>A photo with a mark in its corner.</summary>
sealed class PhotoTile : View
{
    public readonly Picture Picture = new(corner: 16);
    public readonly Icon Play = new("play", 30, SKColors.White) { Full = true, Visible = false };

    readonly View mark;

    public PhotoTile(string mark)
    {
        Grow = 1;
        Corner = 16;
        this.mark = new View
        {
            Width = 26, Height = 26, Corner = 13, Fill = Theme.Coral, Across = Align.End, Down = Align.Start, Margin = 7,
        }.Add(new Icon(mark, 17, SKColors.White, 3));
        Add(Picture, Play, this.mark);
    }

    public bool IsMarked { get => mark.Visible; set => mark.Visible = value; }

    /// <param name="name">Null where there is no photo.</param>
    public void Offer(string name, Action tapped) => (Name, Enabled, Opacity, Tapped) = (name, name != null, name == null ? 0 : 1, tapped);
}
