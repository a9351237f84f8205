using Host.Services;
using SkiaSharp;

namespace Host.Shell;

/// <summary>Colours, type and measures of everything the phone app draws. Lengths are points of a 390-wide screen.</summary>
public static class Theme
{
    public static readonly SKColor Ink = SKColor.Parse("#3B2A3A");
    public static readonly SKColor Quiet = SKColor.Parse("#8D7A86");
    public static readonly SKColor Faint = SKColor.Parse("#EADCDC");
    public static readonly SKColor Paper = SKColor.Parse("#FFF7F1");
    public static readonly SKColor Blush = SKColor.Parse("#FBE2D4");
    public static readonly SKColor Coral = SKColor.Parse("#F2776B");
    public static readonly SKColor Sun = SKColor.Parse("#FFC94D");
    public static readonly SKColor Mint = SKColor.Parse("#7CCDB2");
    public static readonly SKColor Sky = SKColor.Parse("#7DB4EA");
    public static readonly SKColor Lilac = SKColor.Parse("#B79CE8");

    public static readonly TextStyle Title = new(26, 32, 600);
    public static readonly TextStyle Heading = new(18, 24, 600);
    public static readonly TextStyle Body = new(15, 21, 400);
    public static readonly TextStyle Strong = new(15, 21, 500);
    public static readonly TextStyle Small = new(13, 18, 400);
    public static readonly TextStyle SmallStrong = new(13, 18, 500);
    public static readonly TextStyle Tiny = new(11, 14, 400);

    public const float CardCorner = 24, SheetCorner = 32, ButtonHeight = 52;
    public const float Gap = 8, Space = 12;
    public const float StatusBar = PhoneMeasures.StatusBar;

    /// <summary>Where the row with the way back begins, here and on the 3D part's pages.</summary>
    public const float HeaderTop = StatusBar - 2.5f;

    public static readonly Shadow Soft = new(0, 6, 14, new SKColor(0x6B, 0x3E, 0x4A, 20));
    public static readonly Shadow Wide = new(0, 10, 24, new SKColor(0x6B, 0x3E, 0x4A, 28));

    /// <summary>The colour over paper, as a card's background.</summary>
    public static SKColor Tint(SKColor colour, float amount = 0.24f) => Mix(SKColors.White, colour, amount);

    public static SKColor Mix(SKColor a, SKColor b, float t) => new(
        (byte)(a.Red + (b.Red - a.Red) * t), (byte)(a.Green + (b.Green - a.Green) * t),
        (byte)(a.Blue + (b.Blue - a.Blue) * t), (byte)(a.Alpha + (b.Alpha - a.Alpha) * t));

    /// <summary>Whether light letters are easier to read on it.</summary>
    public static bool IsDark(string colour)
    {
        var parsed = Parse(colour, SKColors.White);
        return 0.299 * parsed.Red + 0.587 * parsed.Green + 0.114 * parsed.Blue < 128;
    }

    /// <summary>Reads "#RGB", "#RRGGBB" or "#AARRGGBB".</summary>
    public static SKColor Parse(string text, SKColor otherwise) =>
        !string.IsNullOrEmpty(text) && SKColor.TryParse(text, out var colour) ? colour : otherwise;
}

public readonly record struct TextStyle(float Size, float Line, int Weight);

public readonly record struct Shadow(float X, float Y, float Blur, SKColor Colour);
