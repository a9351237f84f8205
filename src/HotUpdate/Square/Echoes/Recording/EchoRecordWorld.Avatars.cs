/*
 * Builds and moves the two avatars of the recording scene: the writer, replaying the post, and the
 * user, whose lips follow the input. MakeAvatars starts both; Idle and Echo can be null, so they
 * are tested before use. DoUpdate then picks a new random recording about every 0.6 seconds and
 * plays it at a volume taken from m_fintensity or from the length of m_strInputWord, which the
 * phone's messages set. DropAvatars takes down the avatars and their bubbles.
 */
using System;
using System.Numerics;
using App.Data.Models;

// The writer of the post keeps acting it out; the user listens and moves the lips while they type or speak.
public partial class EchoRecordWorld
{
    const float Step = 0.6f, FaceSpeed = 10, Quiet = 0.2f, Loud = 0.75f, Listening = 0.2f, ShortText = 0.28f, LongText = 0.9f, ComeIn = 0.45f;
    const int LongTextFrom = 31;
    const string Head = "Head_M_point", Layer = "Default";

    static readonly Vector3 aside = new(0.6f, -0.5f, 0);

    readonly ShowOffAnim idleAct = new();
    EtPlayer _etIdlePlayer, _etEchoPlayer;
    KeyworldBubbleItem _IdleBubbleItem, _EchoBubbleItem;
    string _curSelectedRecordingId;
    float _recordAnimSyncDuration;
    bool m_isEchoPlayerOk;

    static string AnyRecording => ShowOffConst.recordingIds[Random.Shared.Next(ShowOffConst.recordingIds.Length)];

    ET_Avatar Idle => _etIdlePlayer?.etAvatar;
    ET_Avatar Echo => _etEchoPlayer?.etAvatar;

    void MakeAvatars()
    {
        (_curSelectedRecordingId, m_isEchoPlayerOk, _recordAnimSyncDuration) = (AnyRecording, false, 0);
        InitTheIdleAvatar();
        InitEchoAvatar();
    }

    void InitTheIdleAvatar()
    {
        // Without an outfit there is no writer, and Act lets the end of the user's movements end
        // the scene instead.
        if (squareShowOffInfo?.DressData is not { } outfit)
        {
            YLog.Error("EchoRecordWorld InitTheIdleAvatar failed without Equipments");
            return;
        }
        var spot = _echoRecordSceneConfig.player01;
        spot.LocalPosition = aside;
        _etIdlePlayer = new();
        _etIdlePlayer.CreatePlayer(this, outfit, avatar =>
        {
            PutBelow(avatar, spot);
            PlayIdleAnim();
            if (squareShowOffInfo.ShowData is { } words)
                _IdleBubbleItem = KeyworldBubbleMgr.Instance.CreateKeyworldBubbleItem(
                    squareShowOffInfo.ShowOffId, words, avatar.Transform, avatar.Transform.FindDeep(Head));
            spot.TweenPosition(Vector3.Zero, 0.8f);
        }, true, true);
    }

    void InitEchoAvatar()
    {
        // The user's own clothes, else the configured default ones; only when both are missing
        // does the user have no avatar.
        var outfit = DataManager.GetMyAvatarInfo()?.assetInfo?.GetEquipments() ?? DataManager.Instance.LocalConfigModule.GetDefaultDressupInfoClass()?.property_list;
        if (outfit == null)
        {
            YLog.Error("EchoRecordWorld InitEchoAvatar failed without Equipments");
            return;
        }
        var spot = _echoRecordSceneConfig.player02;
        var circle = _echoRecordSceneConfig.objCircleWave.Transform;
        // At scale zero nothing shows. The circle grows at once; the avatar waits until it has
        // been built and 0.35 seconds more have passed, and only then may DoUpdate drive it.
        spot.LocalScale = circle.LocalScale = Vector3.Zero;
        circle.TweenScale(new Vector3(1, 0.8f, 1), ComeIn);
        _etEchoPlayer = new();
        _etEchoPlayer.CreatePlayer(this, outfit, avatar =>
        {
            PutBelow(avatar, spot);
            Speak(Listening);
            Life.After(0.35f, () =>
            {
                spot.TweenScale(Vector3.One, ComeIn);
                m_isEchoPlayerOk = true;
            });
        }, true, true);
    }

    static void PutBelow(ET_Avatar avatar, Transform spot)
    {
        var place = avatar.Transform;
        place.SetParent(spot, keepWorld: false);
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    void DropAvatars()
    {
        // The bubbles were made on the avatars' transforms, so they go before the players. With
        // the fields nulled, a second call finds nothing to drop, and ShowBigBubble makes its
        // bubble anew.
        foreach (var bubble in new[] { _IdleBubbleItem, _EchoBubbleItem })
            if (bubble != null)
                KeyworldBubbleMgr.Instance.DestroyKeyworldBubbleItem(bubble);
        _IdleBubbleItem = _EchoBubbleItem = null;
        _echoBigBubble?.Dispose();
        _echoBigBubble = null;
        _etIdlePlayer?.OnDestroy();
        _etEchoPlayer?.OnDestroy();
        _etIdlePlayer = _etEchoPlayer = null;
        m_isEchoPlayerOk = false;
    }

    void Speak(float volume) => Echo?.RequireCom<CM_VoiceRecordPlayController>().PlayVoiceRecord(_curSelectedRecordingId, volume, true, false);

    void Think()
    {
        if (Echo is not { } avatar)
            return;
        avatar.Transform.LocalRotation = Quaternion.Identity;
        avatar.RequireCom<CM_AvatarSequenceSkillPlayController>().ARPlay(AnyRecording, "0", null, true, true);
    }

    /// <summary>As on the square.</summary>
    void PlayIdleAnim()
    {
        if (Idle is { } avatar && squareShowOffInfo.ActionData is { } action)
            idleAct.PreLoadAndPlay(avatar, action, "", false, null, null, null);
    }

    public override void DoUpdate(float deltaTime)
    {
        base.DoUpdate(deltaTime);
        if (!m_isOpenUI || !m_isEchoPlayerOk || m_isThink || Echo is not { } avatar)
            return;
        // Turns part of the way each frame: 0.2 of it at a frame of 0.02 seconds. From 0.1 seconds
        // on, the cap of 1 keeps it from overshooting.
        if (m_fintensity > Audible)
            avatar.Transform.LocalRotation = Quaternion.Slerp(avatar.Transform.LocalRotation, Quaternion.Identity, MathF.Min(deltaTime * FaceSpeed, 1));
        SetShowOffWaveIntensity(m_fintensity);
        // Counts only the frames that get this far, so the step stands still while m_isThink is
        // set.
        _recordAnimSyncDuration += deltaTime;
        if (_recordAnimSyncDuration < Step)
            return;
        _recordAnimSyncDuration = 0;
        _curSelectedRecordingId = AnyRecording;
        // While speaking, an intensity of 0.1 gives 0, 0.5 gives 0.3, and 0.9 is cut to 0.75 and
        // gives 0.55. While typing, up to 30 letters give 0.28, and 31 or more give 0.9.
        Speak(VolumeOf(IsVoice, m_fintensity, m_strInputWord.Length));
    }

    /// <summary>How wide the mouth opens.</summary>
    internal static float VolumeOf(bool isVoice, float intensity, int letters) =>
        isVoice ? intensity < Quiet ? 0 : MathF.Min(intensity, Loud) - Quiet : letters < LongTextFrom ? ShortText : LongText;
}
