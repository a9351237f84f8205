/*
 * Reads storyboards and writes each as an animation for several avatars, with a template, a
 * catalogue row and, if it has camera lines, a camera clip. The outer Write goes through the
 * lines: a heading finishes the board before it and starts a new one, and Read adds each other
 * line to the current board as an actor or a camera key. Finish checks the number of actors and
 * passes the board to the inner Write. A line that can't be read is reported and left out, while
 * its board goes on.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using AssetCfg;
using Content.Animation;
using Content.Build;
using Content.Catalogue;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Skills;

/// <summary>
/// What up to five act out together before a camera that comes along: content/skills/storyboards. Places are metres to the right, up and
/// towards whoever watches; turns are degrees from facing them to the right.
/// </summary>
sealed partial class Storyboards(Stage stage, IReadOnlyDictionary<string, ClipDraft> clips, Extras extras)
{
    const string Source = "content/skills/storyboards";

    sealed record Draft(string Id, float Seconds, string Colour, int Line)
    {
        public readonly List<Actor> Actors = [];
        public readonly List<CameraKey> Camera = [];
    }

    public void Write(string folder)
    {
        foreach (string file in Directory.GetFiles(stage.Input(Source), "*.txt"))
        {
            Draft board = null;
            int line = 0;
            foreach (string raw in File.ReadLines(file))
            {
                line++;
                if (raw.Trim() is "" or ['#', ..])
                    continue;
                try
                {
                    if (Head().Match(raw) is { Success: true } head)
                    {
                        // Has to come before board is replaced, or the previous storyboard would
                        // be lost.
                        Finish();
                        board = new(head.Groups["id"].Value, Number(head, "seconds"), head.Groups["colour"].Value, line);
                    }
                    else
                    {
                        // This throw lands in the catch below, so lines before the first heading
                        // are reported like any other mistake.
                        Read(board ?? throw new FormatException("expected \"storyboard ID SECONDS #COLOUR\""), raw);
                    }
                }
                catch (FormatException e)
                {
                    stage.Report(file, line, e.Message);
                }
            }
            // No heading follows the last storyboard, so it is finished here.
            Finish();

            void Finish()
            {
                if (board == null)
                    return;
                // Reported at the heading's line, and nothing of the board is written.
                if (board.Actors.Count is 0 or > 5)
                    stage.Report(file, board.Line, "a storyboard needs one to five who act");
                else
                    Write(board, folder);
            }
        }
    }

    void Read(Draft board, string line)
    {
        if (Key().Match(line) is { Success: true } key)
        {
            // Equal times are refused too: after a key at 2 the next must be later than 2.
            if (board.Camera.Count > 0 && board.Camera[^1].Time >= Number(key, "time"))
                throw new FormatException("the camera's moments come in their order");
            board.Camera.Add(new(Number(key, "time"), key.Groups["cut"].Success, Place(key, "from"), Place(key, "to"), Number(key, "view")));
            return;
        }
        if (Part().Match(line) is not { Success: true } part)
            throw new FormatException("expected \"NODE: CLIP at RIGHT FORWARD turned DEGREES\" or \"camera TIME: PLACE to PLACE, DEGREES\"");
        // Seats are counted by the actors already there, so the first line gets seat_0 and the
        // order of lines matters.
        string clip = part.Groups["clip"].Value, seat = "seat_" + board.Actors.Count;
        if (!clips.ContainsKey(clip))
            throw new FormatException($"there is no clip \"{clip}\"");
        // The description's right is -x here, so x and the turn change their sign: "at 1 2 turned
        // 90" becomes -1, 2 and -90.
        board.Actors.Add(new(new(part.Groups["node"].Value, clip, 1, ""), seat, seat, -Number(part, "x"), Number(part, "z"), -Number(part, "turn")));
    }

    void Write(Draft board, string folder)
    {
        string path = $"{folder}/{board.Id}.prefab", clip = $"{folder}/{board.Id}_camera.anim";
        // Every actor's node lasts as long as the storyboard, whatever the length of its clip.
        // Template and catalogue row share this.
        float Length(NodeDraft node) => board.Seconds;
        var template = Company.Template(board.Id, board.Actors, Length, extras);
        // It belongs to whoever leads. Without one somebody else looks on.
        if (board.Camera.Count > 0)
        {
            ((JArray)template["children"][0]["children"][0]["children"]).Add(CameraUnit(board, clip));
            // The same path that CameraUnit gave to the ClipPlayer, which plays it.
            stage.Write(clip, CameraKey.Clip(board.Camera, board.Seconds).ToString(Formatting.None));
        }
        stage.Write(path, template.ToString(Formatting.None));
        stage.Add(board.Id, new Asset { Type = EquipmentConfType.Animation, Model = path, AssetConfArtItem = Company.Row(board.Actors, Length) });
    }

    /// <summary>Only on while the animation plays.</summary>
    static JObject CameraUnit(Draft board, string clip)
    {
        const string name = "PlayCamera";
        // The camera starts inactive. Its id is what the track's "#PlayCamera" refers to, so both
        // come from name.
        var camera = SkillTemplate.Node(name, SkillTemplate.Part("Camera", ("Background", board.Colour), ("Depth", 10)));
        ((JArray)camera["components"]).Add(SkillTemplate.Part("ClipPlayer", ("Clip", clip)));
        (camera["id"], camera["active"]) = (name, false);
        var track = SkillTemplate.Node("camera", SkillTemplate.Part("SkillTrackGameObject", ("trackGameObj", "#" + name)),
            SkillTemplate.Node("event", SkillTemplate.Part("SkillEventActiveGameObject")));
        return SkillTemplate.Node("Camera", SkillTemplate.Part("SkillUnitScene"), camera, track);
    }

    /// <summary>
    /// The patterns let through something like "1.2.3"; Parse then throws a FormatException, which
    /// is reported for the line.
    /// </summary>
    static float Number(Match match, string name) => float.Parse(match.Groups[name].Value, CultureInfo.InvariantCulture);

    static System.Numerics.Vector3 Place(Match match, string name)
    {
        // "from" is matched with the blank behind it, which would give an empty entry. The pattern
        // sees to it that there are three numbers.
        float[] n = [.. match.Groups[name].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(v => float.Parse(v, CultureInfo.InvariantCulture))];
        // Only x changes its sign, as it does for the actors, so camera and actors share one
        // space.
        return new(-n[0], n[1], n[2]);
    }

    /// <summary>
    /// Must start at the very beginning of the line. A heading that doesn't fit goes on to Read and
    /// is refused there.
    /// </summary>
    [GeneratedRegex(@"^storyboard\s+(?<id>\w+)\s+(?<seconds>[\d.]+)\s+(?<colour>#\w{6})\s*$")]
    private static partial Regex Head();

    [GeneratedRegex(@"^(?<node>\w+):\s*(?<clip>\w+)\s+at\s+(?<x>-?[\d.]+)\s+(?<z>-?[\d.]+)\s+turned\s+(?<turn>-?[\d.]+)\s*$")]
    private static partial Regex Part();

    /// <summary>
    /// For example "camera 1.5 cut: 0 1 2 to 0 1 0, 40"; "cut" may be missing, the comma may not.
    /// </summary>
    [GeneratedRegex(@"^camera\s+(?<time>[\d.]+)(?<cut>\s+cut)?:\s*(?<from>(-?[\d.]+\s+){3})to\s+(?<to>-?[\d.]+\s+-?[\d.]+\s+-?[\d.]+),\s*(?<view>[\d.]+)\s*$")]
    private static partial Regex Key();
}
