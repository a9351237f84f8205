/*
 * Plays posts on a dressed avatar and checks what happens in which order: the voice, the action
 * before the pose, and the lasting pose. Post builds a sequence, Play preloads and starts it, and
 * the player's callbacks write what they see into the list of steps. Tests wait with Until for a
 * step or a skill node, often after SkipVoiceSequence has cut the speech short. PackageFaults
 * delays or withholds files to bring about late and failed loads. Pictures are saved along the way
 * if asked for.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Host.Server.Voices;

namespace HotUpdate.Tests.Avatar;

/// <summary>An avatar acts out a post.</summary>
public class ShowOffPlayingTests : AvatarTest
{
    const string Idle = "22092821120901010000015", IdleNode = "6060300210", Wave = "card_wave", Talk = "240910024103101000001210";

    readonly ET_Avatar avatar;
    readonly List<string> steps = [];

    CM_AvatarSequenceSkillPlayController Player => avatar.RequireCom<CM_AvatarSequenceSkillPlayController>();
    CM_AvatarSkillPlayController Skills => avatar.RequireCom<CM_AvatarSkillPlayController>();

    public ShowOffPlayingTests()
    {
        avatar = Dressed(Looks[1]);
        // Set once for the avatar's life. Tests that clear the steps go on using these handlers.
        Player.OnVoiceStartCallback = () => Step("talks");
        Player.OnVoiceFinishCallback = () => Step("has spoken");
        Player.OnPrecedingStartCallback = () => Step("acts");
        Player.OnResidentCreateCallback = () => Step("stands");
    }

    public override void Dispose()
    {
        // The faults are static and would reach into the next test, even when this one has failed.
        PackageFaults.Clear();
        base.Dispose();
    }

    /// <summary>
    /// Drops a step that repeats the one before it, so the list holds changes: acts, acts, stands
    /// becomes acts, stands. A step that returns after another one is added again.
    /// </summary>
    void Step(string name)
    {
        if (steps.LastOrDefault() != name)
            steps.Add(name);
    }

    /// <summary>
    /// Puts a voice in front of the given skills. No sound belongs to it, yet the avatar goes
    /// through the motions of speaking for about eight seconds, which is why many tests skip it.
    /// </summary>
    static ShowOffSequence Post(params ShowOffSkillData[] skills)
    {
        var sequence = new ShowOffSequence { isUseNewVoiceData = true };
        var voice = new ShowOffSkillData("0", "0", SequenceSkillType.Voice, 0, data: new VoiceIntensity(0.2f, 0.8f));
        voice.AddVoiceTimeData(new VoiceTimeData(Talk));
        sequence.AddSkillData(voice);
        foreach (var skill in skills)
            sequence.AddSkillData(skill);
        return sequence;
    }

    void Play(ShowOffSequence sequence, float wait = 0)
    {
        bool begun = false;
        Player.PreLoad(sequence, "", _ =>
        {
            begun = true;
            // Playing starts inside the callback, when loading is done, so once Play returns the
            // sequence has been handed to the player.
            Player.PlayWithUrl(sequence, "", true, AudioSession.ShowOffPost);
        }, null, wait);
        Until(() => begun);
    }

    [Fact]
    public void Speaks_then_acts_over_the_post_s_pose()
    {
        Play(Post(new(Wave, "0", SequenceSkillType.Preceding), new(Idle, IdleNode, SequenceSkillType.Resident)));
        for (int i = 0; i < 24; i++)
        {
            for (int f = 0; f < 15; f++)
                Frame();
            Save(() => Picture(new(0, 1.1f, 0), 7), $"act{i:00}");
        }
        // Speech comes first and the action is the last thing to begin. Where the pose starts
        // between them is left open, so it is merely looked for.
        Assert.Equal(["talks", "has spoken"], steps[..2]);
        Assert.Contains("stands", steps);
        Assert.Equal("acts", steps[^1]);
        Assert.Empty(Errors);
    }

    /// <summary>What the server proposes for a text.</summary>
    [Fact]
    public void Every_mood_can_be_acted_out()
    {
        foreach (var mood in Mood.All.Append(Mood.Calm))
        {
            // One avatar plays the moods in turn. Steps left from the mood before would end the
            // wait below at once.
            steps.Clear();
            var post = Post(new ShowOffSkillData(mood.Then, "0", SequenceSkillType.Resident));
            // A mood may lack a first action; then the pose is all there is to wait for.
            if (mood.First != null)
                post.AddSkillData(new(mood.First, "0", SequenceSkillType.Preceding));
            Play(post);
            Player.SkipVoiceSequence();
            Until(() => steps.Contains("stands") && (mood.First == null || steps.Contains("acts")));
            Frame(40);
            Save(() => Picture(new(0, 1.1f, 0), 7), $"mood_{mood.Then}");
        }
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Both skills name the same animation and differ in their node, so neither may be taken for
    /// the other or keep it from playing.
    /// </summary>
    [Fact]
    public void Resident_and_action_of_one_animation_both_play()
    {
        Play(Post(new(Idle, "6060300310", SequenceSkillType.Preceding), new(Idle, IdleNode, SequenceSkillType.Resident)));
        Player.SkipVoiceSequence();
        Until(() => steps.Contains("stands") && steps.Contains("acts"));
        Assert.Empty(Errors);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_poke_answers_and_hands_the_body_back(bool hasAction)
    {
        ShowOffSkillData resident = new(Idle, IdleNode, SequenceSkillType.Resident), action = new(Wave, "0", SequenceSkillType.Preceding);
        Play(hasAction ? Post(action, resident) : Post(resident));
        // The post is still speaking, and a handshake asked for now is turned down with a default
        // result.
        Assert.Equal(default, Player.PlayHandShake());
        Player.SkipVoiceSequence();
        Until(() => Skills.HasPlayingSkillTimeline(IdleNode));
        int answers = 0;
        // Three rounds show that a poke leaves nothing behind that would block the next one.
        for (int i = 1; i <= 3; i++)
        {
            Assert.Equal("6030080110", ShowOffAnimHelper.Poke(avatar, () => answers++).nodeId);
            Until(() => answers == i, 600);
            // Within ten frames of the answer the pose has to be back and the poke's node gone, or
            // the avatar would be left without a pose.
            Until(() => Skills.HasPlayingSkillTimeline(IdleNode), 10);
            Assert.False(Skills.HasPlayingSkillTimeline("6030080110"));
        }
        Assert.Empty(Errors);
    }

    /// <summary>
    /// The new post comes right after the poke or five frames into it, so the poke is cut off at
    /// two different stages.
    /// </summary>
    [Theory, InlineData(0), InlineData(5)]
    public void A_poke_ends_with_its_post(int framesLater)
    {
        Play(Post(new ShowOffSkillData(Idle, IdleNode, SequenceSkillType.Resident)));
        Player.SkipVoiceSequence();
        Until(() => Skills.HasPlayingSkillTimeline(IdleNode));
        int answers = 0;
        ShowOffAnimHelper.Poke(avatar, () => answers++);
        Frame(framesLater);
        // Clears what the first post left, so that "has spoken" can only come from the second one.
        steps.Clear();
        Play(Post(new(Wave, "0", SequenceSkillType.Preceding), new(Idle, IdleNode, SequenceSkillType.Resident)));
        double begun = Time.Now;
        Until(() => steps.Contains("has spoken"), 600);
        // The second post speaks for its full eight seconds; the end of the poke may not shorten
        // that.
        Assert.InRange(Time.Now - begun, 7.9, 8.2);
        // Even a poke that was cut off calls back, and does so once.
        Assert.Equal(1, answers);
        Assert.Empty(Errors);
    }

    [Fact]
    public void Equal_posts_share_what_is_loaded_until_both_have_ended()
    {
        // Builds a new object each time, so the two posts are equal in content but not the same.
        ShowOffSequence New() => Post(new ShowOffSkillData(Idle, IdleNode, SequenceSkillType.Resident));
        Play(New());
        Play(New());
        // Equal posts share one entry in the dictionary of loaded handles.
        Assert.Single(Player.showOffHandleDict);
        Play(Post(new ShowOffSkillData(Wave, "0", SequenceSkillType.Resident)));
        // With a different post playing, one entry is left again: the shared one has been let go
        // now that neither of its posts plays.
        Assert.Single(Player.showOffHandleDict);
    }

    [Fact]
    public void Whoever_loads_a_post_hears_of_it_though_another_fails()
    {
        var post = Post(new ShowOffSkillData(Idle, IdleNode, SequenceSkillType.Resident));
        bool told = false;
        // This callback throws while another waits for the same load. The second must still be
        // called, and the exception ends up in Errors.
        Player.PreLoad(post, "", _ => throw new InvalidOperationException("mine"), null, 0);
        Player.PreLoad(post, "", _ => told = true, null, 0);
        Until(() => told);
        Assert.Contains("mine", Assert.Single(Errors));
    }

    [Fact]
    public void A_pose_s_own_answer_to_a_poke_plays_to_its_end()
    {
        const string Answer = "6060300310";
        // The row belongs to a static table, so the change is seen by whoever reads it until the
        // finally block takes it back. Leaving it would change the pokes of later tests.
        SkillGraphUtility.AnimDressupSlots.TryGetStateNodeData(IdleNode, out var row);
        row.PokeNodeId = Answer;
        try
        {
            Play(Post(new(Wave, "0", SequenceSkillType.Preceding), new(Idle, IdleNode, SequenceSkillType.Resident)));
            Player.SkipVoiceSequence();
            Until(() => Skills.HasPlayingSkillTimeline(IdleNode));
            int answers = 0;
            Assert.Equal(Answer, ShowOffAnimHelper.Poke(avatar, () => answers++).nodeId);
            Until(() => answers == 1, 600);
            // The pose has to return after its own answer just as it does after the general one.
            Until(() => Skills.HasPlayingSkillTimeline(IdleNode), 10);
            Assert.Empty(Errors);
        }
        finally
        {
            row.PokeNodeId = "";
        }
    }

    [Fact]
    public void A_finish_callback_may_end_the_show_off()
    {
        var sequence = Post(new ShowOffSkillData(Wave, "0", SequenceSkillType.Resident));
        Play(sequence);
        Player.SkipVoiceSequence();
        int ends = 0;
        Player.OnResidentFinishCallback = () =>
        {
            ends++;
            // Clears the player from inside its own callback, while it is still dealing with the
            // end of the pose.
            Player.Clear(true, true, false, false);
        };
        Until(() => ends > 0, 600);
        // Long enough for a second end to show up if clearing set it off again.
        Frame(200);
        Assert.Equal(1, ends);
        Assert.Empty(Skills.GetPlayingSkillGraphGroupAssetIDList());
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_partner_only_borrows_the_animation()
    {
        var partner = Dressed(Looks[2], new(1, 0, 0));
        var its = partner.RequireCom<CM_AvatarSkillPlayController>();
        // Twice, because a first round that released too much would show when the animation is
        // borrowed again.
        for (int i = 0; i < 2; i++)
        {
            ShowOffUtility.PlayDoubleAni(avatar, partner, Idle, IdleNode, "6060300310", null, null);
            Until(() => its.HasPlayingSkillTimeline("6060300310"));
            partner.StopSequenceSkillTimeline();
            Frame(3);
            // The animation belongs to the avatar. When the partner stops, it must still be loaded
            // here, while the partner never lists it as its own.
            Assert.NotNull(Skills.data.GetDTSkillAnimGroup(Idle)?._entity);
            Assert.Null(its.data.GetDTSkillAnimGroup(Idle));
        }
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_failed_preload_may_be_tried_again()
    {
        var broken = new ShowOffSequence();
        broken.AddSkillData(new("gone", "n", SequenceSkillType.Resident));
        int failures = 0;
        // There is no wait here: the failure has to be reported before PreLoad returns, and the
        // first one may not block the second.
        for (int i = 0; i < 2; i++)
            Player.PreLoad(broken, "", null, () => failures++, 0);
        Assert.Equal(2, failures);
        Assert.NotEmpty(Errors);
    }

    [Fact]
    public void Animations_that_a_post_names_twice_are_loaded_once_each_time()
    {
        var sequence = new ShowOffSequence();
        // The entry and the pose share card_shy, with card_bow between them.
        foreach (var type in new[] { SequenceSkillType.Enter, SequenceSkillType.Preceding, SequenceSkillType.Resident })
            sequence.AddSkillData(new(type == SequenceSkillType.Preceding ? "card_bow" : "card_shy", "0", type));
        // Holds card_bow back for .2 seconds, so the animation named twice can be ready while
        // another is still missing.
        PackageFaults.Add(AssetUtility.LoadAssetItemResourcePath("card_bow"), .2f, false);
        int successes = 0, failures = 0;
        Player.PreLoad(sequence, "", _ => successes++, () => failures++, 0);
        Until(() => successes > 0);
        Frame(5);
        // Now everything is loaded, and five frames are enough for the second success.
        Player.PreLoad(sequence, "", _ => successes++, () => failures++, 0);
        Frame(5);
        // Each request succeeds exactly once, though one animation occurs twice in it.
        Assert.Equal((2, 0), (successes, failures));
        Assert.All(Player.showOffHandleDict.Values.Single().loadTimeDic.Values, t => Assert.True(t.Done));
    }

    [Fact]
    public void A_preload_that_lacked_a_file_succeeds_once_it_is_there()
    {
        Expect("warning!!!,preloading  assetId card_bow  game obj is null!");
        var sequence = new ShowOffSequence();
        sequence.AddSkillData(new("card_bow", "0", SequenceSkillType.Resident));
        int successes = 0, failures = 0;
        // Makes loading this file fail. Once the faults are cleared, the same sequence object has
        // to load, so the failure may not be kept.
        PackageFaults.Add(AssetUtility.LoadAssetItemResourcePath("card_bow"), 0, true);
        Player.PreLoad(sequence, "", _ => successes++, () => failures++, 0);
        Until(() => failures > 0);
        PackageFaults.Clear();
        Player.PreLoad(sequence, "", _ => successes++, () => failures++, 0);
        Until(() => successes > 0);
        Assert.Equal((1, 1), (successes, failures));
    }

    [Fact]
    public void A_push_shakes_the_whole_model_and_leaves_it_where_it_was()
    {
        int ends = 0;
        var model = avatar.GetModelObj().Transform;
        // Away from the origin, so that a model put back to zero rather than to its old place
        // would be noticed.
        avatar.SceneObject.Transform.Position = new(2, 0, 1);
        (Vector3, Vector3, Vector3) Place() => (model.Position, model.LocalEuler, model.LocalScale);
        var before = Place();
        Player.OnPokeFinishCallback = () => ends++;

        // First the push's own file is missing. The end must still be reported and the model must
        // not move.
        PackageFaults.Add(CM_AvatarSequenceSkillPlayController.m_s_resRootPokePath, 0, true);
        Player.PlayRootPoke();
        Until(() => ends == 1);
        Assert.Equal(before, Place());
        PackageFaults.Clear();

        // Frames pass faster here than its file is read.
        Player.PlayRootPoke();
        // This push isn't measured, as part of it may pass while the file loads. The next two find
        // it ready.
        Until(() => ends == 2);
        for (int i = 3; i < 5; i++)
        {
            float tilt = 0, away = 0;
            int frames = 0;
            Player.PlayRootPoke();
            // Ends with the push, or after 90 frames if it never reports an end.
            for (; ends < i && frames < 90; frames++)
            {
                Loop.Frame(1 / 30.0);
                // Brings the angle into the range from -180 to 180 first: 355 degrees counts as a
                // tilt of 5, not 355.
                tilt = MathF.Max(tilt, MathF.Abs(MathF.IEEERemainder(model.LocalEuler.Z, 360)));
                away = MathF.Max(away, Vector3.Distance(model.Position, before.Item1));
                if (i == 3 && frames % 2 == 0)
                    Save(() => Picture(new(2, 1.1f, 1), 7, 20, 200, 360), $"push{frames:00}");
            }
            Assert.InRange(tilt, 2, 10);
            Assert.InRange(away, .02f, .2f);
            // At 30 frames a second this is between .93 and 1.33 seconds.
            Assert.InRange(frames, 28, 40);
            Assert.Equal(before, Place());
        }
    }

    /// <summary>Seconds from the wish until it speaks, and how long it speaks.</summary>
    [Theory, InlineData(true, 0, 0), InlineData(false, 6, 8)]
    public void The_mouth_moves_while_the_server_s_voice_sounds(bool isThere, float begins, float lasts)
    {
        Allow("ShowOffAudioManager DownLoad Audio");
        // The server has the recording either way, but with status 404 the player has to do
        // without it.
        using var server = new PictureServer { File = File.ReadAllBytes(Voice), Status = isThere ? 200 : 404 };
        DataManager.SetMe("mia");
        Host.On("AudioService/duration", 0);
        ShowOffAudioManager.Instance.Init();
        new SceneObject("voices").Add<VoiceLoop>();
        string url = server.Address + "cheer.wav?sign=1";
        var post = Post(new ShowOffSkillData(Idle, IdleNode, SequenceSkillType.Resident));
        // The renderers whose mesh has the mouth shape for "a"; a negative index means that a mesh
        // lacks it.
        var face = avatar.GetHeadObj().GetAllInChildren<SkinnedRenderer>(true).Where(r => r.Mesh.ShapeIndex("QV_mod_BS.QV_mod_a") >= 0).ToArray();
        // How far the mouth is open: the largest weight among its shapes for a, o, e and s.
        float Open() => face.Max(r => "aoes".Max(c => r.GetShapeWeight(r.Mesh.ShapeIndex("QV_mod_BS.QV_mod_" + c))));

        bool begun = false;
        double asked = Time.Now;
        Player.PreLoad(post, url, _ =>
        {
            begun = true;
            Player.PlayWithUrl(post, url, true, AudioSession.ShowOffPost);
        }, null, isThere ? 60 : 6);
        Until(() => begun, 3000);
        var clip = ShowOffAudioManager.Instance.GetAudioClip(url).Item1;
        Assert.Equal(isThere, clip != null);
        // A missing file doesn't cut the wait short: the post starts after the full six seconds,
        // without sound.
        if (!isThere)
            Assert.InRange(Time.Now - asked, begins, begins + .5f);

        var mouth = new List<float>();
        // One entry for each frame of a thirtieth of a second. The cap of 400 is over 13 seconds,
        // so speech that never ends fails the test and doesn't hang it.
        while (!steps.Contains("has spoken") && mouth.Count < 400)
        {
            Loop.Frame(1 / 30.0);
            mouth.Add(Open());
            if (mouth.Count % 3 == 0)
                Save(() => Picture(new(0, 1.9f, 0), 2.6f, 10, 240, 240), $"voice_{isThere}{mouth.Count:000}");
        }
        // With a clip the mouth moves for the clip's length, without one for the usual eight
        // seconds.
        Assert.InRange(mouth.Count / 30f, (isThere ? clip.Length : lasts) - .1f, (isThere ? clip.Length : lasts) + .1f);
        // The host is told to play once if there is a voice, and not at all otherwise.
        Assert.Equal(isThere ? 1 : 0, Host.Told.Count(t => t == "AudioService/play"));
        if (isThere)
        {
            Assert.True(mouth.Max() > 50);
            // Loud tenths of a second have an open mouth, silent ones a shut one.
            float Loud(int frame) => clip.Samples.Skip((int)(frame / 30f * clip.SampleRate) * clip.Channels).Take(clip.SampleRate * clip.Channels / 30).Select(MathF.Abs).DefaultIfEmpty().Average();
            // The mean strength of the sound in each frame. At 24000 samples a second in one
            // channel, frame 30 skips 24000 samples and averages the next 800; past the end it
            // counts as 0.
            var loud = mouth.Select((_, i) => Loud(i)).ToArray();
            // Looks at frames where the sound has been above half its peak for four frames in a
            // row. A single loud frame isn't held against the mouth, as it needs a moment to open.
            Assert.All(mouth.Index().Where(m => m.Index > 3 && loud[(m.Index - 3)..(m.Index + 1)].Min() > loud.Max() / 2), m => Assert.True(m.Item > 15));
        }
        for (int i = 0; i < 15; i++)
            Loop.Frame(1 / 30.0);
        // Half a second after the speech the mouth must be fully shut, not just nearly.
        Assert.Equal(0, Open());
    }

    /// <summary>
    /// Comes from the content build, which has to have run before this test.
    /// </summary>
    static string Voice => Path.Combine(TestPackage.Repository(), "build/content/stage/sounds/Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_avatar/cheer.wav");

    sealed class VoiceLoop : Behaviour
    {
        void Update() => ShowOffAudioManager.Instance.OnUpdate(Time.Delta);
    }

    /// <summary>
    /// Up to .3 a voice uses node 0, from .3 on node 1. The speed is still 1 there and reaches 2.5
    /// at full volume.
    /// </summary>
    [Theory, InlineData(0.29f, 0, 1), InlineData(0.3f, 1, 1), InlineData(1, 1, 2.5f)]
    public void Loud_voices_move_more(float volume, int node, float speed) =>
        Assert.Equal((node, speed), (ShowOffUtility.CalSkillNodeIndex(volume), ShowOffUtility.CalVoicePlaySpeed(volume)));

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_action_that_arrives_late_neither_ends_another_post_nor_begins_anew_after_the_end(bool isOver)
    {
        Play(Post(new ShowOffSkillData(Idle, IdleNode, SequenceSkillType.Resident)));
        PackageFaults.Add(AssetUtility.LoadAssetItemResourcePath("card_bow"), .3f, false);
        // Asks for an action whose file takes .3 seconds, so the post is replaced or ended before
        // it arrives.
        Player.ReplaceAndPlayPreceding("card_bow", "0", null);
        var next = Post(new ShowOffSkillData(Idle, IdleNode, SequenceSkillType.Resident));
        if (isOver)
            Player.Clear(true, true, false, false);
        else
            Play(next);
        steps.Clear();
        var since = System.Diagnostics.Stopwatch.StartNew();
        // Real time counts here, since the file's delay doesn't depend on the frames. After .8
        // seconds the action has arrived, and the frame limit is lifted so that it can't end the
        // wait early.
        Until(() => since.Elapsed.TotalSeconds > .8, int.MaxValue);
        Assert.Equal(isOver, Player.skillDataList == null);
        // The next post has no action of its own, so this step could only come from the late one.
        Assert.DoesNotContain("acts", steps);
    }

    [Fact]
    public void Of_two_posts_asked_for_one_after_the_other_the_second_is_seen()
    {
        var post = new ShowOffAnim();
        int ready = 0;
        PackageFaults.Add(AssetUtility.LoadAssetItemResourcePath("card_bow"), .3f, false);
        // The first post's action is held back by .3 seconds, so the second post is ready before
        // it.
        foreach (string action in new[] { "card_bow", Wave })
            post.PreLoadAndPlay(avatar, new() { resident_id = Idle, resident_node_id = IdleNode, preceding_id = action }, "", true, null, () => ready++, null);
        Until(() => ready == 1);
        // Copied at this moment, to compare with the list after the slow post has come in.
        int[] begun = [.. Player.skillDataList.Select(s => s.skinId)];
        Assert.Contains(Wave, Player.skillDataList.Select(s => s.assetId));
        Until(() => ready == 2);
        // The late post reports that it is ready but leaves the list of the one being played as it
        // was.
        Assert.Equal(begun, Player.skillDataList.Select(s => s.skinId));
    }

    [Fact]
    public void A_post_of_the_home_page_can_be_seen_again()
    {
        // Both messages belong to the unknown animation at the end of the test.
        Expect("the first node id is null ::GetFirstNode", "PlayShowOff ShowOffMsg assetIdunknown GetDefaultNodeId() == null");
        var post = new ShowOffAnim();
        int begun = 0;
        post.PreLoadAndPlay(avatar, new() { resident_id = Idle, resident_node_id = IdleNode, preceding_id = Wave }, "", true, null, () => begun++, null);
        // Without a voice there is nothing to wait for.
        Until(() => Skills.HasPlayingSkillTimeline(IdleNode), 20);
        Assert.Equal((1, false), (begun, post.CurrentIsVoiceSequence()));
        Assert.Matches(@"^Avatar#-?\d+: .*\d/\d.* on \d, .*Resident for \d+ s", AvatarReport.OfAll().Single());
        // Replaying through the post and through the player must both repeat the action within 20
        // frames, again without any speech.
        foreach (var again in new Action[] { () => post.Replay(true), () => Player.RePlay("") })
        {
            steps.Clear();
            again();
            Until(() => steps.Contains("acts"), 20);
            Assert.DoesNotContain("talks", steps);
        }
        post.PreLoadAndPlay(avatar, new(), "", true, new() { AssetId = "unknown" }, null, () => begun = -1);
        // The failure is reported before the call returns, so there is nothing to wait for.
        Assert.Equal(-1, begun);
    }
}
