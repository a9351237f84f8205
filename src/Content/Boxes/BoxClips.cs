/*
 * Writes animation clips as JSON, mostly from text with the keys typed in. All yields each clip
 * with its name; Clip wraps the tracks with a length and a loop flag, Eye makes camera paths from
 * number arrays, and Opening shifts one set of box keys to a chosen moment. Controllers then
 * refers to some of these clips by name, so a renamed clip has to be renamed there too. Clips that
 * follow one another share their end and start values, and box and camera clips that run together
 * share their lengths.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Content.Boxes;

/// <summary>How boxes open and cameras travel. Clips of the same object move the same things, or they would jump back.</summary>
static class BoxClips
{
    /// <summary>
    /// At most four decimals, and a point whatever the machine's language: a decimal comma would
    /// split one number into two in the JSON. Anything below .00005 in size becomes zero.
    /// </summary>
    public static string N(float number) => number.ToString("0.####", CultureInfo.InvariantCulture);

    /// <summary>
    /// The tracks are pasted in as text between braces, so they must be a list of members without
    /// braces of their own. Parsing throws at once if that text is malformed.
    /// </summary>
    public static JObject Clip(float length, string tracks, bool loop = false) => JObject.Parse(
        $$$"""{"length": {{{N(length)}}}, "loop": {{{(loop ? "true" : "false")}}}, "tracks": { {{{tracks}}} } }""");

    /// <param name="keys">Time, three of the place, pitch.</param>
    static JObject Eye(params float[][] keys) => Clip(keys[^1][0],
        $"\"\": {{\"position\": [{string.Join(',', keys.Select(k => $"[{N(k[0])},{N(k[1])},{N(k[2])},{N(k[3])}]"))}], \"rotation\": [{string.Join(',', keys.Select(k => $"[{N(k[0])},{N(k[4])},0,0]"))}]}}");

    /// <summary>
    /// The same height as BoxModel.Seam, as text for the raw strings. Change both together, or lid
    /// and tape start away from the gap in the model.
    /// </summary>
    const string Seam = "0.172";

    public static IEnumerable<(string Name, JObject Clip)> All()
    {
        yield return ("home_start", Clip(.5f, """ "": {"scale": [[0,0.7,0.7,0.7],[0.28,1.05,1.05,1.05],[0.5,1,1,1]]} """));
        yield return ("table_start", Clip(1.9f, """ "": {"position": [[0,0,-1.5,0.93],[0.9,0,0.05,0.93],[1.2,0,0,0.93]], "rotation": [[0,0,-220,0],[1.0,0,-60,0],[1.9,0,0,0]]} """));

        // Each holds a place and a pitch without a time. Sharing them is what makes one camera
        // clip begin exactly where another ended.
        float[] far = [0, 1.02f, -3.05f, 15], near = [0, .33f, -1.30f, 8], open = [0, .36f, -1.55f, 3];
        // Puts the time in front, giving the five numbers that Eye reads: At(.75f, near) becomes
        // .75, 0, .33, -1.30, 8. Eye takes the clip's length from its last key, so keys go in
        // order of time.
        float[] At(float time, float[] eye) => [time, .. eye];
        yield return ("eye_start", Eye(At(0, [0, 1.5f, -3.2f, 24]), At(1.9f, far)));
        yield return ("eye_near", Eye(At(0, far), At(.75f, near)));
        yield return ("eye_far", Eye(At(0, near), At(.6f, far)));
        // As long as the clip "open", 1.9, with a short push forward that ends at .12, when the
        // lid goes.
        yield return ("eye_open", Eye(At(0, near), At(.12f, [0, .33f, -1.25f, 8]), At(.9f, open), At(1.9f, open)));
        // Creeps closer while the box shakes, and draws back from 2.1, the moment given to
        // "open_special" for its lid. Both last 3.5.
        yield return ("eye_special", Eye(At(0, near), At(1.9f, [0, .31f, -1.12f, 7]), At(2.1f, [0, .31f, -1.10f, 7]), At(2.7f, open), At(3.5f, open)));

        yield return ("shake", Clip(.5f, """ "Point_Top": {"rotation": [[0,0,0,0],[0.1,0,0,3],[0.25,0,0,-3],[0.4,0,0,2],[0.5,0,0,0]]} """));
        // The shaking has to end at the first number, since the lid leaves then. From .12, Opening
        // squashes the bottom at .2, has the lid gone by .74 and the content settled at 1.07, and
        // the rest of the 1.9 is stillness. The tape's keys alone do not move with that number.
        yield return ("open", Opening(.12f, 1.9f, """[0,0,0,0],[0.06,0,0,1.5],[0.12,0,0,0]"""));
        // The shakes grow from 3 degrees to 5.5 with pauses between, and the last key is at 2.1 to
        // meet the lid. The content settles at 3.05.
        yield return ("open_special", Opening(2.1f, 3.5f,
            """[0,0,0,0],[0.15,0,0,3],[0.3,0,0,-3],[0.45,0,0,0],[0.8,0,0,0],[0.95,0,0,-4.5],[1.1,0,0,4.5],[1.25,0,0,-3],[1.4,0,0,0],[1.55,0,0,5],[1.65,0,0,-5],[1.75,0,0,5.5],[1.85,0,0,-5.5],[1.95,0,0,5],[2.1,0,0,0]"""));
        // Has its own keys instead of Opening's: the lid rises, tips over and falls below its
        // start, and there is no content track.
        yield return ("pop", Clip(1.6f, $$"""
            "Point_Bottom": {"scale": [[0,1,1,1],[0.1,1.07,0.88,1.07],[0.28,0.95,1.07,0.95],[0.5,1,1,1]]},
            "Point_Teartape": {"position": [[0,0,{{Seam}},0],[0.35,0,-0.1,-0.5],[0.5,0,-0.6,-0.7]], "scale": [[0,1,1,1],[0.4,0.5,0.5,0.5],[0.5,0.001,0.001,0.001]]},
            "Point_Top": {"position": [[0,0,{{Seam}},0],[0.1,0,0.16,0],[0.4,0,0.5,0.05],[0.75,0.06,0.42,0.2],[1.1,0.1,-0.4,0.34]], "rotation": [[0,0,0,0],[0.1,0,0,0],[1.1,160,0,-50]], "scale": [[0,1,1,1],[0.9,1,1,1],[1.1,0.001,0.001,0.001]]}
            """));

        // These keys are written out whole: time, x, y, z, pitch. The next clip begins at this
        // one's last place.
        yield return ("eye_ten_start", Eye([0, 0, 2.7f, -5.5f, 27], [1.3f, 0, 1.9f, -4.4f, 20]));
        yield return ("eye_ten_open", Eye([0, 0, 1.9f, -4.4f, 20], [1.6f, 0, 2.05f, -4.8f, 20]));
        yield return ("ten_start", Clip(1.3f, string.Join(',', Stands.Ten.Select((at, i) =>
        {
            // Each box starts .075 after the one before. Index 9 begins to fall at .725 and lies
            // still at 1.245, just inside the length of 1.3; more boxes or a longer delay need a
            // longer clip.
            float t = .05f + i * .075f;
            // Waits 1.6 above its place, lands after .34, bounces up by .05 and rests at .52.
            // Track names count from 1.
            return $"\"assemble{i + 1}\": {{\"position\": [[0,{N(at.X)},{N(at.Y + 1.6f)},{N(at.Z)}],[{N(t)},{N(at.X)},{N(at.Y + 1.6f)},{N(at.Z)}],[{N(t + .34f)},{N(at.X)},{N(at.Y)},{N(at.Z)}],[{N(t + .43f)},{N(at.X)},{N(at.Y + .05f)},{N(at.Z)}],[{N(t + .52f)},{N(at.X)},{N(at.Y)},{N(at.Z)}]]}}";
        }))));

        yield return ("rays", Clip(.7f, """ "": {"scale": [[0,0.05,0.05,1],[0.35,1.15,1.15,1],[0.7,1,1,1]]} """));

        // On panels: a gleam over a button, the row of series, and cards of the album.
        yield return ("gleam", Clip(2.6f, """ "": {"position": [[0,-230,0,0],[1,230,0,0],[2.6,230,0,0]]} """, true));
        // Shrinks to .9; the next clip holds that size and the one after grows from it, so the
        // three join without a jump.
        yield return ("suit_smaller", Clip(.15f, """ "": {"scale": [[0,1,1,1],[0.15,0.9,0.9,1]]} """));
        yield return ("suit_small", Clip(.1f, """ "": {"scale": [[0,0.9,0.9,1],[0.1,0.9,0.9,1]]} """));
        yield return ("suit_larger", Clip(.25f, """ "": {"scale": [[0,0.9,0.9,1],[0.15,1.05,1.05,1],[0.25,1,1,1]]} """));
        yield return ("suit_pop", Clip(.3f, """ "": {"scale": [[0,0.92,0.92,1],[0.16,1.06,1.06,1],[0.3,1,1,1]]} """));
        yield return ("card_there", Clip(.1f, """ "": {"scale": [[0,1,1,1]]}, "Grey": {"active": [[0,0]]}, "Worn": {"active": [[0,1]]} """));
        yield return ("card_missing", Clip(.1f, """ "": {"scale": [[0,1,1,1]]}, "Grey": {"active": [[0,1]]}, "Worn": {"active": [[0,0]]} """));
        // Grey and Worn change places at .2, when the card is only .02 wide and the exchange
        // hardly shows.
        yield return ("card_flip", Clip(.5f, """
            "": {"scale": [[0,1,1,1],[0.2,0.02,1.08,1],[0.4,1.1,1.1,1],[0.5,1,1,1]]}, "Grey": {"active": [[0,1,"step"],[0.2,0]]}, "Worn": {"active": [[0,0,"step"],[0.2,1]]}
            """));
        yield return ("complete", Clip(.6f, """ "": {"scale": [[0,0,0,1],[0.25,1.15,1.15,1],[0.4,0.96,0.96,1],[0.6,1,1,1]]} """));

        // Each hops when its turn comes, and they began one after the other.
        yield return ("hop", Clip(5, """ "": {"position": [[0,0,0,0],[0.1,0,0,0],[0.28,0,0.055,0],[0.46,0,0,0],[0.56,0,0.01,0],[0.66,0,0,0]]} """, true));
        yield return ("hover", Clip(2.4f, """ "": {"position": [[0,0,0,0],[1.2,0,0.012,0],[2.4,0,0,0]]} """, true));
    }

    /// <summary>Each begins in its first state, and shows others when it is told to.</summary>
    public static readonly (string Name, (string State, string Clip)[] States)[] Controllers =
    [
        ("frame", [("BlindBox_Idle", "hop"), ("BlindBox_AfterOpen", "hover")]),
        ("suit", [("sel_suit_toggle", "suit_pop"), ("sel_suit_drag_begin", "suit_smaller"), ("sel_suit_drag_ing", "suit_small"), ("sel_suit_drag_end", "suit_larger")]),
        ("card", [("card_uncollect", "card_missing"), ("card_collect", "card_there"), ("card_flip", "card_flip")]),
        ("full", [("collect_full", "complete")]),
    ];

    /// <param name="at">When the lid flies off.</param>
    /// <param name="shaking">Of the whole box before that.</param>
    static JObject Opening(float at, float length, string shaking) => Clip(length, $$"""
        "": {"rotation": [{{shaking}}]},
        "Point_Bottom": {"scale": [[0,1,1,1],[{{N(at)}},1,1,1],[{{N(at + .08f)}},1.07,0.86,1.07],[{{N(at + .28f)}},0.95,1.07,0.95],[{{N(at + .5f)}},1,1,1]]},
        "Point_Teartape": {"position": [[0,0,{{Seam}},0],[0.3,0.05,-0.02,-0.3],[0.45,0.1,-0.5,-0.5]], "scale": [[0,1,1,1],[0.3,0.7,0.7,0.7],[0.45,0.001,0.001,0.001]]},
        "Point_Top": {"position": [[0,0,{{Seam}},0],[{{N(at)}},0,{{Seam}},0],[{{N(at + .3f)}},-0.04,0.55,0.08],[{{N(at + .62f)}},-0.16,1.0,0.4]], "rotation": [[0,0,0,0],[{{N(at)}},0,0,0],[{{N(at + .62f)}},210,40,60]], "scale": [[0,1,1,1],[{{N(at + .55f)}},1,1,1],[{{N(at + .62f)}},0.001,0.001,0.001]]},
        "Point_Content": {"position": [[0,0,0.1,0],[{{N(at + .08f)}},0,0.1,0],[{{N(at + .55f)}},0,0.415,-0.02],[{{N(at + .95f)}},0,0.354,-0.02]], "scale": [[0,0.4,0.4,0.4],[{{N(at + .1f)}},0.4,0.4,0.4],[{{N(at + .55f)}},1.12,1.12,1.12],[{{N(at + .95f)}},1,1,1]]},
        "Point_ContentEffect": {"position": [[0,0,0.354,0]]}
        """);
}
