namespace Content.Avatar;

/// <summary>Eyes, brows and tones to choose from.</summary>
public static class Faces
{
    public static readonly EyeStyle[] Eyes =
    [
        new("eyes_round") { Iris = 0x8A5A3C },
    ];

    public static readonly BrowStyle[] Brows = [new("brows_soft")];
}
