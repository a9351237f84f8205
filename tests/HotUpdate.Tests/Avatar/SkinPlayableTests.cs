/*
 * Drives a SkinPlayable by hand with three clips and checks the weights in its mixer and the
 * current animation. The constructor fills in the clips while the object is inactive, so that the
 * component starts with them in place.
 */
namespace HotUpdate.Tests.Avatar;

public class SkinPlayableTests : FeatureTest
{
    readonly SkinPlayable player;

    public SkinPlayableTests()
    {
        var o = new SceneObject("model");
        o.SetActive(false);
        player = o.Add<SkinPlayable>();
        player.clipNames = [ANIMATION_TYPE.idle, ANIMATION_TYPE.walk, ANIMATION_TYPE.attack];
        player.clips = [new(1, true), new(1, true), new(1.2f, false)];
        player.isPlaying = false;
        o.SetActive(true);
    }

    /// <summary>
    /// The animation map turns a type into its slot in the mixer, where the weight is kept.
    /// </summary>
    float Weight(ANIMATION_TYPE type) => player.mixerPlayable.GetWeight(player.animationMap[(int)type].slot);

    [Fact]
    public void One_clip_fades_into_the_next()
    {
        player.Reset();
        player.DoUpdate(.1f);
        player.PlayWalk();
        player.DoUpdate(.05f);
        // The fade takes 0.1 seconds: half way at 0.05, complete at 0.1. One more step frees the
        // input of the faded clip.
        Assert.Equal((.5f, .5f), (Weight(ANIMATION_TYPE.idle), Weight(ANIMATION_TYPE.walk)));
        player.DoUpdate(.05f);
        Assert.Equal((0, 1), (Weight(ANIMATION_TYPE.idle), Weight(ANIMATION_TYPE.walk)));
        player.DoUpdate(.05f);
        Assert.Null(player.mixerPlayable.GetInput(0));
    }

    [Fact]
    public void After_an_attack_it_stands_again()
    {
        player.PlayAttack01();
        // The attack does not loop and lasts 1.2; after 11 steps it still runs, after 13 idle has
        // taken over.
        for (int i = 0; i < 11; i++)
            player.DoUpdate();
        Assert.Equal((int)ANIMATION_TYPE.attack, player.curAnim);
        player.DoUpdate();
        player.DoUpdate();
        Assert.Equal((int)ANIMATION_TYPE.idle, player.curAnim);
    }
}
