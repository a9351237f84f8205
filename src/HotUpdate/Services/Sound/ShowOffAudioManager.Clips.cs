/*
 * Finds the voice for an address: in memory, in a file on this device, or by a download.
 * GetAudioClip answers at once, with the clip or with nothing, and in the second case queues the
 * address. UpdateDownloads, driven by elapsed time, starts queued downloads, stops those that take
 * too long and now and then forgets failures. DownLoadCoroutine stores its result through Keep,
 * and a later GetAudioClip finds it. An address is waiting, loading or failed, and while it is any
 * of these it isn't queued again.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using KivoroFramework.Utility;

// Voices on this device, and those on their way.
public partial class ShowOffAudioManager
{
    const string FileTag = "file://";
    /// <summary>
    /// Checks come every StepSeconds, so 300 of them give a download about 30 seconds.
    /// </summary>
    const int MostDownloads = 5, MostChecks = 300, MostClips = 30;
    const float StepSeconds = 0.1f, ForgetFailuresSeconds = 60;

    /// <summary>Those last asked for, by their files. Any other is read from its file again.</summary>
    readonly Dictionary<string, Voice> _nativeUrl2AudioClip = [];

    /// <summary>
    /// From the name GetAudioName gives to the file's path, which is the key of the dictionary
    /// above.
    /// </summary>
    readonly Dictionary<string, string> _audioName2NativeUrl = [];
    /// <summary>
    /// Addresses that failed; they aren't tried again until the list is emptied, about once a
    /// minute.
    /// </summary>
    readonly HashSet<string> _loadFailList = [];
    readonly Queue<string> _audioWaitList = new();
    readonly Dictionary<string, CoroutineParam> _downloadCoDic = [];
    float _curDuration, _curCheckDuration, _curClearDuration;

    public Queue<string> AudioWaitList => _audioWaitList;
    public Dictionary<string, CoroutineParam> DownloadCoDic => _downloadCoDic;

    static string Folder => Directory.CreateDirectory(Dirs.DataDir("ShowOffAudio")).FullName;

    /// <summary>Nothing and 0 while it is being fetched: ask again.</summary>
    public (AudioClip, float) GetAudioClip(string remoteUrl)
    {
        if (string.IsNullOrEmpty(remoteUrl))
            return (null, 0);
        if (GetAudioClip(remoteUrl, out var found))
            return found;
        // Callers ask again and again while they wait, so without these three checks one address
        // would be queued many times.
        if (!_loadFailList.Contains(remoteUrl) && !_audioWaitList.Contains(remoteUrl) && !_downloadCoDic.ContainsKey(remoteUrl))
            _audioWaitList.Enqueue(remoteUrl);
        return (null, 0);
    }

    public bool GetAudioClip(string remoteUrl, out (AudioClip Clip, float Length) found)
    {
        found = default;
        string name = GetAudioName(remoteUrl);
        if (!_audioName2NativeUrl.TryGetValue(name, out string path))
            return false;
        // The voice may have made room for another, or its clip may have been destroyed, while the
        // name still points to its path.
        if (_nativeUrl2AudioClip.TryGetValue(path, out var kept) && kept.Clip != null)
        {
            kept.LastAsked = Time.UnscaledNow;
            found = (kept.Clip, kept.Length);
            return true;
        }
        // Both entries go, so that the address can be queued again and the voice read back from
        // its file.
        _nativeUrl2AudioClip.Remove(path);
        _audioName2NativeUrl.Remove(name);
        return false;
    }

    /// <summary>Whoever still speaks with the one that makes room holds on to it.</summary>
    void Keep(string path, AudioClip clip, float length)
    {
        _nativeUrl2AudioClip[path] = new(clip, length);
        // Counted after adding: the 31st voice pushes out the one asked for longest ago. Its clip
        // isn't destroyed here, since somebody may still be playing it.
        if (_nativeUrl2AudioClip.Count > MostClips)
            _nativeUrl2AudioClip.Remove(_nativeUrl2AudioClip.MinBy(kept => kept.Value.LastAsked).Key);
    }

    /// <summary>The last part of the address's path.</summary>
    public string GetAudioName(string url)
    {
        // From /a/b.mp3?x=1 this takes b.mp3; slashes at the end are skipped. An address that
        // doesn't match is logged and serves whole as its own name.
        if (LastPart().Match(url) is { Success: true } match)
            return match.Groups[1].Value;
        YLog.Error("Audio name No match found. url : \n" + url);
        return url;
    }

    public bool CheckNativeHasClip(string remoteUrl, out string nativeUrl)
    {
        nativeUrl = string.IsNullOrEmpty(remoteUrl) ? null : FileOf(GetAudioName(remoteUrl));
        if (nativeUrl != null && File.Exists(nativeUrl))
            return true;
        nativeUrl = null;
        return false;
    }

    /// <summary>Null for a name that no file can have.</summary>
    public static string SaveToNative(string audioName, byte[] bytes)
    {
        string path = FileOf(audioName);
        if (path != null && bytes != null)
            SafeFile.Write(path, bytes);
        return path;
    }

    // Names come from other people's posts: they must not lead out of the folder.
    static string FileOf(string name)
    {
        // Path.Combine would drop the folder for a name that is itself a full path, hence the ban
        // on separators and the colon. Callers read null as no file.
        if (string.IsNullOrEmpty(name) || name is "." or ".." || name.AsSpan().IndexOfAny(['/', '\\', ':', '\0']) >= 0)
            return null;
        return Path.Combine(Folder, name);
    }

    public CoroutineParam DownLoadAudio(string url) => new() { coroutine = CoroutineUtility.StartCoroutine(DownLoadCoroutine(url)), duratone = MostChecks };

    void UpdateDownloads(float deltaTime)
    {
        // The order matters: the queue is touched only when a place is free, so no address is
        // taken out and lost. At most one download starts in a step, and an address that has
        // failed meanwhile is dropped.
        if (Passed(ref _curDuration, deltaTime, StepSeconds) && _downloadCoDic.Count < MostDownloads && _audioWaitList.TryDequeue(out string next)
            && !_loadFailList.Contains(next))
            _downloadCoDic[next] = DownLoadAudio(next);
        if (Passed(ref _curCheckDuration, deltaTime, StepSeconds) && _downloadCoDic.Count > 0)
            foreach (string late in _downloadCoDic.Where(d => --d.Value.duratone <= 0).Select(d => d.Key).ToArray())
            {
                CoroutineUtility.StopCoroutine(_downloadCoDic[late].coroutine);
                _downloadCoDic.Remove(late);
                // Counting it as failed keeps callers from queueing it again at once.
                _loadFailList.Add(late);
            }
        if (Passed(ref _curClearDuration, deltaTime, ForgetFailuresSeconds))
            _loadFailList.Clear();
    }

    static bool Passed(ref float since, float deltaTime, float seconds)
    {
        since += deltaTime;
        if (since < seconds)
            return false;
        // What went over is dropped: 0.08 and then 0.05 more passes 0.1 and starts again from 0,
        // not from 0.03.
        since = 0;
        return true;
    }

    public void Dispose()
    {
        // Voices that already made room for others are no longer listed, so their clips aren't
        // destroyed here.
        foreach (var voice in _nativeUrl2AudioClip.Values)
            EngineObject.Destroy(voice.Clip);
        foreach (var download in _downloadCoDic.Values)
            CoroutineUtility.StopCoroutine(download.coroutine);
        _nativeUrl2AudioClip.Clear();
        _audioName2NativeUrl.Clear();
        _downloadCoDic.Clear();
    }

    [GeneratedRegex(@"/([^/?]+)/*(?:\?|$)")]
    private static partial Regex LastPart();

    sealed record Voice(AudioClip Clip, float Length)
    {
        /// <summary>
        /// Starts as the time of creation, so a new voice isn't the first to make room;
        /// GetAudioClip renews it with each hit.
        /// </summary>
        public double LastAsked = Time.UnscaledNow;
    }

    public class CoroutineParam
    {
        public Routine coroutine;

        /// <summary>Checks until it counts as stuck.</summary>
        public int duratone;
    }
}
