/*
 * Fetches one voice, from its kept file if there is one and otherwise from its address, and puts
 * it where GetAudioClip looks. DownLoadCoroutine tries in a loop: a damaged file is deleted and
 * fetched anew, and an address the server refuses is exchanged through ChangeNewUrl. Success and
 * final failure both take the address out of the running downloads, and failure also puts it on
 * the failed list. AskLength and ChangeNewUrl are coroutines, so they hand back their results
 * through a callback and a ChangeUrlResult.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

public partial class ShowOffAudioManager
{
    const int MostRenewals = 2, Forbidden = 403;
    const double DurationSeconds = 0.5, RenewalSeconds = 10;

    /// <summary>Fetches one voice. An address that has run out is renewed by the server.</summary>
    public IEnumerator DownLoadCoroutine(string url)
    {
        // Its record is made when this has begun.
        yield return null;
        string address = CheckNativeHasClip(url, out string kept) ? kept : url, error;
        // Each further try uses up one renewal, also the one after a damaged file. With two to
        // begin with, at most three requests are sent.
        for (int renewals = MostRenewals; ; renewals--)
        {
            bool isRemote = address.StartsWith("http://") || address.StartsWith("https://");
            using var request = new WebRequest(isRemote || address.StartsWith(FileTag) ? address : FileTag + address);
            yield return request.Send();
            if (request.Result == WebResult.Success && request.Bytes.Length > 0)
            {
                string name = address.Split('?')[0].Split('/').LastOrDefault(part => part != "");
                // Reading the sound runs on another thread, so frames go on. It comes before
                // saving: if it throws, the bytes don't reach the folder.
                var work = Task.Run(() =>
                {
                    var sound = SoundFile.Read(request.Bytes);
                    return (Sound: sound, Path: isRemote ? SaveToNative(name, request.Bytes) : address.Replace(FileTag, ""));
                });
                // The request must outlive the work that reads its bytes, and it is disposed when
                // this round of the loop ends.
                while (!work.IsCompleted)
                    yield return null;
                if (work.IsCompletedSuccessfully && work.Result.Path is { } path)
                {
                    float length = 0;
                    yield return AskLength(path, seconds => length = seconds);
                    var (samples, channels, rate) = work.Result.Sound;
                    var clip = new AudioClip(samples, channels, rate) { Name = name };
                    // The host's length is preferred; without an answer it is still 0, and the
                    // clip's own length is taken.
                    Keep(path, clip, length > 0 ? length : clip.Length);
                    // Filed under the address that was asked for, not a renewed one, because
                    // callers will ask with that again. It follows Keep, so the name leads to a
                    // voice that is there.
                    _audioName2NativeUrl[GetAudioName(url)] = path;
                    _downloadCoDic.Remove(url);
                    yield break;
                }
                // There is no exception when the sound was read but its name was refused for a
                // file.
                error = work.Exception?.InnerException.Message ?? "no file can be called " + name;
                if (FetchAnew())
                    continue;
                break;
            }
            error = request.Error == "" ? "no data" : request.Error;
            if (FetchAnew())
                continue;
            // Only a 403 from a remote address is worth a renewal; any other error ends the
            // download.
            if (!isRemote || request.StatusCode != Forbidden || renewals == 0)
                break;
            var renewed = new ChangeUrlResult();
            yield return ChangeNewUrl(url, renewed);
            if (!renewed.isSuccess)
                break;
            address = renewed.newUrl;
        }
        _loadFailList.Add(url);
        _downloadCoDic.Remove(url);
        YLog.Error($"ShowOffAudioManager DownLoad Audio \nurl : {address} \nfail : {error}");

        // The kept file is damaged.
        bool FetchAnew()
        {
            // True at most once: afterwards the address is the remote one and no longer the kept
            // file.
            if (kept == null || address != kept)
                return false;
            File.Delete(kept);
            address = url;
            return true;
        }
    }

    static IEnumerator AskLength(string path, Action<float> tell)
    {
        bool answered = false;
        NativeAudioService.GetAudioDuration(path, seconds =>
        {
            answered = true;
            tell(seconds);
        });
        // Waits half a second at most; an answer after that comes too late to be used.
        for (double until = Time.UnscaledNow + DurationSeconds; !answered && Time.UnscaledNow < until;)
            yield return null;
    }

    /// <summary>A fresh address for a file whose own has run out.</summary>
    public static IEnumerator ChangeNewUrl(string oldUrl, ChangeUrlResult result)
    {
        // Only the path is sent, without host or query.
        var call = HttpRequest.HttpPostRequest(
            "ossmanager/renewal/pub/change/url", new Dictionary<string, string> { ["uri"] = new Uri(oldUrl).AbsolutePath }, RenewalSeconds);
        // Leaving early keeps isSuccess false, which the caller takes as the end of its tries.
        if (call == null)
            yield break;
        yield return call;
        if (!call.IsValid)
            yield break;
        // An empty answer, or one that isn't a JSON object, gives a null address and so no
        // success.
        result.newUrl = (string)(Json.TextOf(call.Result) is { Length: > 0 } text ? Json.Parse(text) as JObject : null)?["url"];
        result.isSuccess = !string.IsNullOrEmpty(result.newUrl);
    }
}

/// <summary>
/// Filled in by ChangeNewUrl, since an iterator can't return a value; newUrl counts only when
/// isSuccess is true.
/// </summary>
public class ChangeUrlResult
{
    public bool isSuccess;
    public string newUrl;
}
