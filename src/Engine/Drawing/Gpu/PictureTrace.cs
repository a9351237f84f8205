using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>
/// Where something stands in pictures that are mostly empty, and has stood since the window showed one: nothing else of it has to be brought there.
/// </summary>
sealed class PictureTrace
{
    /// <summary>So many rows are taken together.</summary>
    const int Rows = 48;

    /// <summary>So far around it its colours may reach: in the window a picture of another size is blended, and none begins just where a pixel does.</summary>
    const int Around = 2;

    /// <summary>By rows, from where to where.</summary>
    (int From, int To)[] standing = [], stood = [];
    int width, height;
    bool isShown;
    readonly List<(int, int, int, int)> places = [];

    /// <summary>There is a new picture.</summary>
    public void Follow(ReadOnlySpan<uint> pixels, int width, int height)
    {
        if ((this.width, this.height) != (width, height))
        {
            (this.width, this.height) = (width, height);
            int count = (height + Rows - 1) / Rows;
            (standing, stood) = (new (int, int)[count], new (int, int)[count]);
            Array.Fill(stood, (width, 0));
        }
        else if (isShown)
        {
            standing.CopyTo(stood, 0);
        }
        isShown = false;
        for (int i = 0; i < standing.Length; i++)
        {
            var (from, to) = (width, 0);
            for (int y = i * Rows; y < Math.Min((i + 1) * Rows, height); y++)
            {
                var row = pixels.Slice(y * width, width);
                if (row[..from].IndexOfAnyExcept(0u) is >= 0 and var first)
                    from = first;
                to += row[to..].LastIndexOfAnyExcept(0u) + 1;
            }
            standing[i] = (from, to);
            stood[i] = (Math.Min(from, stood[i].From), Math.Max(to, stood[i].To));
        }
    }

    /// <summary>The window shows the last picture from now on; returns which of its places are to be drawn for that.</summary>
    /// <param name="left">Where in the window the picture lies, as the others.</param>
    public List<(int X, int Y, int Width, int Height)> Show(int left, int low, int wide, int high)
    {
        places.Clear();
        isShown = true;
        float across = (float)wide / width, up = (float)high / height;
        for (int i = 0; i < stood.Length; i++)
        {
            var (from, to) = stood[i];
            if (from >= to)
                continue;
            int x = left + (int)((from - Around) * across), y = low + (int)((i * Rows - Around) * up);
            places.Add((x, y, left + (int)MathF.Ceiling((to + Around) * across) - x, low + (int)MathF.Ceiling((Math.Min((i + 1) * Rows, height) + Around) * up) - y));
        }
        return places;
    }
}
