/*
 * Builds small clip graphs over a shared test scene and checks where two transforms, arm and leg,
 * end up. A node becomes the graph's Source, Evaluate moves its clips on by the given seconds and
 * writes the result, and scene.Places reads back both X positions. Both transforms rest at -1, so
 * that value in an expectation means no clip reached them.
 */
using System.Numerics;
using Xunit;
using static Engine.Tests.AnimationTestScene;

namespace Engine.Tests;

public class ClipGraphTests
{
    readonly AnimationTestScene scene = new();

    [Fact]
    public void Evaluating_moves_playing_clips_on_and_writes_at_once()
    {
        var graph = new ClipGraph(scene.Root);
        var node = graph.AddClip(At(4, moving: true, length: 4));
        graph.Source = node;
        // The clip runs from 0 to 4 in 4 s, so place equals clip time: 1 s at speed 2 gives 2.
        node.Speed = 2;
        graph.Evaluate(1);
        Assert.Equal((2f, 2f), scene.Places);
        node.Pause();
        graph.Evaluate(1);
        Assert.Equal((2f, 2f), scene.Places);
        node.Time = 1;
        graph.Evaluate();
        Assert.Equal((1f, 1f), scene.Places);
        graph.Destroy();
        graph.Evaluate(1);
        Assert.Equal((1f, 1f), scene.Places);
    }

    /// <summary>
    /// Rest counts as the bottom: one layer at half weight gives -1 + 0.5 * (2 + 1) = 0.5. The
    /// lowest layer with weight fills both transforms even if its mask names one, while an empty
    /// mask keeps it out entirely.
    /// </summary>
    public static TheoryData<float, float, int, int, float, float> Layers => new()
    {
        // weights of two layers, their masks (1 arm, 2 leg, 3 both, 0 none), and where arm and leg go; the layers stand at 2 and 6
        { 1, 0, 3, 3, 2, 2 },
        { 1, 1, 3, 1, 6, 2 },
        { 1, 0.25f, 3, 1, 3, 2 },
        { 0.5f, 0, 3, 3, 0.5f, 0.5f },
        { 1, 1, 2, 0, 2, 2 },
        { 1, 1, 2, 1, 6, 2 },
        { 0, 1, 3, 1, 6, 6 },
        { 0, 1, 3, 0, -1, -1 },
    };

    [Theory, MemberData(nameof(Layers))]
    public void Layers_cover_what_lies_below_inside_their_masks(float low, float high, int lowMask, int highMask, float arm, float leg)
    {
        var graph = new ClipGraph(scene.Root);
        var layers = graph.AddLayers(2);
        graph.Source = layers;
        layers.Connect(0, graph.AddClip(At(2)));
        layers.Connect(1, graph.AddClip(At(6)));
        layers.SetWeight(0, low);
        layers.SetWeight(1, high);
        // Mask 3 becomes null here but a full Mask object for the upper layer, so both ways of
        // saying "everything" are tried.
        layers.SetMask(0, lowMask == 3 ? null : Mask((lowMask & 1) != 0, (lowMask & 2) != 0));
        layers.SetMask(1, Mask((highMask & 1) != 0, (highMask & 2) != 0));
        graph.Evaluate(0.1f);
        Assert.Equal((arm, leg), scene.Places);
    }

    [Fact]
    public void Mixers_can_be_exchanged_while_the_layer_keeps_weight_and_mask()
    {
        var graph = new ClipGraph(scene.Root);
        var layers = graph.AddLayers(1);
        graph.Source = layers;
        var clips = new[] { graph.AddClip(At(2)), graph.AddClip(At(4)) };
        var small = graph.AddMixer(1);
        small.Connect(0, clips[0]);
        small.SetWeight(0, 1);
        layers.Connect(0, small);
        layers.SetWeight(0, 1);
        graph.Evaluate(0.1f);
        // Destroying the mixer must leave its clips alive: clips[0] is connected again below and
        // reaches 0.2 s over both evaluations.
        small.Destroy();
        var large = graph.AddMixer(2);
        layers.Connect(0, large);
        for (int i = 0; i < 2; i++)
        {
            large.Connect(i, clips[i]);
            large.SetWeight(i, 0.5f);
        }
        graph.Evaluate(0.1f);
        Assert.Equal((3f, 3f), scene.Places);
        Assert.Equal(0.2, clips[0].Time, 1e-5);
    }

    [Fact]
    public void What_no_clip_moves_any_more_goes_back_to_rest_once()
    {
        var graph = new ClipGraph(scene.Root);
        graph.Source = graph.AddClip(At(3));
        graph.Evaluate();
        graph.Source = graph.AddClip(At(5, only: "arm"));
        graph.Evaluate();
        Assert.Equal((5f, -1f), scene.Places);
        // A place set by hand after the return to rest must stay, so the graph may not write -1 on
        // each evaluation.
        scene.Leg.LocalPosition = new(9, 0, 0);
        graph.Evaluate();
        Assert.Equal((5f, 9f), scene.Places);
    }

    [Fact]
    public void Half_way_between_turns_takes_the_short_way()
    {
        var graph = new ClipGraph(scene.Root);
        var mixer = graph.AddMixer(2);
        graph.Source = mixer;
        var turn = Angles.ToRotation(0, 90, 0);
        mixer.Connect(0, graph.AddClip(new(1, false, new ClipTrack("arm", TrackKind.Rotation, "", 4, 1, [0, 0, 0, 1]))));
        // The negated quaternion is the same 90 degree turn. Blending the numbers without flipping
        // the sign would end at -135 instead of 45.
        mixer.Connect(1, graph.AddClip(new(1, false, new ClipTrack("arm", TrackKind.Rotation, "", 4, 1, [-turn.X, -turn.Y, -turn.Z, -turn.W]))));
        mixer.SetWeight(0, 0.5f);
        mixer.SetWeight(1, 0.5f);
        graph.Evaluate();
        Assert.Equal(45, scene.Arm.LocalEuler.Y, 1e-2f);
    }
}
