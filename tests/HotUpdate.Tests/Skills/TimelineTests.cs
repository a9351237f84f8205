/*
 * Runs single timeline actions on a looping player and checks their effect on sounds, objects,
 * animation layers and events. The constructor builds the player with one empty track; Play then
 * fills that track with a clip, binds its target and starts the player. Time passes through Run,
 * at 30 frames a second, so 45 frames are a second and a half. Rounds are as long as the longest
 * clip, which the expected counts depend on.
 */
using System.Collections.Generic;
using System.Linq;
using KivoroFramework.Timelines;

namespace HotUpdate.Tests.Skills;

public class TimelineTests : FeatureTest
{
    /// <summary>
    /// Stands in for the game's sound output and keeps each source it hands out, so a test can
    /// count the starts and see what still plays.
    /// </summary>
    sealed class Sounds : ISoundPlay
    {
        public readonly List<AudioSource> Lent = [];

        public void PlaySFXSound(AudioClip clip, bool loop, float delay, float volume, System.Action<AudioSource> callback)
        {
            var source = new SceneObject("sound").Add<AudioSource>();
            source.Clip = clip;
            source.Loop = loop;
            source.Play();
            Lent.Add(source);
            callback(source);
        }
    }

    readonly TimelinePlayer player;
    readonly TimelineTrack track = new() { Name = "track" };

    public TimelineTests()
    {
        // The player sits two levels below "root", since the transfer test looks up its cup from
        // the player's topmost transform.
        player = new SceneObject("player", new SceneObject("Timelines", new SceneObject("root").Transform).Transform).Add<TimelinePlayer>();
        player.Timeline = new() { Tracks = [track] };
        player.Wrap = TimelineWrap.Loop;
    }

    /// <summary>
    /// Sets the clip and target before starting the player, so the first round already has them.
    /// </summary>
    void Play(TimelineAction action, EngineObject bound = null, float length = 1)
    {
        track.Clips.Add(new() { Length = length, Action = action });
        track.Target = bound;
        player.Play();
    }

    static void Run(int frames)
    {
        for (; frames > 0; frames--)
            Loop.Frame(1 / 30f);
    }

    [Theory]
    [InlineData(Framework.AudioTimeLinePlayType.Once, 1)]
    [InlineData(Framework.AudioTimeLinePlayType.Many, 2)]
    [InlineData(Framework.AudioTimeLinePlayType.FollowTimeline, 4)]
    [InlineData(Framework.AudioTimeLinePlayType.FollowTimeline, 0, true)]
    public void A_sound_starts_as_often_as_it_may(Framework.AudioTimeLinePlayType type, int plays, bool isMuted = false)
    {
        var sounds = new Sounds();
        SoundPlayDelegate.instance.SetSoundPlay(sounds);
        if (isMuted)
            player.SceneObject.Add<AudioMuteComponent>();
        // 8000 samples at 8000 Hz make a sound of one second, as long as the round.
        Play(new AudioExpandBehaviour { source = new(new float[8000], 1, 8000), type = type });
        Run(45);
        player.Pause();
        // A pause must silence the sources already lent, not just hold back new ones.
        Assert.DoesNotContain(sounds.Lent, s => s.IsPlaying);
        player.Play();
        Run(60);
        // 45 and 60 frames are 3.5 seconds and so touch four rounds: FollowTimeline starts in all
        // four, Once in the first alone, and a muted player never.
        Assert.Equal(plays, sounds.Lent.Count);
        // The delegate instance is shared, so the default output goes back in for later tests.
        SoundPlayDelegate.instance.SetSoundPlay(new DefaultSoundPlay());
    }

    [Theory]
    [InlineData(Framework.TransferType.Follow, false, "left", 1)]
    [InlineData(Framework.TransferType.Follow, true, "right", 1)]
    [InlineData(Framework.TransferType.Location, false, "root", 6)]
    public void An_object_is_handed_over_and_stays(Framework.TransferType type, bool mirror, string parent, float height)
    {
        var role = new SceneObject("role");
        new SceneObject("left", role.Transform).Transform.LocalPosition = new(0, 5, 0);
        new SceneObject("right", role.Transform);
        var cup = new SceneObject("cup", player.Transform.Root).Transform;
        Play(new TransferExpandBehaviour
        {
            type = type, mirror = mirror, childPath = "cup", parentPath = "left", mirrorParentPath = "right", localPostion = new(0, 1, 0), mirrorLocalPosition = new(0, 1, 0),
        }, role);
        Run(3);
        player.Stop();
        // Follow makes the cup a child of the hand at local height 1. Location leaves it under
        // root and adds the hand's height: 5 + 1 = 6. Both must outlast Stop.
        Assert.Equal((parent, height), (cup.Parent.Name, cup.LocalPosition.Y));
    }

    [Theory]
    [InlineData(true, 1.5f, .5f)]
    [InlineData(false, 1.5f, 1)]
    public void A_role_moves_at_the_timeline_s_time(bool repeats, float time, float height)
    {
        var role = new SceneObject("role");
        var joint = new SceneObject("joint", role.Transform).Transform;
        var layers = role.Add<ClipLayers>();
        // The joint rises from 0 to 1 within a second, while the timeline clip lasts three, so
        // time 1.5 shows whether the motion repeats (.5) or holds its end (1).
        Play(new AnimancerExpandBehaviour
        {
            aniClip = new(1, false, new ClipTrack("joint", TrackKind.Position, "", 3, 1, [0, 0, 0, 0, 1, 0])), isTransition = repeats, layer = AnimancerRoleLayer.Default2,
        }, layers, 3);
        Run(10);
        player.Time = time;
        Run(1);
        // Two decimals are strict enough that a further 1/30 second, giving .53, would fail.
        Assert.Equal(height, joint.LocalPosition.Y, 2);
        Assert.Equal(1, layers[2].Weight);
        player.Stop();
        Run(10);
        // After the stop the layer gets ten frames to let go of its states; one left behind would
        // keep posing the role.
        Assert.Empty(layers[2].Mix.States);
    }

    [Fact]
    public void A_role_hears_of_an_event_in_each_round()
    {
        var role = new SceneObject("role").Add<TimelineEventParams>();
        var heard = new List<TimelineEventAction>();
        role.OnEvent.Add(heard.Add);
        Play(new EventExpandBehaviour { action = TimelineEventAction.Walk }, role);
        // The longer clip stretches a round to two seconds, so 70 frames (2.33 seconds) start two
        // rounds and Walk is heard twice. Its own event has no target and must not reach the role.
        player.Timeline.Tracks.Add(new() { Clips = [new() { Length = 2, Action = new EventExpandBehaviour() }] });
        Run(70);
        Assert.Equal([TimelineEventAction.Walk, TimelineEventAction.Walk], heard);
    }
}
