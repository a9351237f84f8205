/*
 * Seats two dressed avatars on a movement for two and measures how their bodies meet. Begin has to
 * run first: it fills left and right, waits for the furniture and starts the animation of each
 * seat. After that the tests advance the loop by thirtieths of a second and compare joint
 * positions of both avatars. Time counts from the end of Begin, so the limits in the test data
 * belong to that moment.
 */
using System;
using System.Linq;
using System.Numerics;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests.Skills;

/// <summary>Two avatars on the seats of a movement for two, as a chat puts them there.</summary>
public class PairTests : AvatarTest
{
    ET_Avatar left, right;

    void Begin(string asset)
    {
        (left, right) = (Dressed(Looks[1]), Dressed(Looks[2]));
        var both = World.CreateFurniture(asset, default);
        Until(both.IsSkinComplete);
        var seats = AssetCfg.AssetConfig<AssetCfg.AssetConfArtItem>.Get(asset).Seats;
        // The first seat goes to the left avatar and the second to the right one. Test data that
        // names a joint of the left avatar relies on this order.
        foreach (var (avatar, seat) in new[] { (left, seats[0]), (right, seats[1]) })
        {
            var player = avatar.RequireCom<CM_AvatarSkillPlayController>();
            string node = seat.AvatarAnim.DefaultNodeId;
            // The animation starts in the callback of the binding, not before, so that the avatar
            // acts from its seat. Player and node are new variables for each pass, so each
            // callback starts its own avatar.
            both.BindAvatarToSeat(avatar, seat.SeatName, node, (_, _) => player.PlaySkillTimeline(node, false, -1, 0, -1, true, 1, false, false));
        }
    }

    static Vector3 Joint(ET_Avatar avatar, string name) => avatar.GetBodyObj().Transform.FindDeep(name).Position;

    /// <summary>How near two joints come in a stretch of time, and how far they are from each other at most.</summary>
    (float Nearest, float Furthest) Apart(string ofLeft, string ofRight, float from, float to)
    {
        float nearest = float.MaxValue, furthest = 0;
        // Frames run from 0 although measuring starts at from: the animation has to be played up
        // to that point. A stretch without a frame would return float.MaxValue and 0.
        for (float time = 0; time < to; time += 1 / 30f)
        {
            Loop.Frame(1 / 30.0);
            float apart = Vector3.Distance(Joint(left, ofLeft), Joint(right, ofRight));
            if (time >= from)
                (nearest, furthest) = (MathF.Min(nearest, apart), MathF.Max(furthest, apart));
        }
        return (nearest, furthest);
    }

    [Theory]
    [InlineData("together_highfive", "Wrist_L", "Wrist_R", .3f, .9f, .12f, 2)]
    [InlineData("together_dance", "Wrist_R", "Wrist_L", 1, 5, .12f, .16f)]
    [InlineData("together_dance", "Wrist_L", "Wrist_R", 1, 5, .12f, .16f)]
    [InlineData("together_hug", "Wrist_L", "Chest_M", 1.4f, 2.8f, .32f, .36f)]
    [InlineData("together_hug", "Chest_M", "Wrist_R", 1.4f, 2.8f, .39f, .41f)]
    public void Hands_meet_where_they_should(string asset, string ofLeft, string ofRight, float from, float to, float nearest, float furthest)
    {
        Begin(asset);
        var apart = Apart(ofLeft, ofRight, from, to);
        // Both limits are upper ones. A high five must come below .12 at some moment but may part
        // up to 2, while dancing hands have to stay below .16 the whole time from 1 to 5 seconds.
        Assert.True(apart.Nearest < nearest && apart.Furthest < furthest, $"{ofLeft} and {ofRight}: {apart.Nearest:0.00} to {apart.Furthest:0.00}");
    }

    [Theory]
    [InlineData("together_hug")]
    [InlineData("together_whisper")]
    [InlineData("together_pat")]
    public void Heads_keep_apart(string asset)
    {
        Begin(asset);
        float nearest = float.MaxValue;
        for (float time = 0; time < 4; time += 1 / 30f)
        {
            Loop.Frame(1 / 30.0);
            nearest = MathF.Min(nearest, Vector3.Distance(Head(left), Head(right)));
        }
        // The upper limit matters too: heads that keep apart because the avatars stand far from
        // each other would pass without it.
        Assert.InRange(nearest, .45f, 1.2f);

        static Vector3 Head(ET_Avatar avatar)
        {
            var (neck, chest) = (Joint(avatar, "Head_M"), Joint(avatar, "Chest_M"));
            // The joint sits at the lower end of the head. Going .36 further along the line from
            // chest to joint gives a point inside the head that follows when the body leans.
            return neck + Vector3.Normalize(neck - chest) * .36f;
        }
    }

    /// <summary>With AVATAR_PICTURES set: eight moments of each.</summary>
    [Theory]
    [InlineData("together_hug")]
    [InlineData("together_highfive")]
    [InlineData("together_dance")]
    [InlineData("together_whisper")]
    [InlineData("together_pat")]
    public void Two_look_good_together(string asset)
    {
        Begin(asset);
        for (int i = 0; i < 8; i++)
        {
            // Fifteen frames are half a second, so the eight pictures cover four seconds. The
            // frames run and errors are checked whether or not pictures are wanted.
            for (int frame = 0; frame < 15; frame++)
                Loop.Frame(1 / 30.0);
            Save(() => Picture(new(0, 1.2f, 0), 8, 180, 300, 360), $"pair_{asset}_{i}");
        }
        Assert.Empty(Errors);
    }
}
