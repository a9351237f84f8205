using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Posts that are acted out one after the other, with the likes and answers of the one that shows.</summary>
sealed class PostScenePage : ScenePage
{
    /// <summary>How high the 3D part has its own buttons, in parts of the window.</summary>
    const float Level = 0.223f;
    const float High = 44;

    readonly Tally heart = new("Like", "heart"), echoes = new("Echoes", "chat");
    readonly View bar = new Stack
    {
        Name = "PostBar", Sideways = true, Height = High, Corner = High / 2, Padding = 6, Fill = SKColors.White.WithAlpha(220), Shadow = Theme.Soft, Across = Align.Start, Down = Align.End,
        Enabled = false, Opacity = 0,
    };
    long post, likes;
    bool isLiked;

    public PostScenePage(JToken data) : base(Titles.Of("RecommendDetailScene"), "RecommendDetailScene", data)
    {
        heart.Tapped = Like;
        echoes.Tapped = () => Screen.Push(RouteTable.Around("EchoSquare", new JObject { ["show_off_id"] = post.ToString(), ["user_id"] = Json.Object(SceneData).Get("user_id", "") }));
    }

    protected override View Build()
    {
        Resized();
        return base.Build().Add(bar.Add(heart, echoes));
    }

    public override void Resized()
    {
        bar.Margin = (18, 0, 0, Screen.Display.Points.Height * Level - High / 2);
        bar.Relayout();
    }

    internal override bool Told(string action, JObject request)
    {
        if (action != "SetBar") return false;
        if (request.Get("is_show", false)) Count(request.Get("show_off_id", 0L));
        else Show(false);
        return true;
    }

    void Count(long id) => Screen.Ask("api/proxy/comments/query/comments_likes_num", new JObject { ["kiv_index_id"] = id }, answer =>
    {
        if (answer is not JObject counts) return;
        (post, likes, isLiked) = (id, counts.Get("likes_num", 0L), counts.Get("like_flag", false));
        echoes.Number = counts.Get("comments_num", 0L);
        ShowLikes();
        Show(true);
    });

    void Show(bool isShown)
    {
        bar.Enabled = isShown;
        Screen.Display.Motion.Ease(bar, "fade", bar.Opacity, o => bar.Opacity = o, isShown ? 1 : 0, 0.2f);
    }

    void ShowLikes()
    {
        (heart.Number, heart.IsFull) = (likes, isLiked);
        bar.Relayout();
    }

    void Like()
    {
        isLiked = !isLiked;
        likes += isLiked ? 1 : -1;
        ShowLikes();
        Screen.Ask("phone/post/like", new JObject { ["id"] = post, ["like"] = isLiked ? 1 : 0 }, answer =>
        {
            if (answer == null) Count(post);
        });
    }
}
