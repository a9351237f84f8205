using System;
using System.Linq;

namespace HotUpdate.Tests.Avatar;

public class EffectTests : AvatarTest
{
    SkinEffect Effect(string name)
    {
        SkinEffect made = null;
        bool told = false;
        SkinEffectMgr.Instance.Create(0, $"Assets/GameRes/Effect/{name}.prefab", default, e => (made, told) = (e, true));
        Until(() => told);
        return made;
    }

    byte[] Look() => Picture(new(0, 1.4f, 0), 7, 0, 240, 400).EncodePng();

    [Fact]
    public void A_moment_of_an_effect_always_looks_the_same()
    {
        var hearts = Effect("hearts");
        Assert.True(hearts.isLoop);
        hearts.Play(.7f);
        var before = Look();
        Frame(5);
        Assert.Equal(before, Look());
        hearts.Play(1.3f);
        Assert.NotEqual(before, Look());
        hearts.SetVisible(false);
        hearts.Play(.7f);
        Assert.NotEqual(before, Look());
        hearts.SetVisible(true);
        Assert.Equal(before, Look());
        Assert.Null(Effect("missing"));
    }

    [Fact]
    public void An_effect_ends_with_its_life()
    {
        var confetti = Effect("confetti");
        confetti.Play(2);
        Frame(20);
        Assert.Equal(E_EntityState.Alive, confetti.State);
        Frame(15);
        Assert.True(confetti == null || confetti.IsDead());
    }

    [Fact]
    public void Effects_look_good_around_an_avatar()
    {
        Dressed(Looks[1]);
        foreach (string name in new[] { "hearts", "sparkles", "confetti", "petals", "notes" })
        {
            var effect = Effect(name);
            effect.Play(1.4f);
            Save(Picture(new(0, 1.4f, 0), 8, 10, 400, 640), "effect_" + name);
            effect.SetDead();
        }
        Assert.Empty(Errors);
    }
}
