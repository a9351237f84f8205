using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Distinct cells of a grid, drawn at random.</summary>
public class GridRandom(int w, int h)
{
    readonly int _w = w, _h = h;
    readonly Random _rand = new((int)DateTime.Now.Ticks);

    /// <summary>As many as asked for, or all that are free. Each is (column, row, 0).</summary>
    public List<Vector3> GetRandomPoint(int count, Func<int, int, bool> exclude = null)
    {
        var free = new List<Vector3>();
        for (int y = 0; y < _h; y++)
            for (int x = 0; x < _w; x++)
                if (exclude?.Invoke(x, y) != true)
                    free.Add(new(x, y, 0));
        count = Math.Min(count, free.Count);
        for (int i = 0; i < count; i++)
        {
            int other = _rand.Next(i, free.Count);
            (free[i], free[other]) = (free[other], free[i]);
        }
        return free[..count];
    }
}
