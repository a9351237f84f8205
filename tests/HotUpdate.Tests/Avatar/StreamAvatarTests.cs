/*
 * Queues avatars in a StreamAvatarFactory and drives it by calling DoUpdate. Nothing is made
 * before Start, so callbacks can be attached to the returned requests until then. Creation and
 * dressing are separate: the entity appears in the world's snapshot first, and createCallback
 * reports it later.
 */
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests.Avatar;

public class StreamAvatarTests : AvatarTest
{
    [Fact]
    public void Avatars_come_every_other_frame_and_can_be_sent_away()
    {
        var factory = new StreamAvatarFactory(World);
        var dressed = new List<int>();
        for (int i = 0; i < 3; i++)
        {
            var request = factory.AddSteamAvatarData(GameUtility.CreateDressUp(GameUtility.Normal, Looks[i], false), null, "", default, new(i, 0, 0));
            request.createCallback = _ => dressed.Add(request.tokenId);
        }
        // An update before Start must create nothing.
        factory.DoUpdate(0);
        Assert.Empty(World.snapshot.GetAllEntities());
        factory.Start();
        // One avatar comes with every second update, hence 0, 1, 1, 2, 2, 3, 3. ToArray runs the
        // seven updates here and now.
        var counts = Enumerable.Range(0, 7).Select(_ =>
        {
            factory.DoUpdate(0);
            return World.snapshot.GetAllEntities().Count;
        }).ToArray();
        Assert.Equal([0, 1, 1, 2, 2, 3, 3], counts);
        // Tokens count from 1, so this is the middle avatar. It is sent away before it is dressed,
        // and its callback must not come.
        factory.RemoveAvatar(2);
        Until(() => dressed.Count == 2 && World.snapshot.GetAllEntities().Count == 2);
        Assert.Equal([1, 3], dressed.Order());
        factory.Release();
        Until(() => World.snapshot.GetAllEntities().Count == 0);
    }

    [Fact]
    public void An_avatar_acts_its_post_at_once_and_on_layers_of_their_own()
    {
        var post = new ShowOffSequence();
        post.AddSkillData(new("card_wave", "0", SequenceSkillType.Preceding));
        post.AddSkillData(new("22092821120901010000015", "6060300210", SequenceSkillType.Resident));
        var factory = new StreamAvatarFactory(World);
        ET_Avatar avatar = null;
        factory.AddSteamAvatarData(GameUtility.CreateDressUp(GameUtility.Normal, Looks[1], false), post, "", default, default).createCallback = a => avatar = a;
        factory.Start();
        // The condition itself drives the factory, which nothing else updates while Until waits.
        Until(() =>
        {
            factory.DoUpdate(0);
            return avatar != null;
        });
        var skills = avatar.RequireCom<CM_AvatarSkillPlayController>();
        Until(() => skills.skillGraphs.Count == 2, 20);
        // The preceding and the resident skill run side by side, so each needs its own layer.
        Assert.Equal([0, 1], skills.skillGraphs.Select(g => g.Layer).Order());
    }
}
