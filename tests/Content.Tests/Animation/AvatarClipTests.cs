/*
 * Reads the avatar clip descriptions of the repository once and checks them as motion: no joint
 * may turn too far between two moments and no standing foot may slide. Other tests check mirrored
 * poses, the body masks and the messages for mistakes in a description. The drafts and the
 * problems met while reading them are static and shared by the tests.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Animation;
using Content.Avatar;
using Content.Build;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Content.Tests;

public class AvatarClipTests
{
    /// <summary>
    /// Must stand above drafts: static fields are set in the order of the text, and reading the
    /// drafts adds to this list.
    /// </summary>
    static readonly List<string> problems = [];
    static readonly IReadOnlyList<ClipDraft> drafts =
        AvatarClips.Read(ContentBuild.FindRepository(), (file, line, problem) => problems.Add($"{file}:{line}: {problem}"));

    [Fact]
    public void All_descriptions_can_be_read() => Assert.Empty(problems);

    /// <summary>Turns of a joint between two moments that look like a jump, and steps of a standing foot that look like sliding.</summary>
    [Fact]
    public void Nothing_jumps_and_no_foot_slides()
    {
        var found = new List<string>();
        foreach (var draft in drafts)
        {
            var figure = new Figure();
            var moments = Motion.Of(draft);
            Quaternion[] before = null;
            var feet = new Vector3[2];
            for (int i = 0; i < moments.Length; i++)
            {
                figure.Set(moments[i]);
                for (int j = 0; before != null && j < before.Length; j++)
                {
                    // A quaternion and its negative are the same turn, hence Abs; Min keeps a
                    // rounding error above 1 from making Acos give NaN. A dot product of .951
                    // gives 2 * 18 = 36 degrees, just the limit.
                    float angle = 2 * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(before[j], figure.Turns[j])), 1)) * 180 / MathF.PI;
                    if (angle > MostTurn)
                        found.Add($"{draft.Name} {i / 30f:0.00}: {AvatarRig.Rig.Joints[j].Name} turns {angle:0}");
                }
                // A copy, so that the next Set can't change the turns it is compared with.
                before = [.. figure.Turns];
                for (int side = 0; side < 2; side++)
                {
                    var foot = figure.PlaceOf(side == 0 ? "Toes_L" : "Toes_R");
                    var step = foot - feet[side];
                    // A foot counts as standing when it is low at both moments. The first moment
                    // is left out because feet starts at zero, which would look like a low foot.
                    if (i > 0 && foot.Y < .034f && feet[side].Y < .034f && !onHeel.Any(draft.Name.StartsWith))
                    {
                        // The figure walks on the spot, so a planted foot goes back by the way
                        // covered in one moment. At a speed of 1.2 and a rate of 30 that is .04,
                        // and a step of -.04 in Z leaves a slide of 0.
                        float slide = new Vector2(step.X, step.Z + draft.Speed / Motion.Rate).Length();
                        if (slide > MostSlide)
                            found.Add($"{draft.Name} {i / 30f:0.00}: foot {side} slides {slide * 1000:0} mm");
                    }
                    feet[side] = foot;
                }
            }
        }
        Assert.True(found.Count == 0, string.Join('\n', found));
    }

    /// <summary>
    /// Degrees and metres, both from one moment to the next.
    /// </summary>
    const float MostTurn = 36, MostSlide = .004f;

    /// <summary>Once around: feet turn on the ground.</summary>
    static readonly string[] onHeel = ["twirl", "ktv_R0"];

    [Fact]
    public void A_mirrored_pose_is_the_same_on_the_other_side()
    {
        var pose = drafts.First(d => d.Name == "think").Keys[2].Values;
        Figure one = new(), other = new();
        one.Aim(pose);
        other.Aim(Controls.Mirror(pose));
        // Negating X of a place on one figure must give the place of the opposite joint on the
        // other; the head is its own opposite.
        foreach (var (a, b) in new[] { ("Wrist_L", "Wrist_R"), ("Elbow_R", "Elbow_L"), ("Knee_L", "Knee_R"), ("Head_M", "Head_M"), ("IndexFinger3_R", "IndexFinger3_L") })
            Assert.True((one.PlaceOf(a) * new Vector3(-1, 1, 1) - other.PlaceOf(b)).Length() < 1e-3f, a);
    }

    [Fact]
    public void Masks_list_the_same_places_and_share_the_body_without_gaps()
    {
        var masks = BodyMasks.All().Select(m => JObject.Parse(m.Text)).ToArray();
        var places = masks[0].Properties().Select(p => p.Name).ToArray();
        Assert.All(masks, m => Assert.Equal(places, m.Properties().Select(p => p.Name)));
        // Exactly one mask may hold a place: none would be a gap, two an overlap.
        Assert.All(places, p => Assert.Single(masks, m => (bool)m[p]));
    }

    [Theory]
    [InlineData("clip a 1\n0 head 1 2", "head takes 3 numbers")]
    [InlineData("clip a 1\n0 tail 1", "no \"tail\"")]
    [InlineData("clip a 1\n.5 back\n.2 back", "is not after")]
    [InlineData("0 back", "outside a clip")]
    public void Mistakes_are_named_with_their_line(string text, string expected)
    {
        var told = new List<(int Line, string Problem)>();
        var reader = new ClipReader((_, line, problem) => told.Add((line, problem)));
        reader.Read("poses", "pose stand: head 0 0 0");
        reader.Read("own", text);
        // Each sample has its mistake in its last line, so the expected number is the count of
        // line breaks plus one. Single also shows that the pose read before it raised no problem.
        Assert.Equal(text.Count(c => c == '\n') + 1, told.Single().Line);
        Assert.Contains(expected, told.Single().Problem);
    }
}
