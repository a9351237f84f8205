using System.Collections.Generic;

// Which of the paths that older pages ask only read, so that they may be asked twice. Newer ones say it themselves: see Asking.
public static partial class HttpRequest
{
    static readonly HashSet<string>
        writtenByGet = ["api/proxy/userspace/like/publish", "api/proxy/userspace/updatespaceimage", "api/proxy/userspace/flower/init_gift"],
        readByPost =
        [
            "api/proxy/data/map_data_new",
            "api/proxy/moments-service/moments/showoff/batch_detail",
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
