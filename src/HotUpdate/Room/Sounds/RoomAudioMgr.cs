/*
 * Plays sounds under ids given by the caller and shares loaded clips between them.
 * PlayAudioByAssetId stops what the id had, makes a source if needed, and plays the clip from the
 * cache or asks Load for it. Load joins requests for the same asset into one and calls back those
 * that are still wanted. Sources are kept by audio id, handles and clips by asset id, and a clip's
 * removal from the cache releases its handle. A sound ends when its release time is up, when its
 * clip is over, or through StopAudio, ReleaseAudio or Destroy.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;

/// <summary>A sound of the room, by the caller's own id.</summary>
public class AudioSourceInfo
{
    public AudioSource AudioSource;
    public string AssetId;
    public bool Is3D;
    public Routine AutoRelease, PlayComplete;
    public float AutoReleaseTime;

    public bool Plays(string assetId) => AssetId == assetId && AudioSource != null && AudioSource.IsPlaying;
}

/// <summary>Plays the room's sounds and keeps the last twenty clips.</summary>
public class RoomAudioMgr : Singleton<RoomAudioMgr>
{
    const int AUDIO_CACHE_CAPACITY = 20;

    readonly Dictionary<string, AudioSourceInfo> _audioSources = [];
    readonly Dictionary<string, AssetHandleWrapper> _audioHandles = [];

    /// <summary>Who waits for a clip that is on its way.</summary>
    readonly Dictionary<string, List<(System.Action<AudioClip> Then, System.Func<bool> IsWanted)>> coming = [];

    LRUCache<string, AudioClip> _audioCache;
    SceneObject _audioRoot;

    public void Init()
    {
        // Handles that belong to an earlier cache are released before a new one takes its place.
        ClearAudioCache();
        _audioCache = new(AUDIO_CACHE_CAPACITY);
        _audioCache.SetOnItemRemovedCallback((assetId, _) => ReleaseHandle(assetId));
        // Tells the cache whether a clip is sounding at the moment; several audio ids may share
        // one asset, so all sources are asked.
        _audioCache.SetIsItemInUseCallback(assetId => _audioSources.Values.Any(s => s.Plays(assetId)));
    }

    public void PlayAudioByPath(string audioId, string path, bool is3D, bool loop, float volume, float autoReleaseTime, float minDistance, float maxDistance, AudioRolloff rolloff) =>
        PlayAudioByAssetId(audioId, path, is3D, loop, volume, autoReleaseTime, minDistance, maxDistance, rolloff);

    /// <summary>Nothing while that id still sounds.</summary>
    public void PlayAudioByAssetId(string audioId, string assetId, bool is3D, bool loop, float volume, float autoReleaseTime, float minDistance, float maxDistance, AudioRolloff rolloff)
    {
        if (string.IsNullOrEmpty(audioId) || string.IsNullOrEmpty(assetId))
        {
            YLog.Warning("[RoomAudioMgr] AudioId or AssetId is empty");
            return;
        }
        if (_audioCache == null)
            Init();
        if (_audioSources.TryGetValue(audioId, out var known) && known.AudioSource != null && known.AudioSource.IsPlaying)
            return;
        // Stops the timers of the earlier sound; left running, they could release the source that
        // is used again here.
        StopAudio(audioId);
        // A source that still exists is used again; known is null for a new id.
        if (known?.AudioSource == null)
            _audioSources[audioId] = Make(audioId, is3D, minDistance, maxDistance, rolloff);
        // A clip in the cache plays at once. Otherwise the request goes by the id: if ReleaseAudio
        // removes it during the load, ContainsKey says no and the clip isn't played.
        if (_audioCache.TryGetValue(assetId, out var clip))
            Play(audioId, assetId, clip, loop, volume, autoReleaseTime);
        else
            Load(assetId, loaded => Play(audioId, assetId, loaded, loop, volume, autoReleaseTime), () => _audioSources.ContainsKey(audioId));
    }

    AudioSourceInfo Make(string audioId, bool is3D, float minDistance, float maxDistance, AudioRolloff rolloff)
    {
        var source = new SceneObject("RoomAudio_" + audioId, Root().Transform).Add<AudioSource>();
        if (is3D)
            (source.SpatialBlend, source.Rolloff, source.MinDistance, source.MaxDistance) = (1, rolloff, minDistance, maxDistance);
        return new() { AudioSource = source, Is3D = is3D };
    }

    SceneObject Root()
    {
        if (_audioRoot != null)
            return _audioRoot;
        _audioRoot = new SceneObject("RoomAudioRoot");
        // The parent is the object named Root, or else the root of the current room; with neither,
        // the audio root is kept across loads.
        var parent = SceneObject.Find("Root");
        if (parent == null && DataManager.Instance.CurRoomSpaceId is { Length: > 0 } spaceId)
            parent = RoomMgr.Instance.ECSRoomWorld?.GetCRoom(spaceId)?.RoomRoot;
        if (parent != null)
            _audioRoot.Transform.SetParent(parent.Transform, false);
        else
            _audioRoot.KeepAcrossLoads();
        return _audioRoot;
    }

    void Load(string assetId, System.Action<AudioClip> then, System.Func<bool> isWanted)
    {
        if (coming.TryGetValue(assetId, out var others))
        {
            // This is the same list that the running load's callback goes through, so no second
            // load is needed.
            others.Add((then, isWanted));
            return;
        }
        // An id with a slash or backslash is taken as a path, which is how PlayAudioByPath can use
        // the same method.
        string path = assetId.IndexOfAny(['/', '\\']) >= 0 ? assetId : AssetUtility.LoadAssetItemResourcePath(assetId);
        if (path == "")
        {
            YLog.Error("[RoomAudioMgr] Failed to get audio path for assetId: " + assetId);
            return;
        }
        // Assigning over an old entry would lose its handle unreleased, for instance one left by a
        // load that failed.
        ReleaseHandle(assetId);
        var waiting = coming[assetId] = [(then, isWanted)];
        var handle = _audioHandles[assetId] = ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path);
        // ReleaseHandle takes the entry out, so a handle that is no longer the registered one has
        // been given up, and its callback must do nothing.
        handle.Completed += _ =>
        {
            // The room is gone.
            if (_audioHandles.GetValueOrDefault(assetId) != handle)
                return;
            coming.Remove(assetId);
            // Ids released during the load drop out here; if none is left, the handle goes as well
            // and nothing is cached.
            waiting.RemoveAll(static one => !one.IsWanted());
            if (waiting.Count == 0)
            {
                ReleaseHandle(assetId);
                return;
            }
            if (handle.GetAssetObject<AudioClip>() is not { } clip || clip == null)
            {
                YLog.Error("[RoomAudioMgr] Failed to load audio: " + path);
                return;
            }
            _audioCache.Put(assetId, clip);
            foreach (var one in waiting)
                one.Then(clip);
        };
    }

    void Play(string audioId, string assetId, AudioClip clip, bool loop, float volume, float autoReleaseTime)
    {
        // A load may end late, when the id or its source object is already gone.
        if (!_audioSources.TryGetValue(audioId, out var info) || info.AudioSource == null || clip == null)
            return;
        info.AssetId = assetId;
        (info.AudioSource.Clip, info.AudioSource.Loop, info.AudioSource.Volume) = (clip, loop, volume);
        info.AudioSource.Play();
        // 0 or less means that no time limit is set.
        if (autoReleaseTime > 0)
        {
            info.AutoReleaseTime = autoReleaseTime;
            info.AutoRelease?.Stop();
            info.AutoRelease = Game.instance.StartRoutine(ReleaseAfter(audioId, autoReleaseTime));
        }
        // A looped sound doesn't end by itself, so no routine waits for its end; it lasts until
        // its release time or a call that stops it.
        if (loop)
            return;
        info.PlayComplete?.Stop();
        info.PlayComplete = Game.instance.StartRoutine(ReleaseWhenDone(audioId, info));
    }

    IEnumerator ReleaseAfter(string audioId, float seconds)
    {
        yield return new WaitSeconds(seconds);
        ReleaseAudio(audioId);
    }

    IEnumerator ReleaseWhenDone(string audioId, AudioSourceInfo info)
    {
        while (info.AudioSource != null && info.AudioSource.IsPlaying)
            yield return null;
        // Cleared first, because ReleaseAudio goes through StopAudio, which would otherwise stop
        // the very routine that is running.
        info.PlayComplete = null;
        // The id may have a new entry by now, and that one must not be released.
        if (_audioSources.GetValueOrDefault(audioId) == info)
            ReleaseAudio(audioId);
    }

    public void StopAudio(string audioId)
    {
        if (!_audioSources.TryGetValue(audioId, out var info))
            return;
        // Both routines end here, but the entry and its source stay, so the id can be played
        // again; ReleaseAudio is what removes them.
        info.AutoRelease?.Stop();
        info.PlayComplete?.Stop();
        (info.AutoRelease, info.PlayComplete) = (null, null);
        if (info.AudioSource != null)
            info.AudioSource.Stop();
    }

    public void PauseAudio(string audioId)
    {
        if (_audioSources.TryGetValue(audioId, out var info) && info.AudioSource != null && info.AudioSource.IsPlaying)
            info.AudioSource.Pause();
    }

    public void ResumeAudio(string audioId)
    {
        if (_audioSources.TryGetValue(audioId, out var info) && info.AudioSource != null)
            info.AudioSource.Resume();
    }

    public void ReleaseAudio(string audioId)
    {
        // Must come before Remove, since StopAudio finds the source by its id.
        StopAudio(audioId);
        if (_audioSources.Remove(audioId, out var info) && info.AudioSource != null)
            EngineObject.Destroy(info.AudioSource.SceneObject);
    }

    public void Destroy()
    {
        // Goes through a copy of the keys, as ReleaseAudio removes entries during the loop.
        foreach (string audioId in _audioSources.Keys.ToArray())
            ReleaseAudio(audioId);
        if (_audioRoot != null)
            EngineObject.Destroy(_audioRoot);
        _audioRoot = null;
        // Clips go last, after the sources that played them have been stopped.
        ClearAudioCache();
    }

    public void ClearAudioCache()
    {
        foreach (string assetId in _audioHandles.Keys.ToArray())
            ReleaseHandle(assetId);
        _audioCache?.Clear();
    }

    void ReleaseHandle(string assetId)
    {
        // Those waiting are dropped without a call, and a load still running finds its handle gone
        // when it completes.
        coming.Remove(assetId);
        if (_audioHandles.Remove(assetId, out var handle))
            handle.Release();
    }
}
