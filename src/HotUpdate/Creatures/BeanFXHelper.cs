/// <summary>Sounds and effects that all creatures share.</summary>
public static class BeanFXHelper
{
    /// <summary>
    /// The sound paths are also the keys of BeanManager.sfxDic, so a sound is found only under the
    /// path it was loaded with.
    /// </summary>
    const string Sounds = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_common/plimmo/";
    const string Effects = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_plimmo/prefab/";

    public const string audio_Appear = Sounds + "appear.mp3", audio_Disappear = Sounds + "disappear.mp3";
    public const string audio_Poke = Sounds + "poke.mp3", audio_Charge = Sounds + "charge.ogg";
    /// <summary>
    /// Unlike the sounds, effects are loaded when first played, by BeanManager.PlayVFX_Base.
    /// </summary>
    public const string vfx_Appear = Effects + "vfx_gr_td_danshen_01.prefab", vfx_Disappear = Effects + "vfx_gr_td_xiaoshi_01.prefab";
    public const string vfx_Poke = Effects + "vfx_glitch_001.prefab";
}
