/*
 * Checks what comes with an animation: particles, sounds, eyelids and things in the hand. The
 * constructor dresses an avatar and starts the idle; Play then loads a group, waits for its entity
 * and starts node "0", and Run moves the loop on. The tests look for the extras below the joints
 * of the body or on the entity that Play returns. Stopping a timeline ends an effect, while
 * removing the group makes the next Play load it anew.
 */
using System;
using System.Linq;
using System.Numerics;
using Framework;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Skills;

/// <summary>What animations bring along: effects, sounds and things to hold.</summary>
public class ExtrasTests : AvatarTest
{
    const string Idle = "22092816275001010000012";

    readonly ET_Avatar avatar;
    readonly CM_AvatarSkillPlayController player;
    readonly Transform body;

    public ExtrasTests()
    {
        avatar = Dressed(Looks[1]);
        player = avatar.RequireCom<CM_AvatarSkillPlayController>();
        body = avatar.GetBodyObj().Transform;
        Play(Idle);
    }

    /// <summary>
    /// Blocks until the group's entity is there, so a caller can search it at once. The entity is
    /// the animation's own model, not the avatar's body.
    /// </summary>
    SkinEntity Play(string asset)
    {
        player.AddSkillGroup(asset);
        Until(() => player.data.skillAnimGroup.TryGetValue(asset, out var group) && group._entity != null);
        player.PlaySkillTimeline(asset, "0", false);
        return player.data.skillAnimGroup[asset]._entity;
    }

    /// <summary>
    /// The cast drops a started frame: .5 seconds make 15 frames, .51 also 15.
    /// </summary>
    static void Run(float seconds)
    {
        for (int i = (int)(seconds * 30); i > 0; i--)
            Loop.Frame(1 / 30.0);
    }

    T Below<T>(string joint) where T : Component => body.FindDeep(joint).GetInChildren<T>();

    [Fact]
    public void Tears_come_from_the_face_while_it_cries()
    {
        var model = Play("card_cry");
        Run(1);
        var tears = Below<ParticleSystem>("Head_M_point");
        Assert.True(tears.IsPlaying);
        Assert.True(Vector3.Distance(tears.Transform.Position, body.FindDeep("Head_M_point").Position) < .5f);
        player.StopSkillTimeline("card_cry_cry");
        Assert.False(tears.SceneObject.IsActive);
        // The last ones fade where they are, whatever the head does now.
        Assert.Null(Below<ParticleSystem>("Head_M_point"));
        // On stopping, the particles still in the air pass to a LastParticles object of their own,
        // which plays on after .3 seconds and is gone after .8.
        var last = Assert.Single(Scene.FindAll<LastParticles>());
        Run(.3f);
        Assert.True(last.GetInChildren<ParticleSystem>().IsPlaying);
        Run(.5f);
        // The variable still holds its reference, so the comparison is true through the type's own
        // == for destroyed objects. Assert.Null would look at the reference and fail.
        Assert.True(last == null);
        // The effect must be back in the animation's model, or a second crying would have no
        // tears.
        Assert.NotNull(model.SceneObject.GetInChildren<ParticleSystem>(true));
    }

    [Fact]
    public void Eyes_close_in_sleep_and_open_again()
    {
        var eyes = avatar.SceneObject.GetAllInChildren<SkinnedRenderer>(true).Find(r => r.Name == "eyes_LOD0");
        int blink = eyes.Mesh.ShapeIndex("QV_mod_BS.QV_expression_blink");
        Play("card_sleep");
        Run(1);
        // The weight runs up to 100 for closed lids. The next animation doesn't sleep, so nine
        // frames after its start the weight must have dropped to 10 or less.
        Assert.InRange(eyes.GetShapeWeight(blink), 90, 100);
        Play("card_balloon");
        Run(.3f);
        Assert.InRange(eyes.GetShapeWeight(blink), 0, 10);
    }

    [Fact]
    public void A_moment_has_always_the_same_particles()
    {
        Play("card_dance");
        byte[] At(float time)
        {
            // Stopping first makes each picture start from nothing, so particles of the moment
            // before can't get into it.
            player.StopSkillTimeline("card_dance_dance_disco");
            player.StepUpdateSkillTimeline("card_dance_dance_disco", time);
            Loop.Frame(1 / 30.0);
            return Picture(new(0, 1.9f, 0), 5, 0, 200, 200).EncodePng();
        }
        var notes = At(1.7f);
        Assert.True(Below<ParticleSystem>("Head_M_point").IsPaused);
        Assert.NotEqual(notes, At(1.2f));
        // Compares whole pictures byte by byte. The moment at 1.2 lies between the two at 1.7, so
        // going back in time is tested as well.
        Assert.Equal(notes, At(1.7f));
    }

