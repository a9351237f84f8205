/*
 * Checks the bubbles and name plates around an avatar: which kind a post gets, how a folded text
 * opens, how names are cut and where a bubble stands. The tests build their views on the canvas
 * that the constructor begins, or call the static helpers directly. Post makes the small post
 * models that the factory and PlayerBubble are fed with.
 */
using System.Linq;
using App.Common.Avatar.Bubble;
using App.Common.Avatar.Controller;
using App.Modules.Common.Player;
using App.Modules.Common.Player.Bubble;

namespace HotUpdate.Tests.Avatar;

public class BubbleTests : WidgetTest
{
    public BubbleTests() => BeginCanvas();

    /// <summary>
    /// Without a text ContentData stays null, which differs from a post whose text is empty.
    /// </summary>
    static PostModel Post(PostDataType type, int showType = 0, string text = null) => new()
    {
        ContentType = type, ShowType = showType, UserId = "you", ContentId = "c", ContentData = text == null ? null : Json.Write(new { content_text = text }),
    };

    /// <summary>
    /// A sensitive post gets a cover, a text in this module gets the prompt for unsupported
    /// content, and a post with neither gets no bubble at all, hence the null checks below.
    /// </summary>
    [Theory]
    [InlineData(PostDataType.NoText, true, BubbleType.ContentSensitive)]
    [InlineData(PostDataType.Text, false, BubbleType.Unsupported)]
    [InlineData(PostDataType.NoText, false, null)]
    public void Panels_get_a_cover_or_a_prompt(PostDataType type, bool isSensitive, BubbleType? expected)
    {
        var bubble = BubbleFactory.CreateNearBubble(Post(type), Panels.CommonLayer, new(BubbleModuleEnum.BuzzSituation) { isContentSensitive = isSensitive });
        Assert.Equal(expected, bubble?.BubbleType);
        bubble?.Dispose();
    }

    [Fact]
    public void The_prompt_opens_the_market()
    {
        BubbleFactory.CreateNearBubble(Post(PostDataType.Vote), Panels.CommonLayer, new(BubbleModuleEnum.Square));
        Panels.CommonLayer.FindDeep("ActionButton").SceneObject.Get<Button>().OnClick.Invoke();
        // The request reaches the host some time after the click, so the test waits for it.
        Until(() => Host.Told.Any(t => t.Contains("openMarket")));
    }

    [Fact]
    public void A_folded_post_opens_for_good()
    {
        using var holder = new PlayerBubble(new("avatar"));
        var post = Post(PostDataType.Text, showType: 1, text: "<b>Hi</b>");
        var info = new BubbleInfo { BubbleType = BubbleType.Text, contentProvider = post };
        holder.UpdateContent([info]);
        var view = holder.GetBubbleCanvas().GetInChildren<BubbleTextMono>(true);
        Assert.True(view.theFoldGo.ActiveSelf && !view.theNormalGo.ActiveSelf);

        view.theShowBtn.OnClick.Invoke();
        // The same info is given again, as a refresh would do; the opened state has to survive
        // that.
        holder.UpdateContent([info]);
        Assert.True(view.theNormalGo.ActiveSelf && !view.theFoldGo.ActiveSelf);
        // The laid out characters are compared, not the text property: the tags of a post must
        // appear as written and not turn the words bold.
        Assert.Equal("<b>Hi</b>", string.Concat(view.textView.Layout.Characters.ToArray().Select(c => (char)c.Code)));

        // An empty list hides the view without destroying it, and the next update shows that same
        // view again.
        holder.UpdateContent([]);
        Assert.False(view.SceneObject.ActiveSelf);
        holder.UpdateContent([info]);
        Assert.Same(view, holder.GetBubbleCanvas().GetInChildren<BubbleTextMono>());
    }

