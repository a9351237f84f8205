using System;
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

    /// <summary>In wider windows the stage's own buttons stay together in the middle.</summary>
    const float PhoneShape = 0.4615f;

    readonly Tally heart = new("Like", "heart"), echoes = new("Echoes", "chat");
    readonly View bar = new Stack
    {
        Name = "PostBar", Sideways = true, Height = High, Corner = High / 2, Padding = 6, Fill = SKColors.White.WithAlpha(220), Shadow = Theme.Soft, Across = Align.Start, Down = Align.End,
        Enabled = false, Opacity = 0,
    };

    /// <summary>0 while none shows.</summary>
    long post;
    long likes;
    bool isLiked;
    int question;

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
        var window = Screen.Display.Points;
        bar.Margin = (18 + Math.Max(0, (window.Width - window.Height * PhoneShape) / 2), 0, 0, window.Height * Level - High / 2);
        bar.Relayout();
    }

    /// <summary>The 3D part says anew which post it shows when the page comes back.</summary>
    public override void Hidden() => Turn(0);

    internal override bool Told(string action, JObject request)
    {
        if (action != "SetBar") return false;
        Turn(request.Get("is_show", false) ? request.Get("show_off_id", 0L) : 0);
        return true;
    }

    void Turn(long to)
    {
        if (to != post) Show(false);
        post = to;
        question++;
        if (post != 0) Count();
    }

    void Count() => Ask("api/proxy/comments/query/comments_likes_num", new JObject { ["kiv_index_id"] = post }, null);

    /// <summary>Only the last answer counts, and only for the post that shows.</summary>
    void Ask(string path, JObject request, Action failed)
    {
        var mine = ++question;
        Screen.Ask(path, request, answer =>
        {
            if (mine != question) return;
            if (answer is not JObject counts)
            {
                failed?.Invoke();
                return;
            }
            (likes, isLiked, echoes.Number) = (counts.Get("likes_num", 0L), counts.Get("like_flag", false), counts.Get("comments_num", 0L));
            ShowLikes();
            Show(true);
        });
    }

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
        Ask("phone/post/like", new JObject { ["id"] = post, ["like"] = isLiked ? 1 : 0 }, Count);
    }
}
