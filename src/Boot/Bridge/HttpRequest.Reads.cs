using System.Collections.Generic;

// Which of the paths that older pages ask only read, so that they may be asked twice. Newer ones say it themselves: see Asking.
public static partial class HttpRequest
{
    static readonly HashSet<string>
        writtenByGet = ["api/proxy/userspace/like/publish", "api/proxy/userspace/updatespaceimage", "api/proxy/userspace/flower/init_gift"],
        readByPost =
        [
            "api/proxy/assets/plimmo/own_list",
            "api/proxy/comments/query/comments_likes_num",
            "api/proxy/content-core-server/echo/get_num",
            "api/proxy/content-core-server/echo/list",
            "api/proxy/content-core-server/echo/square",
            "api/proxy/data/get_weather",
            "api/proxy/data/map_data_new",
            "api/proxy/economy-go/asset/getskudetail",
            "api/proxy/moments-service/moments/showoff/batch_detail",
            "api/proxy/moments/showoff/recent",
            "api/proxy/moments/voice/timbre/list",
            "api/proxy/order-api/orvane/merrow/assets/props_content_list",
            "api/proxy/user/info/getloginuserdress",
            "api/proxy/user/info/getusersdress",
            "api/proxy/userspace/mile/get_extra_get",
            "matching/api/v1/floating/entry/display/info",
            "matching/api/v1/floating/status",
            "matching/api/v1/floating/user/info",
        ];

    static bool OnlyReads(string method, string path)
    {
        string name = path?.Trim('/') ?? "";
        return method == "GET" ? !writtenByGet.Contains(name) : readByPost.Contains(name);
    }
}
