using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// What the user has just said stands on the streets, too, right where they are.
sealed partial class MapPage
{
    /// <summary>A bit below the middle whoever speaks is heard.</summary>
    const float AboveMiddle = 40, OwnSeconds = 0.8f;

    /// <param name="IsNew">Nobody has seen it there yet.</param>
    sealed record OwnPost(JObject Post, string Quarter, bool IsNew)
    {
        public string Id => Post.Get("show_off_id", "");
    }

    OwnPost own;

    /// <summary>The 3D part has it already, and waits to hear where it stands.</summary>
    internal void Said(JObject request)
    {
        if (request.Get("type", 0) != OfPost || request["data"] is not JObject post || town.Count == 0) return;
        var quarter = post.Get("lon", 0d) != 0 ? town.MinBy(one => SKPoint.DistanceSquared(At(one), At(post))) : Here();
        if (post.Get("lon", 0d) == 0) (post["lon"], post["lat"]) = (quarter["lon"], quarter["lat"]);
        own = new(post, quarter.Get("id", ""), true);
        Renew(own.Quarter);
    }

    /// <summary>It was deleted.</summary>
    internal void Gone(JObject request)
    {
        var key = request.Get("uniquely_id", "");
        if (own?.Post.Get("uniquely_id", "") == key) own = null;
        foreach (var (people, _) in quarters.Values) people.RemoveAll(one => one.Key == key);
        Unfocus();
    }

    /// <summary>Whom one looks at has gone somewhere else.</summary>
    internal void GoAfter(JObject request)
    {
        if (request["map_focus_camrea"] is JObject point && seen != null) gaze.Fly(At(point), gaze.Zoom, FocusSeconds);
    }
}
