using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Kivoro.Kivkara.Protobuf.GamePanoramic;

namespace VoiceRooms;

public enum KTVState { None, Prepare, Singing, Result }

/// <summary>Where the turn stands, and how the singer follows what is heard: the mouth each note, the body after a few of them, a dance in the chorus.</summary>
public partial class KTVStateController(KTVCore core)
{
    const float UPDATE_INTERVAL = 0.02f, SmallStage = 0.714f;
    const int Dances = 2;

    /// <summary>Where a chorus lies in the song, and its place on the server's list.</summary>
    readonly record struct Chorus(int Index, double Start, double Duration)
    {
        public bool Holds(double time) => Start <= time && time < Start + Duration;
    }

    /// <summary>A whole voice or spectrum each; the newest is what one hears now.</summary>
    List<KTVVolumeInfo> listVolumeItems, listBGMVolumeItems;
    List<Chorus> choruses = [];
    double curSingTime, lastUpdateTime;
    bool isInitPitchThreshold;

    /// <summary>Of the last voice that was followed.</summary>
    public float vPitch, vVolume;

    public float volumeNormalized, spectrumNormalized, animInterval = 0.5f;

    /// <summary>What opens the mouth: 0 for both by their rates, 1 their mean, 2 the root of both, 4 the larger, else only loudness.</summary>
    public int normalizationMethod;

    public float normalizedPitchRate = 1, normalizedVolumeRate;
    public bool useBlendTree = true;

    public KTVState preState { get; private set; }
    public KTVState curState { get; private set; }

    /// <summary>Seconds of the song so far.</summary>
    public double SongTime => Time.Now - curSingTime;

    /// <param name="passedDuration">Seconds that have been sung already.</param>
    public void ChangeState(KTVState state, float passedDuration)
    {
        (preState, curState) = (curState, state);
        switch (state)
        {
            case KTVState.Prepare: ShowNames(); break;
            case KTVState.Singing: OnInitSinging(passedDuration); break;
            case KTVState.Result: OnInitResult(); break;
        }
        YLog.Debug($"ChangeState:{state}");
    }

    public static void ShowNames()
    {
        if (UIManager.Instance.GetUI(UIType.KTVEffectPanel) == null)
            UIManager.Instance.ShowUI(UIType.KTVEffectPanel);
        Messenger.Broadcast(MsgType.KTVEnterGame);
    }

    void OnInitSinging(float passedDuration)
    {
        (listVolumeItems, listBGMVolumeItems) = ([], []);
        curSingTime = Time.Now - passedDuration;
        isInitPitchThreshold = false;
        choruses = [.. (core.DataMgr.listSongChorusInfo ?? []).Select(Read).Where(static c => c.Duration > 0)];
    }

    static Chorus Read(SongChorusInfo told, int index)
    {
        if (double.TryParse(told.Start, NumberStyles.Float, CultureInfo.InvariantCulture, out double start) && double.TryParse(told.Duration, NumberStyles.Float, CultureInfo.InvariantCulture, out double duration))
            return new(index, start, duration);
        YLog.Warning($"A song's chorus {index} has no times: \"{told.Start}\", \"{told.Duration}\"");
        return default;
    }

    void OnInitResult()
    {
        core.chorusController.ForceEnd();
        core.Effects?.GameEnd();
        core.CharacterMgr.SetPlayerRootScale(SmallStage);
        core.CharacterMgr.Character?.PlaySalsa(0);
        core.CharacterMgr.Character?.PlayAnimation(nameof(KTVCharacter.AnimState.over));
        isInitPitchThreshold = false;
    }

    public void Update()
    {
        if (curState == KTVState.Singing)
            UpdateSinging();
        core.CharacterMgr.Character?.UpdateInputForProfilePage();
    }

    void UpdateSinging()
    {
        UpdateChrous();
        core.Effects?.UpdateEffectSpotlight();
        if (listVolumeItems.Count > 0 && Time.Now - lastUpdateTime >= UPDATE_INTERVAL)
        {
            ProcessSinging(TakeLast(listVolumeItems));
            lastUpdateTime = Time.Now;
        }
        if (listBGMVolumeItems.Count > 0)
            core.Effects?.SetSoundWaveData(TakeLast(listBGMVolumeItems).SpectrumData);
    }

    static KTVVolumeInfo TakeLast(List<KTVVolumeInfo> items)
    {
        var last = items[^1];
        items.RemoveAt(items.Count - 1);
        return last;
    }

    public void OnKTVVolumeInfoUpdate(KTVVolumeInfo info)
    {
        if (curState == KTVState.Singing)
            listVolumeItems.Add(info);
    }

    public void OnKTVBGMVolumeInfoUpdate(KTVVolumeInfo info)
    {
        if (curState == KTVState.Singing)
            listBGMVolumeItems.Add(info);
    }

    public void OnKTVAccuracyScoreUpdate(float score)
    {
        if (curState != KTVState.Singing)
            return;
        core.DataMgr.curAccuracyScore = score;
        core.Effects?.SetIntonation(score);
    }

    public void OnKTVHotLevelUpdate(int level)
    {
        if (curState == KTVState.Singing)
            core.Effects?.SetHotLevel(level);
    }

    void ProcessSinging(KTVVolumeInfo voice)
    {
        if (!isInitPitchThreshold)
            CalculatePitchThreshold();
        (vPitch, vVolume) = (voice.Pitch, voice.Volume);
        if (core.CharacterMgr.Character is not { } singer)
            return;
        if (!singer.IsInWaitSalsa())
            singer.PlaySalsa(NormalizePitchAndVolume(vPitch, vVolume, normalizationMethod));
        if (!singer.IsInWaitAnim())
            BodyAnimatorContral.SetAnimator(core, vPitch, singer.ListAnimator);
        singer.animStateNormalize = vPitch;
    }

    /// <summary>How far the mouth opens, from 0 to 1.</summary>
    public float NormalizePitchAndVolume(float pitch, float volume, int method)
    {
        const float highest = 4000, loudest = 100;
        float v = Math.Clamp(volume / loudest, 0, 1), p = Math.Clamp(pitch / highest, 0, 1);
        return method switch
        {
            0 => Math.Clamp(v * normalizedVolumeRate + p * normalizedPitchRate, 0, 1),
            1 => (p + v) * 0.5f,
            2 => MathF.Sqrt(p * v),
            4 => MathF.Max(v, p),
            _ => v,
        };
    }

    /// <summary>A good singer dances in every chorus; a chorus that the server has on record is danced for whoever comes later, too.</summary>
    void UpdateChrous()
    {
        if (core.chorusController.IsPlaying)
            return;
        double elapsed = SongTime;
        foreach (var chorus in choruses)
        {
            if (!chorus.Holds(elapsed))
                continue;
            if (core.DataMgr.curChorusId != chorus.Index && core.DataMgr.GetAccuracyLevel(core.DataMgr.curAccuracyScore) is not { Level: > Dances })
                return;
            core.chorusController.Init(0, (float)chorus.Duration, core.DataMgr.effectSeed);
            core.chorusController.Start((float)(elapsed - chorus.Start));
            YLog.Debug($"激活副歌{chorus.Index}: start={chorus.Start}, end={chorus.Start + chorus.Duration}, 当前时间={elapsed}");
            core.DataMgr.curChorusId = -1;
            if (core.VoiceRoomMdu != null && DataManager.IsMe(core.CharacterMgr.Character?.Uid))
                core.NetMgr.KTVNet.RequestSongChorusIdUrl(chorus.Index, core.DataMgr.panoramicInfo?.RoomRound);
            return;
        }
    }
}
