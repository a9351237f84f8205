/*
 * Asks the server who was matched with a post and keeps the running or finished Task under the
 * post's id. Both public methods go through Get, which returns the stored task or has
 * GetEchoStatus start a request and turn its completed callback into a Task. After Dispose has
 * emptied the cache, a post is asked about anew.
 */
using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using HotUpdate.FrameWork.Utility;

/// <summary>Who was found for a post. Each post is asked about once, in either way; later ones get the same answer.</summary>
public class EchoMatchingStatusManager : Singleton<EchoMatchingStatusManager>
{
    const string EchoMatchingUrl = "api/proxy/content-core-server/echo/matching";
    const string QuickShowoffEchoMatchingUrl = "api/proxy/content-core-server/echo/matching_v2";

    /// <summary>
    /// Holding tasks instead of results lets callers that come during the request wait for the same
    /// one.
    /// </summary>
    readonly Dictionary<string, Task<SquareModel.EchoMatchingModel>> _cache = [];

    public Task<SquareModel.EchoMatchingModel> GetEchoStatusAsync(SquareShowOffInfo showOffInfo) => Get(showOffInfo, EchoMatchingUrl);

    /// <summary>For a post that was made in one step.</summary>
    public Task<SquareModel.EchoMatchingModel> GetQuickShowoffEchoStatusAsync(SquareShowOffInfo showOffInfo) => Get(showOffInfo, QuickShowoffEchoMatchingUrl);

    Task<SquareModel.EchoMatchingModel> Get(SquareShowOffInfo post, string url)
    {
        // A dictionary key can't be null, so posts without an id share the key "" and its
        // cancelled task.
        string id = post.ShowOffId ?? "";
        return _cache.TryGetValue(id, out var asked) ? asked : _cache[id] = GetEchoStatus(post, url);
    }

    /// <summary>Cancelled for a post without an id.</summary>
    static Task<SquareModel.EchoMatchingModel> GetEchoStatus(SquareShowOffInfo post, string url)
    {
        if (string.IsNullOrEmpty(post.ShowOffId))
            return Task.FromCanceled<SquareModel.EchoMatchingModel>(new CancellationToken(true));
        var answer = new TaskCompletionSource<SquareModel.EchoMatchingModel>();
        var call = NetUtility.HttpPostRequest(new()
        {
            URL = url, NetName = "EchoStateNet", Obj = new Dictionary<string, object> { ["show_off_id"] = post.ShowOffId },
        });
        call.completed += () =>
        {
            // An invalid reply, unreadable JSON and a missing result all end in SetException;
            // without that, the callers would wait forever.
            try
            {
                if (!call.IsValid)
                    throw new InvalidOperationException($"{call.Error.code}\n{call.Error.msg}");
                var match = Json.Read<SquareModel.EchoMatchingModel>(call.Result ?? "") ?? throw new InvalidOperationException($"{url}: no result");
                match.ShowOffInfo = post;
                // SetResult may run waiting code at once, so ShowOffInfo has to be set before it.
                answer.SetResult(match);
            }
            catch (Exception e)
            {
                answer.SetException(e);
            }
        };
        return answer.Task;
    }

    public void Dispose() => _cache.Clear();
}
