/*
 * Checks how a status post is built from state JSON, copied and compared. State writes the JSON,
 * SetPostModel or SetStateInfo puts a state into a PostModelProxy, and the assertions read
 * animations, ids and topic back. StatusInfo compares two users' statuses through the posts they
 * hold, so the last test builds whole statuses around a post.
 */
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests.Data;

public class PostTests : RunningTest
{
    /// <summary>
    /// Index is the position among the arguments, and only the first animation gets text content.
    /// </summary>
    static string State(params string[] animations) =>
        Json.Write(new { show_name_key = "k", anim_info = animations.Select((a, i) => new { AssetId = a, Index = i, inner_content = i == 0 ? new Dictionary<string, string> { ["type"] = "1", ["content"] = "hi", ["contentBgColor"] = "#fff" } : null }) });

    [Fact]
    public void A_post_plays_its_lowest_animation()
    {
        var post = new PostModelProxy();
        post.SetPostModel(new() { StateData = State("300", "100", "200"), ContentStateType = 1, ContentId = "c", UserId = "u", CreateTime = "soon" });
        // The group is ordered by asset id and not as written. "100" was written second, so the
        // default animation has Index 1, and the text stays with "300".
        Assert.Equal(["100", "200", "300"], post.AnimGroup.GetAllAnimInfos().Select(a => a.AssetId));
        Assert.Equal(1, post.AnimGroup.GetDefaultAnimInfo().Index);
        Assert.Equal("hi", ((TextContainerInfo)post.AnimGroup.GetAnimInfoByAssetId("300").Contents).Content);
        Assert.True(post.IsCustom && !post.IsUnknownStatus());
        // "soon" is no number, so CreateTime falls back to 0.
        Assert.Equal(("c", "u", "k", 0L), (post.GetContentId(), post.GetUserId(), post.KivInfo.ShowNameKey, post.CreateTime));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("{}")]
    [InlineData("null")]
    public void A_post_without_animations_has_no_own_status(string state)
    {
        var post = new PostModelProxy();
        // ContentStateType is 1 as in the custom post above, so it is the lack of animations alone
        // that makes the status unknown.
        post.SetPostModel(new() { StateData = state, ContentStateType = 1 });
        Assert.True(post.IsUnknownStatus() && !post.IsCustom);
        Assert.Null(post.GetContentId());
    }

    [Fact]
    public void A_state_has_a_topic_only_with_what_it_points_at()
    {
        var post = new PostModelProxy();
        var state = new state_info { BuzzTopicInfo = new() { TopicId = "t" }, ContentId = "c", UserId = "u" };
        post.SetStateInfo(state);
        Assert.Null(post.BuzzTopic);
        // The topic was there from the start but is ignored without this id. Once set, the id also
        // takes the place of "c" as the content id.
        state.kiv_index_id = "x";
        post.SetStateInfo(state);
        Assert.Equal(("t", "x"), (post.BuzzTopic.TopicId, post.GetContentId()));
    }

    [Fact]
    public void Copies_have_animations_of_their_own()
    {
        var post = new PostModelProxy { FromType = PostSourceFromType.ShareKiv };
        post.SetPostModel(new() { StateData = State("1", "2") });
        var copy = new PostModelProxy();
        copy.CopyFrom(post);
        Assert.Same(post.KivInfo, copy.KivInfo);
        Assert.True(copy.AnimGroup != post.AnimGroup && copy.AnimGroup.AllEquals(post.AnimGroup));
        // The animation list belongs to the copy alone, so the original still has two entries,
        // while KivInfo is shared by both.
        copy.AnimGroup.GetAllAnimInfos().RemoveAt(0);
        Assert.Equal(2, post.AnimGroup.GetAllAnimInfos().Count);
    }

    [Fact]
    public void A_user_with_an_unreadable_status_is_still_a_user()
    {
        // "{" is broken JSON. It costs one log entry and the status, but not the user.
        var record = new asset_user_info { user_info = new() { user_id = "u" }, state_info = new() { StateData = "{", UserId = "u" } };
        Assert.True(record.TryGetAvatarInfo(out var user));
        Assert.True(user.statusInfo.statusConf.post.IsUnknownStatus());
        Assert.Single(Errors);
    }

    [Fact]
    public void Statuses_are_compared_by_what_is_seen()
    {
        // Gives a status that differs from others only in its animation and its source.
        StatusInfo Of(string animation, PostSourceFromType from = PostSourceFromType.Default)
        {
            var status = new StatusInfo { statusConf = new() };
            status.statusConf.post.SetCustomAssetId(animation);
            status.statusConf.post.FromType = from;
            return status;
        }
        Assert.True(Of("a").IsEqualsToOther(Of("a"), false));
        Assert.False(Of("a").IsEqualsToOther(Of("b"), true));
        Assert.False(Of("a").IsEqualsToOther(Of("a", PostSourceFromType.ShareKiv), false));
        // Passing true leaves the source out of the comparison; a different animation still
        // counts, as "a" against "b" shows.
        Assert.True(Of("a").IsEqualsToOther(Of("a", PostSourceFromType.ShareKiv), true));
        var none = Of("a");
        none.statusConf.post.AnimGroup = null;
        // The comparison is not symmetric: a status without an animation group equals any group on
        // the other side here, but is not equal when it is the argument.
        Assert.True(none.IsEqualsToOther(Of("b"), false) && !Of("b").IsEqualsToOther(none, false));
        Assert.False(Of("a").IsEqualsToOther(null, true));
    }
}
