/*
 * Loads the animations of a sequence and asks for its voice, then tells the waiting callers how it
 * went. Init fills assetList; PreLoad checks it, starts the loads and notes the callbacks. From
 * then on DoUpdate has to be called regularly, because load completions only change `missing` or
 * seqLoadFlag, and callbacks are told from DoUpdate alone. The voice is polled there too and can
 * run out of time, but cannot fail the whole. Release gives the asset handles back.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

/// <summary>Brings a show-off's animations and, for a while, waits for its voice.</summary>
public class ShowOffHandle
{
    public enum LoadingStyle { None, Loading, LoadSuccess, LoadFailed }

    const string Audio = "ShowOffAudio";
    /// <summary>
    /// Stored in loadTimeDic in place of the voice's length when the wait ran out before the clip
    /// came.
    /// </summary>
    const float GaveUp = 999;

    public List<string> assetList = [];
    readonly List<AssetHandleWrapper> _assetHandles = [];
    public string audioUrl;
    public bool isDestroy;
    public int handleID;
    public float waitAudioTime;
    public LoadingStyle seqLoadFlag, audioLoadFlag;

    readonly List<Action<ShowOffHandle>> successCallbackList = [];
    readonly List<Action> failCallbackList = [];
    /// <summary>
    /// Assets of the current load that have not arrived. One that fails is never counted down, so
    /// zero means that all are there.
    /// </summary>
    int missing;
    float repairTime = 6;
    /// <summary>
    /// Set once the clip was really there. BringVoiceBack relies on it, so a voice that was skipped
    /// is not waited for again.
    /// </summary>
    bool hadVoice;

    /// <summary>For a developer's display: seconds, whether it is done, and the voice's length.</summary>
    public readonly Dictionary<string, (float Seconds, bool Done, float Extra)> loadTimeDic = [];

    /// <summary>All that were loaded by it. Equal ones share it.</summary>
    public HashSet<ShowOffSequence> Sequences { get; } = [];

    public void Init(int handleId, ShowOffSequence sequence, string audioUrl, float waitAudioTime)
    {
        (handleID, this.audioUrl, this.waitAudioTime) = (handleId, audioUrl, waitAudioTime);
        Sequences.Add(sequence);
        GetAssetList(sequence);
    }

    /// <summary>
    /// Refills assetList and returns that same list, so a later call changes what an earlier caller
    /// holds. New-style voice data adds only ids not listed yet: after [a, b], voice parts a, c, c
    /// add just c.
    /// </summary>
    public List<string> GetAssetList(ShowOffSequence sequence)
    {
        assetList.Clear();
        foreach (var skill in sequence.GetSkillDataList())
            if (sequence.isUseNewVoiceData && skill.type == SequenceSkillType.Voice)
                assetList.AddRange(skill.voiceTimeDataList.Select(v => v.assetId).Distinct().Except(assetList).ToArray());
            else
                assetList.Add(skill.assetId);
        return assetList;
    }

    /// <returns>False when the catalogue lacks something; then the failure was told already.</returns>
    public bool PreLoad(Action<ShowOffHandle> success, Action failed)
    {
        if (!CheckSkillSequence(assetList))
        {
            YLog.Error("Preload CheckSkillSequence failed!!!");
            failed?.Invoke();
            return false;
        }
        if (seqLoadFlag is LoadingStyle.None or LoadingStyle.LoadFailed)
        {
            // Only a first try or one after a failure starts afresh and drops older callbacks.
            // Otherwise the caller joins the load that is running or finished.
            successCallbackList.Clear();
            failCallbackList.Clear();
            repairTime = waitAudioTime;
            seqLoadFlag = LoadingStyle.Loading;
            LoadSkillSequence();
        }
        // Runs for joining callers too, but repairTime is not refilled for them. If it is used up,
        // the next DoUpdate ends the voice's wait at once.
        LoadAudioUrl();
        // Added after the lists may have been cleared. Even a load that failed at once reaches
        // this caller, as the failure is told only in a later DoUpdate.
        AddSuccessCallback(success);
        AddFailedCallback(failed);
        return true;
    }

    /// <summary>
    /// An empty list fails as well, without a log line from here.
    /// </summary>
    public bool CheckSkillSequence(List<string> assets)
    {
        if (assets.Find(id => AssetConfig<AssetConfArtItem>.Get(id) == null) is not { } unknown)
            return assets.Count > 0;
        YLog.Error($"assetConfArtItem:{unknown} == nll in CheckSkillSequence");
        return false;
    }

    public bool CheckAssetItemResourcePath()
    {
        if (assetList.Find(id => string.IsNullOrEmpty(AssetUtility.LoadAssetItemResourcePath(id))) is not { } unknown)
            return true;
        YLog.Error($"warning!!!,preloading  assetId {unknown} LoadAssetItemResourcePath is null!");
        return false;
    }

    public void LoadSkillSequence()
    {
        // All paths are checked before the first request, so a missing one leaves no half-started
        // load.
        if (!CheckAssetItemResourcePath())
        {
            seqLoadFlag = LoadingStyle.LoadFailed;
            return;
        }
        // The full count stands before any request, so however early a completion comes, it cannot
        // reach zero too soon.
        missing = assetList.Count;
        foreach (string id in assetList)
        {
            loadTimeDic[id] = ((float)Time.UnscaledNow, false, 0);
            var handle = ResourcesMgr.LoadAssetAsyncByHandle<SceneObject>(AssetUtility.LoadAssetItemResourcePath(id));
            _assetHandles.Add(handle);
            handle.Completed += _ => OnLoaded(id, handle);
        }
    }

    void OnLoaded(string id, AssetHandleWrapper handle)
    {
        // After Release a late completion must not count as loaded, since its handle was given
        // back.
        if (isDestroy)
        {
            seqLoadFlag = LoadingStyle.LoadFailed;
            return;
        }
        if (handle.GetAssetObject<SceneObject>() == null)
        {
            seqLoadFlag = LoadingStyle.LoadFailed;
            YLog.Error($"warning!!!,preloading  assetId {id}  game obj is null!");
            return;
        }
        missing--;
        Done(id, 0);
    }

    /// <summary>
    /// Turns the start time into the seconds taken, once: begun at 10 and done at 12.5 leaves 2.5.
    /// Names without a record, such as the voice of a silent post, are passed over.
    /// </summary>
    void Done(string what, float extra)
    {
        if (loadTimeDic.TryGetValue(what, out var record) && !record.Done)
            loadTimeDic[what] = ((float)Time.UnscaledNow - record.Seconds, true, extra);
    }

    public void LoadAudioUrl()
    {
        if (string.IsNullOrEmpty(audioUrl))
        {
            audioLoadFlag = LoadingStyle.LoadSuccess;
            return;
        }
        audioLoadFlag = LoadingStyle.Loading;
        loadTimeDic[Audio] = ((float)Time.UnscaledNow, false, 0);
        // The result is not used here; CheckAndSkipAudio asks again until the clip is there.
        ShowOffAudioManager.Instance.GetAudioClip(audioUrl);
    }

    /// <summary>Voices that nobody has asked for in a while are let go.</summary>
    public void BringVoiceBack()
    {
        if (!hadVoice || ShowOffAudioManager.Instance.GetAudioClip(audioUrl) is (not null, _))
            return;
        repairTime = waitAudioTime;
        LoadAudioUrl();
    }

    public void DoUpdate(float deltaTime)
    {
        if (seqLoadFlag == LoadingStyle.Loading)
        {
            // Success is noted in one update and told in a later one, when the voice is settled
            // too.
            if (missing == 0)
                seqLoadFlag = LoadingStyle.LoadSuccess;
        }
        else if (IsSuccess())
        {
            OnSuccess();
            return;
        }
        else if (IsFailed())
        {
            OnFailed();
            return;
        }
        CheckAndSkipAudio(deltaTime);
    }

    /// <summary>A late voice is no failure: the show-off then begins without it.</summary>
    void CheckAndSkipAudio(float deltaTime)
    {
        repairTime -= deltaTime;
        if (repairTime <= 0)
        {
            Done(Audio, GaveUp);
            audioLoadFlag = LoadingStyle.LoadSuccess;
        }
        else if (audioLoadFlag == LoadingStyle.Loading && ShowOffAudioManager.Instance.GetAudioClip(audioUrl) is (not null, var length))
        {
            Done(Audio, length);
            hadVoice = true;
            audioLoadFlag = LoadingStyle.LoadSuccess;
        }
    }

    public bool IsSuccess() => seqLoadFlag == LoadingStyle.LoadSuccess && audioLoadFlag == LoadingStyle.LoadSuccess;
    public bool IsFailed() => seqLoadFlag == LoadingStyle.LoadFailed;

    public void AddSuccessCallback(Action<ShowOffHandle> callback) => Add(successCallbackList, callback);
    public void AddFailedCallback(Action callback) => Add(failCallbackList, callback);

    /// <summary>
    /// Null is ignored and an equal delegate is kept once, so asking twice with the same callback
    /// brings one call.
    /// </summary>
    static void Add<T>(List<T> list, T callback)
    {
        if (callback != null && !list.Contains(callback))
            list.Add(callback);
    }

    void OnSuccess()
    {
        if (successCallbackList.Count == 0)
            return;
        // Copied and cleared before the calls, so a callback may call PreLoad again without
        // disturbing this loop, and none is told twice.
        var callbacks = successCallbackList.ToArray();
        successCallbackList.Clear();
        failCallbackList.Clear();
        foreach (var callback in callbacks)
            Tell(() => callback(this));
    }

    void OnFailed()
    {
        var callbacks = failCallbackList.ToArray();
        failCallbackList.Clear();
        foreach (var callback in callbacks)
            Tell(callback);
    }

    /// <summary>One that throws doesn't keep the others from hearing.</summary>
    static void Tell(Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception e)
        {
            Log.Exception(e, "a show-off is loaded");
        }
    }

    public void Release()
    {
        isDestroy = true;
        foreach (var handle in _assetHandles)
            ResourcesMgr.ReleaseAssetHandle(handle, "ShowOffHandle.Release");
        _assetHandles.Clear();
    }
}