    [Fact]
    public void Bubbles_go_with_their_avatar()
    {
        var avatar = new SceneObject("avatar");
        var holder = new PlayerBubble(avatar);
        Frame();
        // Nobody disposes the holder here. Destroying the avatar alone must be enough for the root
        // to go, once a frame and the application's update have run.
        EngineObject.Destroy(avatar);
        Frame();
        AppEntry.Update(Time.Delta);
        Assert.Null(holder.GetBubbleRoot());
    }

    /// <summary>
    /// Twelve UTF-16 units are the limit. "thirteen char" has 13 and keeps 12 before the ellipsis.
    /// "eleven char😀" also has 13, as the emoji takes two; a cut after 12 would split it, so it is
    /// dropped whole and 11 remain.
    /// </summary>
    [Theory]
    [InlineData("twelve chars", "twelve chars")]
    [InlineData("thirteen char", "thirteen cha…")]
    [InlineData("eleven char😀", "eleven char…")]
    public void Plates_shorten_names(string name, string shown)
    {
        var plate = Show("""
            {"name": "plate", "rect": {}, "components": [{"type": "PlayerName", "txtName": "#name", "bgImage": "#back", "_bestFriendEffect": "#best", "_twoWayCollectionMark": "#friend"}],
             "children": [{"name": "back", "id": "back", "rect": {}, "components": ["Image", "Button"]}, {"name": "name", "id": "name", "rect": {}, "components": ["EmojiLabel"]},
              {"name": "best", "id": "best"}, {"name": "friend", "id": "friend", "children": [{"name": "day"}]}]}
            """).Get<PlayerName>();
        plate.Init(null, "u", true);
        plate.SetName(name);
        Assert.Equal(shown, plate.txtName.Text);

        plate.SetBffState(true);
        plate.SetRelationship(UserRelationship.Friend);
        // The best friend mark wins over the friend mark, which comes back once the former is
        // switched off.
        Assert.True(plate._bestFriendEffect.ActiveSelf && !plate._twoWayCollectionMark.ActiveSelf);
        plate.SetBffState(false);
        Assert.True(!plate._bestFriendEffect.ActiveSelf && plate._twoWayCollectionMark.ActiveSelf);
    }

    [Theory]
    [InlineData("/etc/hostname", false)]
    [InlineData("//server/share/a.png", false)]
    [InlineData("../../../../etc/hostname", false)]
    [InlineData("{own}/picture.png", true)]
    [InlineData("file://{own}/picture.png", true)]
    [InlineData("{own}/../../../etc/hostname", false)]
    public void Only_files_of_the_app_are_opened(string path, bool isOwn) =>
        Assert.Equal(isOwn, LocalPictures.Own(path.Replace("{own}", Runtime.PersistentFolder)) != null);

    /// <summary>
    /// The sides are tried as right, left, above, below on a canvas of 750 by 1624. With head 375
    /// and radius 40, 335 remain on either side: enough for a width of 100 but not 400, so the wide
    /// bubble goes above. With radius 300 just 1624 - 1500 = 124 remain above, too little for the
    /// height of 150, so it goes below.
    /// </summary>
    [Theory]
    [InlineData(375, 40, 100, BubbleStand.Side.Right)]
    [InlineData(600, 40, 400, BubbleStand.Side.Left)]
    [InlineData(375, 40, 400, BubbleStand.Side.Above)]
    [InlineData(375, 300, 400, BubbleStand.Side.Below)]
    public void Bubbles_stand_where_there_is_room(float head, float radius, float width, BubbleStand.Side expected)
    {
        var size = new System.Numerics.Vector2(width, 150);
        var corner = BubbleStand.Place(new(head, 1200), radius, size, new(750, 1624), default, out var side);
        Assert.Equal(expected, side);
        // Y grows upwards and the corner is the lower left one. The bubble clears the head if it
        // lies wholly beyond it in at least one direction.
        Assert.True(corner.X >= head + radius || corner.X + size.X <= head - radius || corner.Y >= 1200 + radius || corner.Y + size.Y <= 1200 - radius);
    }
}
