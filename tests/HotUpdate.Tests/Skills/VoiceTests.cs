/*
 * Checks how speech reaches an avatar's face and hands: mouth shapes from sound, loudness over
 * time, and talking gestures from recordings. The constructor dresses one avatar and keeps the
 * head meshes that have the "a" shape; Open and Mouth read the result from their weights. Changes
 * need time to blend in, so tests step frames with Run before they look. Gestures load
 * asynchronously and are awaited with Until.
 */
using System;
using System.Linq;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Skills;

public class VoiceTests : AvatarTest
{
    const string Talk = "240910024103101000001210";

    readonly ET_Avatar avatar;
    readonly SkinnedRenderer[] face;

    public VoiceTests()
    {
        avatar = Dressed(Looks[1]);
        // A mesh without the shape gives a negative index, which Open could not read a weight
        // from.
        face = [.. avatar.GetHeadObj().GetAllInChildren<SkinnedRenderer>(true).Where(r => r.Mesh.ShapeIndex("QV_mod_BS.QV_mod_a") >= 0)];
    }

    static void Run(float seconds)
    {
        for (int frames = (int)MathF.Round(seconds * 30); frames > 0; frames--)
            Loop.Frame(1 / 30f);
    }

    /// <summary>How far a mouth shape is open.</summary>
    float Open(string shape) => face.Max(r => r.GetShapeWeight(r.Mesh.ShapeIndex("QV_mod_BS.QV_mod_" + shape)));

    /// <summary>
    /// Names the shapes open beyond 25, in the order a, o, e, s; a closed mouth gives an empty
    /// string.
    /// </summary>
    string Mouth => string.Concat("aoes".Where(c => Open(c.ToString()) > 25));

    /// <summary>
    /// One second of sound, 16000 samples at 16000 Hz, with the sample's index passed to the wave.
    /// </summary>
    static AudioClip Sound(Func<int, double> wave) => new([.. Enumerable.Range(0, 16000).Select(i => (float)wave(i))], 1, 16000);

    [Fact]
    public void Each_sound_has_its_mouth_and_silence_closes_it()
    {
        var mouth = avatar.GetHeadObj().Add<TalkingMouth>();
        // A fixed seed makes the noise the same in each run.
        var random = new Random(1);
        string seen = "";
        foreach (var clip in new[]
        {
            Sound(i => .5 * Math.Sin(i * 2 * Math.PI * 180 / 16000)), Sound(i => .5 * Math.Sin(i * 2 * Math.PI * 520 / 16000)),
            Sound(i => .5 * Math.Sin(i * 2 * Math.PI * 950 / 16000)), Sound(_ => random.NextDouble() - .5), Sound(_ => 0),
        })
        {
            mouth.Play(clip, .5f);
            Run(.4f);
            seen += Mouth + ",";
        }
        // Tones of 180, 520 and 950 Hz give o, a and e, and noise gives s. Silence adds just its
        // comma, which also shows that the s before it has closed.
        Assert.Equal("o,a,e,s,,", seen);
    }

    [Fact]
    public void Each_voice_has_its_own_loudness()
    {
        var voice = avatar.RequireCom<CM_MouthVoice>();
        DataManager.SetMe("mia");
        foreach (var (seconds, level) in new[] { (1, .5f), (3, .2f), (2, .4f) })
        {
            // The first half is half as loud as the second. For three seconds at .2 that means .1
            // at 1.2 seconds and .2 at 2.7.
            var clip = new AudioClip([.. Enumerable.Range(0, 8000 * seconds).Select(i => i < 4000 * seconds ? level / 2 : level)], 1, 8000);
            // All three clips come under the same address, so loudness kept from an earlier clip
            // would fail the next check.
            voice.PlayVoice((clip, seconds), "http://x/a.mp3?1", true);
            Assert.Equal((level / 2, level), (voice.CalAmplitude(seconds * .4f), voice.CalAmplitude(seconds * .9f)));
        }
        voice.StopMouthAndVoice();
        Assert.Equal(0, voice.CalAmplitude(.5f));
    }

    [Fact]
    public void A_face_that_comes_while_it_talks_talks_along()
    {
        avatar.RequireCom<CM_MouthVoice>();
        var head = avatar.GetHeadObj();
        head.GetOrAdd<TalkingMouth>().Speak(1);
        Run(.4f);
        var late = EngineObject.Instantiate(face[0].SceneObject, head.Transform).Get<SkinnedRenderer>();
        int a = late.Mesh.ShapeIndex("QV_mod_BS.QV_mod_a");
        // Starts the copied face closed, so an open mouth below must come from the running speech
        // and not from the copy.
        late.SetShapeWeight(a, 0);
        avatar.ForceLodLevel(1);
        Run(.1f);
        Assert.InRange(late.GetShapeWeight(a), 60, 100);
    }

    [Fact]
    public void A_gesture_that_arrives_late_does_not_end_what_came_after_it()
    {
        var voice = avatar.RequireCom<CM_VoiceRecordPlayController>();
        var player = avatar.RequireCom<CM_AvatarSkillPlayController>();
        PackageFaults.Add(AssetUtility.LoadAssetItemResourcePath(Talk), .3f, false);
        voice.PlayVoiceRecord(Talk, .8f, false, true);
        voice.PlaySkillTimeline("card_bow", "0");
        // Waits for Talk's graph and then a little longer, so a gesture that it wrongly started
        // would have time to show.
        Until(() => player.GetSkillGraphGroup(Talk) != null);
        Run(.3f);
        PackageFaults.Clear();
        Assert.False(player.HasPlayingSkillTimeline(Talk + "_talk_lively"));
        // The bow was asked for after the recording and has to survive the late arrival.
        Assert.True(player.HasPlayingSkillTimeline(player.GetFirstNodeId("card_bow")));
    }

    [Fact]
    public void Recording_moves_mouth_and_hands_by_loudness()
    {
        var voice = avatar.RequireCom<CM_VoiceRecordPlayController>();
        var player = avatar.RequireCom<CM_AvatarSkillPlayController>();
        voice.PlayVoiceRecord(Talk, .1f, true, true);
        Until(() => player.HasPlayingSkillTimeline(Talk + "_talk_calm"));
        Run(.5f);
        // A loudness of .1 barely moves the mouth: the values stay far below the 25 that Mouth
        // counts as open.
        Assert.Equal((0, 2.2, 8.2), (Open("a"), Math.Round(Open("e"), 1), Math.Round(Open("s"), 1)));
        voice.PlayVoiceRecord(Talk, .8f, true, false);
        Run(.5f);
        // Loudness picks the gesture: .1 gave the calm one, .8 gives the lively one.
        Assert.True(player.HasPlayingSkillTimeline(Talk + "_talk_lively"));
        Assert.InRange(Open("a"), 60, 80);
        voice.ClearMouthAndToothBlend();
        player.StopAllSkillTimeline(false);
        // The shapes need time to close after clearing, so the mouth is read a second later.
        Run(1);
        Assert.Equal("", Mouth);
    }
}
