/*
 * Creates skin effects from their prefabs, sets them to chosen moments and judges them by pictures
 * and by their state. Effect turns the manager's callback into a plain return value by running
 * frames until it has answered. Look takes a small picture from a fixed view as PNG bytes, so that
 * equal bytes mean an equal sight.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests.Avatar;

public class EffectTests : AvatarTest
{
    static readonly Vector3 head = new(0, 1.9f, 0);

    SkinEffect Effect(string name, Vector3 place = default)
    {
        SkinEffect made = null;
        // Kept apart from made, because a missing prefab answers with null; waiting for made
        // itself would then not end.
        bool told = false;
        SkinEffectMgr.Instance.Create(0, (name.StartsWith("Assets/") ? name : "Assets/GameRes/Effect/" + name) + ".prefab", place, e => (made, told) = (e, true));
        Until(() => told);
        return made;
    }

    byte[] Look() => Picture(new(0, 1.4f, 0), 7, 0, 240, 400).EncodePng();

    [Fact]
    public void A_moment_of_an_effect_always_looks_the_same()
    {
        Expect("missing.prefab");
        var hearts = Effect("hearts", head);
        Assert.True(hearts.isLoop);
        hearts.Play(.7f);
        var before = Look();
        // Frames passing must not move the looping effect on from the moment it was set to.
        Frame(5);
        Assert.Equal(before, Look());
        hearts.Play(1.3f);
        Assert.NotEqual(before, Look());
        hearts.SetVisible(false);
        // Set back to .7 while hidden: the picture still differs from the first, and showing it
        // again must give exactly that one.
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
        // Starts one second before the end, so the effect has to outlast 20 frames and be over
        // after 35.
        confetti.Play(confetti.LifeTime - 1);
        Frame(20);
        Assert.Equal(E_EntityState.Alive, confetti.State);
        Frame(15);
        Assert.True(confetti == null || confetti.IsDead());
    }

    [Fact]
    public void Every_effect_shows_something_around_an_avatar()
    {
        Dressed(Looks[1]);
        var without = Look();
        var empty = new List<string>();
        string folder = Path.Combine(TestPackage.Repository(), "content", "effects");
        // Those of rooms, gardens and echoes are as large as these, or want a picture first.
        foreach (string file in new[] { "feelings", "figures", "nudges", "party" })
            foreach (string line in File.ReadLines(Path.Combine(folder, file + ".txt")).Where(l => l.StartsWith("effect ")))
            {
                // The second word of a line such as "effect hearts head" is the name; a line
                // ending in " head" puts the effect 1.9 up, others at the origin.
                string name = line.Split(' ')[1];
                var effect = Effect(name, line.EndsWith(" head") ? head : default);
                // An effect without a lifetime is treated as 3 seconds long, so its moments are
                // .3, .9 and 1.8.
                float life = effect.LifeTime == 0 ? 3 : effect.LifeTime;
                foreach (var (part, moment) in new[] { (.1f, 1), (.3f, 2), (.6f, 3) })
                {
                    effect.Play(life * part);
                    Save(() => Picture(new(0, 1.4f, 0), 8, 10, 400, 640), $"effect_{Path.GetFileName(name)}_{moment}");
                }
                // Judged at the last moment set, 60% of its life, against the avatar alone. Names
                // are gathered so that one run lists all blank effects.
                if (Look().SequenceEqual(without))
                    empty.Add(name);
                // Ended before the next one is made, or it would show in that one's pictures.
                effect.SetDead();
                Frame();
            }
        Assert.Empty(empty);
        Assert.Empty(Errors);
    }
}
