/*
 * Holds the fixed choices for a face: eye and brow presets, blend shape weights by name and
 * palettes of 0xRRGGBB colours. There are no methods; the tables are filled once by the static
 * initialisers and shared by whoever reads them. The arrays are readonly only as references, so
 * writing to an element would change it for every other reader.
 */
using System.Collections.Generic;

namespace Content.Avatar;

/// <summary>Eyes, brows, mouths and tones to choose from.</summary>
public static class Faces
{
    /// <summary>
    /// An entry names only what differs from the defaults of EyeStyle. A changed default therefore
    /// reaches the entries that leave it out, eyes_round above all, which sets nothing but Iris.
    /// </summary>
    public static readonly EyeStyle[] Eyes =
    [
        new("eyes_round") { Iris = 0x8A5A3C },
        new("eyes_doe") { Iris = 0x5C8FD6, Width = .66f, Top = .66f, Tilt = .02f, IrisSize = 1.08f, Flicks = 3, LashWidth = .13f },
        new("eyes_cat") { Iris = 0x6FA05A, Width = .70f, Top = .52f, Bottom = -.50f, Tilt = .20f, IrisSize = .94f, Flicks = 1, LashWidth = .135f },
        new("eyes_sleepy") { Iris = 0x8E6FC9, Width = .66f, Top = .56f, Bottom = -.54f, Tilt = -.06f, Sleepy = .62f, Flicks = 1, LashWidth = .12f },
        new("eyes_starry") { Iris = 0xE0729A, Width = .66f, Top = .64f, IrisSize = 1.10f, Stars = true },
        new("eyes_bright") { Iris = 0x4F9E98, Width = .56f, Top = .60f, IrisSize = 1.02f, Flicks = 0, LashWidth = .085f, Tilt = .03f },
    ];

    public static readonly BrowStyle[] Brows =
    [
        new("brows_soft"),
        new("brows_straight") { Bow = .10f, Thick = .20f, Tilt = .02f },
        new("brows_fine") { Bow = .42f, Thick = .11f, Tilt = .10f },
        new("brows_bold") { Bow = .24f, Thick = .27f, Length = .74f },
    ];

    /// <summary>Face shapes by name, each the head's blend shapes and their weights.</summary>
    public static readonly IReadOnlyDictionary<string, (string Shape, int Weight)[]> Shapes = new SortedDictionary<string, (string, int)[]>
    {
        // Sorted by key, so enumeration starts with face_long although it is written last.
        ["mouth_smile"] = [("QV_mod_BS.QV_mouse_big", 70)],
        ["mouth_open"] = [("QV_mod_BS.QV_mouse_zhang", 100)],
        ["mouth_grin"] = [("QV_mod_BS.QV_mouse_grin01", 100)],
        ["mouth_smirk"] = [("QV_mod_BS.QV_mouse_grin02", 100)],
        ["mouth_bunny"] = [("QV_mod_BS.QV_mouse_harelip", 100)],
        ["mouth_cat"] = [("QV_mod_BS.QV_mouse_cat", 100)],
        ["mouth_pout"] = [("QV_mod_BS.QV_mouse_pout", 100)],
        ["face_round"] = [("QV_mod_BS.QV_face_round", 100)],
        ["face_slim"] = [("QV_mod_BS.QV_face_slim", 100)],
        ["face_long"] = [("QV_mod_BS.QV_face_long", 100)],
    };

    /// <summary>
    /// The second tone, 0xF9D5BD, is also HeadTexture.Skin, in which the head is painted; changing
    /// one doesn't change the other.
    /// </summary>
    public static readonly int[] SkinTones = [0xFDE3D2, 0xF9D5BD, 0xF1C4A0, 0xE3AC82, 0xC98F66, 0xA87049, 0x80502F, 0x5C3A28];

    public static readonly int[] HairColours = [0x2C2328, 0x4E342E, 0x7E4E36, 0xB0703F, 0xE3BC78, 0xD9654A, 0xF3A8BC, 0xB79CE8, 0x8FB8E6, 0x8FCFB8];

    /// <summary>
    /// Not every preset's iris is listed: those of eyes_round and eyes_starry are missing here.
    /// </summary>
    public static readonly int[] EyeColours = [0x6B4630, 0xA06A3C, 0x6FA05A, 0x4F9E98, 0x5C8FD6, 0x8E6FC9, 0x8B8A94];
}
