using System;
using Kivoro.Kivchat.Protobuf.GameResourcesConfig;

namespace Host.Server.Play.Topics;

/// <summary>Where two to eleven circles stand: in rows of up to three, the larger the fewer there are.</summary>
static class Seating
{
    public const int Fewest = 2, Most = 11;
    const int Rows = 24, Columns = 19, Largest = 9;

    static readonly int[][] inRows = [[2], [1, 2], [2, 2], [2, 1, 2], [2, 2, 2], [2, 3, 2], [3, 2, 3], [3, 3, 3], [2, 3, 3, 2], [3, 3, 3, 2]];

    public static TemplatePlayerSeat Of(int seats)
    {
        var all = new TemplatePlayerSeat { MaxSeat = (uint)seats, LengthTotal = Rows, WidthTotal = Columns };
        var rows = inRows[Math.Clamp(seats, Fewest, Most) - Fewest];
        var high = Rows / rows.Length;
        for (var row = 0; row < rows.Length; row++)
        {
            var across = Columns / rows[row];
            var size = Math.Min(Largest, Math.Min(across, high)) - 1;
            // As much is free on the left as on the right.
            if (rows[row] == 2 && (Columns - across - size) % 2 != 0) across--;
            var left = (Columns - (rows[row] - 1) * across - size + 1) / 2;
            for (var i = 0; i < rows[row]; i++)
                all.PlayerSeats.Add(new TemplatePlayerSeatItem { Seat = (uint)all.PlayerSeats.Count, Length = (uint)size, Width = (uint)size, X = left + i * across, Y = row * high + (high - size) / 2 });
        }
        return all;
    }
}
