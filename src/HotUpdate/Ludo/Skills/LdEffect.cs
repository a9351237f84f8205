using System;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

public enum Effect_camera { full = 1, target, user, none }

public enum Effect_type { single = 1, twin, sp_single, sp_dtwin }

public enum Effect_usePlayer { target = 1, self }

public enum Effect_trigger { after_use = 1, after_use_effect, after_target_effect, after_move, after_choes, after_special_show, after_dice }

/// <summary>What belongs to the use of a prop: who does what, and when.</summary>
public class LdEffectData
{
    public int effectId, nDurTime;

    /// <summary>An animation, a semicolon, and which part of it.</summary>
    public string strAniRes = "";

    public string strCamType = "", strEffectType = "", usePlayer = "", strTrigger = "";

    public void SetData(PropEffect told) =>
        (effectId, strCamType, strEffectType, strAniRes, usePlayer, strTrigger, nDurTime) = (told.EffectId, told.Camera, told.EffectType, told.AssetId, told.EffectTarget, told.EffectTrigger, told.EffectDuration);

    public Effect_camera GetEffectCamera() => strCamType.Length == 0 ? Effect_camera.none : Enum.Parse<Effect_camera>(strCamType);
    public Effect_type GetEffectType() => Enum.Parse<Effect_type>(strEffectType);
    public Effect_usePlayer GetEffectUsePlayer() => Enum.Parse<Effect_usePlayer>(usePlayer);
    public Effect_trigger GetEffectTrigger() => Enum.Parse<Effect_trigger>(strTrigger);
}

/// <summary>One of them, for one skill. How it looks is up to the skill.</summary>
public class LdEffect(LdEffectData data, int uid)
{
    protected bool m_isPlaying;
    protected LdCharacter m_self, m_target;

    public LdEffectData EffectData => data;
    public int Uid => uid;
    public Effect_type EffectType { get; private set; }
    public Effect_camera EffectCamera { get; private set; }
    public Effect_usePlayer EffectUsePlayer { get; private set; }
    public Effect_trigger EffectTrigger { get; private set; }

    public void Create() => ParseParam();

    public virtual void ParseParam() =>
        (EffectType, EffectCamera, EffectUsePlayer, EffectTrigger) = (data.GetEffectType(), data.GetEffectCamera(), data.GetEffectUsePlayer(), data.GetEffectTrigger());

    public void Play(LdCharacter self, LdCharacter target) => (m_self, m_target, m_isPlaying) = (self, target, true);

    public void Update() { }

    public void Destroy() => m_isPlaying = false;
}