    [Fact]
    public void A_laugh_is_heard_unless_it_is_muted()
    {
        var sound = Play("card_laugh").SceneObject.GetInChildren<SkillTrackAudio>(true);
        Run(1);
        var source = sound.Get<AudioSource>();
        Assert.EndsWith("laugh", source.Clip.Name.Replace(".wav", ""));
        Assert.True(source.IsPlaying && !source.Mute);
        // Set while the clip is already sounding: the source has to take up the change within the
        // next three frames, not just when it starts.
        SkillTrackAudio.GlobalMute = true;
        Run(.1f);
        Assert.True(source.Mute);
    }

    [Fact]
    public void Everybody_laughs_in_a_voice_of_their_own_and_claps_like_all()
    {
        float Pitch(string asset, string person)
        {
            // The person must be set before Play, and the group removed afterwards, so that the
            // next person gets a newly loaded sound instead of the one pitched for the last.
            avatar.Person = person;
            var sound = Play(asset).SceneObject.GetInChildren<SkillTrackAudio>(true);
            Run(1);
            float heard = sound.Get<AudioSource>().Pitch;
            player.RemoveSkillGraphGroup(asset);
            return heard;
        }
        string[] neighbours = ["20000001", "20000002", "20000003"];
        float[] voices = [.. neighbours.Select(p => Pitch("card_laugh", p))];
        Assert.All(voices, v => Assert.InRange(v, .8f, 1.2f));
        // Sorted, three voices give two pairs of neighbours, and a gap above .02 in both means
        // that no two of the three sound alike.
        Assert.All(voices.Order().Zip(voices.Order().Skip(1)), pair => Assert.True(pair.Second - pair.First > .02f, string.Join(' ', voices)));
        // The same person gets exactly the same pitch again, so it isn't drawn by chance at each
        // laugh.
        Assert.Equal(voices[0], Pitch("card_laugh", neighbours[0]));
        Assert.Equal([1, 1, 1], neighbours.Select(p => Pitch("card_clap", p)));
    }

    [Theory]
    [InlineData("card_drink")]
    [InlineData("card_ice_cream")]
    [InlineData("card_bouquet")]
    [InlineData("card_balloon")]
    [InlineData("card_selfie")]
    public void A_thing_lies_in_the_hand_until_the_end(string asset)
    {
        Play(asset);
        Run(1);
        var thing = Below<MeshRenderer>("Wrist_R_point");
        Assert.NotNull(thing);
        // Measured to the root of the middle finger, since hanging below the wrist point alone
        // wouldn't show that the thing lies in the palm.
        Assert.True(Vector3.Distance(thing.Transform.Position, body.FindDeep("MiddleFinger1_R").Position) < .12f);
        Run(12);
        Assert.Null(Below<MeshRenderer>("Wrist_R_point"));
        Assert.Empty(Errors);
    }

    /// <summary>With AVATAR_PICTURES set: six moments of each.</summary>
    [Fact]
    public void Animations_look_good_with_what_they_bring_along()
    {
        if (Environment.GetEnvironmentVariable("AVATAR_PICTURES") == null)
            return;
        string only = Environment.GetEnvironmentVariable("AVATAR_ONLY");
        foreach (string asset in only?.Split(',') ?? ["card_drink", "card_ice_cream", "card_bouquet", "card_balloon", "card_selfie", "card_cry", "card_kiss", "card_laugh", "card_angry", "card_heart", "card_dance", "card_jump", "card_sleep"])
        {
            // Goes back to the idle for 18 frames, so that each series starts from the same stance
            // and not from the end of the one before.
            Play(Idle);
            Run(.6f);
            Play(asset);
            for (int i = 0; i < 6; i++)
            {
                Run(.5f);
                // The sleeper lies down, so the view is aimed one unit lower.
                Save(() => Picture(new(0, asset.EndsWith("sleep") ? .5f : 1.5f, 0), 5.6f, 18, 300, 380), $"acting_{asset}_{i}");
            }
            player.RemoveSkillGraphGroup(asset);
        }
        Assert.Empty(Errors);
    }
}
