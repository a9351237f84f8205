/*
 * Groups a person's posts by place, using Relation to decide whether the viewer may see them and
 * posts.List to fetch them; a closed page gives an empty list.
 */
using System;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

// Where a person has told something.
sealed partial class HomePageArea
{
    const int MostFootprints = 300;

    /// <summary>As the 3D part takes a place, the one with most first.</summary>
    JToken Footprints(ServerRequest request)
    {
        var user = request.Id("user_id");
        Relation(request.User, user, out var isOpen);
        if (!isOpen) return new JArray();
        // A longitude of 0 counts as no place. Rounding to four decimals joins near posts:
        // 12.34561 and 12.34564 both become 12.3456. Within a group the order of posts.List stays,
        // so the first post in it stands for the place.
        return new JArray(posts.List(request.User, user, new(MostFootprints)).Where(post => post.Get("lon", 0d) != 0)
            .GroupBy(post => (Math.Round(post.Get("lon", 0d), 4), Math.Round(post.Get("lat", 0d), 4))).OrderByDescending(place => place.Count())
            .Select(place =>
            {
                var last = place.First();
                var show = Json.Object(last["show_data"]);
                return new JObject
                {
                    ["name"] = PostArea.Named(show),
                    ["heat"] = place.Count(),
                    ["show_off_ids"] = new JArray(place.Select(post => post["show_off_id"])),
                    ["show_off"] = new JObject
                    {
                        ["userid"] = user, ["show_off_id"] = last["show_off_id"], ["show_data"] = Json.Text(show), ["action_data"] = Json.Text(last["action_data"]), ["dress_data"] = last["dress_data"], ["nick_name"] = last["nick_name"], ["create_time"] = last["create_time"], ["lon"] = last["lon"], ["lat"] = last["lat"],
                    },
                };
            }));
    }
}
