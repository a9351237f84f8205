/*
 * Works out which audio sessions may be heard and has the host mute or unmute them. IsHeard joins
 * a session's two flags with its group's switch, which is stored per user. A changed flag goes
 * through Set, which keeps it and sends the combined result at once. Losing the foreground mutes
 * the sessions but leaves the flags alone, so the state can be worked out again on return. After
 * ForgetUser, LearnUser has to be called repeatedly until it finds the user id that the stored
 * switches are looked up by.
 */
using System.Collections.Generic;

// A session is heard while its feature and its world both let it, and the user hasn't muted its group.
public partial class ShowOffAudioManager
{
    const string GlobalAudioStatusKey = "GlobalAudioStatusKey";
    const float CheckUserIdSeconds = 0.1f;

    static readonly (string Key, AudioSession[] Sessions)[] _audioSessionDic =
    [
        (GlobalAudioStatusKey,
        [
            AudioSession.Map, AudioSession.AR, AudioSession.HomePage, AudioSession.POIRoom,
            AudioSession.Footprint, AudioSession.MapSquare, AudioSession.ShowOffSquare, AudioSession.EchoRecord,
        ]),
        ("Other", [AudioSession.ShowOffPost, AudioSession.QuicklyShowOff, AudioSession.Test]),
    ];

    /// <summary>
    /// True lets the session sound, in spite of the name. A session without an entry counts as not
    /// heard, and the flag setters ignore it.
    /// </summary>
    Dictionary<AudioSession, (bool Logic, bool World)> _sessionLogicMuteFlag = Flags(afterLogin: false);

    string _userId;
    bool _isResetMuteFlag;
    /// <summary>
    /// Starts above the limit, so the first LearnUser asks for the id at once.
    /// </summary>
    float _checkUserIdDuration = 2 * CheckUserIdSeconds;

    // In the order in which the host is told.
    static Dictionary<AudioSession, (bool, bool)> Flags(bool afterLogin)
    {
        var flags = new Dictionary<AudioSession, (bool, bool)>();
        foreach (var session in new[] { AudioSession.Map, AudioSession.AR, AudioSession.HomePage, AudioSession.ShowOffPost, AudioSession.QuicklyShowOff })
            flags.Add(session, (true, false));
        // MuteOrRecoveryAllSession walks the entries as they were added, so POIRoom has two
        // places: before Test with its world flag off, or after Test with it on once logged in.
        if (!afterLogin)
            flags.Add(AudioSession.POIRoom, (true, false));
        flags.Add(AudioSession.Test, (true, true));
        if (afterLogin)
            flags.Add(AudioSession.POIRoom, (true, true));
        foreach (var session in new[] { AudioSession.Footprint, AudioSession.MapSquare, AudioSession.EchoRecord, AudioSession.ShowOffSquare })
            flags.Add(session, (true, true));
        return flags;
    }

    public void SetSessionLogicMuteFlag(AudioSession session, bool isPlay)
    {
        if (_sessionLogicMuteFlag.TryGetValue(session, out var flags))
            Set(session, (isPlay, flags.World));
    }

    public void SetSessionWorldMuteFlag(AudioSession session, bool isPlay)
    {
        if (_sessionLogicMuteFlag.TryGetValue(session, out var flags))
            Set(session, (flags.Logic, isPlay));
    }

    /// <summary>Whether its world lets it be heard.</summary>
    public bool GetWorldMuteFlag(AudioSession session)
    {
        if (_sessionLogicMuteFlag.TryGetValue(session, out var flags))
            return flags.World;
        YLog.Error("GetWorldMuteFlag fail! session : " + session);
        return false;
    }

    void Set(AudioSession session, (bool, bool) flags)
    {
        _sessionLogicMuteFlag[session] = flags;
        SetSessionMuteState(session, IsHeard(session));
    }

    /// <summary>
    /// Tells the host only. The flags stay as they are, so the next Set or return to the foreground
    /// overrides this.
    /// </summary>
    public void SetSessionMuteState(AudioSession session, bool isPlay)
    {
        if (isPlay)
            NativeAudioService.UnMuteAudio(session, ShowOffAudioZIndex);
        else
            NativeAudioService.MuteAudio(session, ShowOffAudioZIndex);
    }

    /// <summary>True when it may be heard.</summary>
    public bool CheckAudioPlayIsMute(AudioSession session)
    {
        if (Log.DebugSink != null && _sessionLogicMuteFlag.TryGetValue(session, out var flags))
            YLog.Debug($"Session: {session}, LogicMuteflag: {flags.Logic}, WorldMuteFlag: {flags.World}, GlobalMuteFlag: {GetGlobalSessionMuteState(session)}");
        return IsHeard(session);
    }

    bool IsHeard(AudioSession session) =>
        _sessionLogicMuteFlag.TryGetValue(session, out var flags) && flags is { Logic: true, World: true } && !GetGlobalSessionMuteState(session);

    public bool GetGlobalSessionMuteState(AudioSession session)
    {
        foreach (var (key, sessions) in _audioSessionDic)
            if (System.Array.IndexOf(sessions, session) >= 0)
                return GetGlobalMuteState(key);
        return false;
    }

    /// <summary>
    /// The key carries the user: "Other" is "Other_42" for user 42, and just "Other_" while the id
    /// is null.
    /// </summary>
    public bool GetGlobalMuteState(string key) => SharePreferenceBridge.GetBoolean($"{key}_{_userId}");

    /// <summary>
    /// With needSetGlobalAudioStatusKey false only the host hears of it, and the stored switch
    /// decides again at the next IsHeard.
    /// </summary>
    public void SetGlobalMuteState(string key, bool isMuteState, bool needSetGlobalAudioStatusKey)
    {
        if (needSetGlobalAudioStatusKey)
            SharePreferenceBridge.SaveBoolean($"{key}_{_userId}", isMuteState);
        foreach (var group in _audioSessionDic)
        {
            if (group.Key != key)
                continue;
            // Takes isMuteState rather than IsHeard, since the stored switch may differ. Each
            // grouped session needs an entry in Flags, or the indexer throws.
            foreach (var session in group.Sessions)
                SetSessionMuteState(session, !isMuteState && _sessionLogicMuteFlag[session] is { Logic: true, World: true });
        }
    }

    void MuteOrRecoveryAllSession(bool isRecovery)
    {
        foreach (var (session, _) in _sessionLogicMuteFlag)
            SetSessionMuteState(session, isRecovery && IsHeard(session));
    }

    void OnApplicationWillResignActive() => MuteOrRecoveryAllSession(false);

    void OnApplicationDidBecomeActive() => MuteOrRecoveryAllSession(true);

    void ForgetUser()
    {
        _userId = null;
        _isResetMuteFlag = true;
    }

    void LearnUser(float deltaTime)
    {
        if (!_isResetMuteFlag)
            return;
        // After a try the count restarts at 0 and must exceed 0.1 s: with frames of 0.04 s three
        // calls add up to 0.12, and the fourth asks again.
        if (_checkUserIdDuration <= CheckUserIdSeconds)
        {
            _checkUserIdDuration += deltaTime;
            return;
        }
        _checkUserIdDuration = 0;
        _userId = DataManager.GetMyUid();
        _isResetMuteFlag = string.IsNullOrEmpty(_userId);
    }
}
