/*
 * Shows a player's trouble on the avatar: clothes frozen or glitching, and a face that grows
 * colder with the level of loss. LoseMedLevel clears the effects of the former level, asks for new
 * ones and lets SetIceFaceMat fade the skin. Effects arrive later by callback, so each is checked
 * against the level that holds by then.
 */
using System.Collections.Generic;
using System.Linq;

namespace VoiceRooms;

// How it shows on them that they fall behind, and what lies on their clothes.
public partial class MedCharacter
{
    const float Warm = 0.8f, Coldest = 0.23f, Freezing = 2;
    static readonly Color ice = Color.Parse("#C4E2FF");

    /// <summary>By level: how cold the face is, less being colder, and what happens at the head.</summary>
    static readonly (float Strength, string[] Effects)[] cold = [(Warm, []), (0.58f, []), (0.331f, ["vfx_losemed_biti01"]), (Coldest, ["vfx_losemed_biti02", "vfx_losemed_smoke"])];

    /// <summary>
    /// The key is kept because recycling asks for it together with the effect.
    /// </summary>
    readonly List<(string Key, SceneObject Effect)> loseMedVfx = [];

    /// <summary>
    /// Where the fade stands right now, not where it is going.
    /// </summary>
    float frost = Warm;
    int level;

    /// <summary>
    /// Frozen wins if both are set; a player without an entry has neither.
    /// </summary>
    void ShowClothing()
    {
        if (core.DataMgr.PlayerFrozenStatus.GetValueOrDefault(Uid))
            Avatar.ShowFrozenEffect();
        else if (core.DataMgr.PlayerGlitchStatus.GetValueOrDefault(Uid))
            Avatar.ShowGlitchEffect();
        else
            Avatar.HideClothingEffects();
    }

    public void LoseMedLevel(int level)
    {
        foreach (var (key, effect) in loseMedVfx)
            MedEffectManager.Instance.RecycleEffect(key, effect);
        loseMedVfx.Clear();
        this.level = level;
        if (!IsLoadFinish)
            return;
        if (level != 0)
            core.PlayEffect("vfx_losemed_pengwu", Avatar.Transform.Position, 3);
        // Levels beyond the table take its ends: 5 is treated as 3, below 0 as 0.
        var (strength, effects) = cold[System.Math.Clamp(level, 0, cold.Length - 1)];
        foreach (string key in effects)
            core.PlayEffect(key, default, -1, Avatar.Transform.FindDeep(DressUpConst.HeadName), 1, effect =>
            {
                // Something else is true by now.
                if (this.level != level || core.Life.HasEnded)
                    MedEffectManager.Instance.RecycleEffect(key, effect);
                else
                    loseMedVfx.Add((key, effect));
            });
        SetIceFaceMat(strength);
    }

    public void SetIceFaceMat(float value)
    {
        if (value == frost)
            return;
        SkinnedRenderer[] heads = [.. Enumerable.Range(0, 3).Select(i => Avatar.Transform.FindDeep("head_LOD" + i)?.Get<SkinnedRenderer>()).Where(static head => head != null)];
        // The former fade must stop first, or both would write frost. The new one goes on from
        // where it was.
        Tween.KillAll(Avatar.SceneObject);
        Tween.Between(frost, value, Freezing, now =>
        {
            frost = now;
            // Checked again at each step, as a head may vanish during the fade.
            foreach (var head in heads.Where(static head => head != null))
            {
                var block = head.GetProperties() ?? new();
                // 0.8 gives 0 and leaves white; 0.23 gives 0.57 / 0.57 = 1, full ice; 0.58 gives
                // about 0.39.
                var tint = Color.Lerp(Color.White, ice, (Warm - now) / (Warm - Coldest));
                block.SetFloat("_AddColorOff", 0);
                // Tone reads the shared material, not this block, so the tint does not multiply
                // with itself from step to step.
                block.SetColor("_AddColor", Tone(head) * tint);
                head.SetProperties(block);
            }
        }).SetTarget(Avatar.SceneObject);
    }

    /// <summary>The colour that the skin has anyway.</summary>
    static Color Tone(SkinnedRenderer head) => head.SharedMaterials[0].Alive() is { } skin && skin.GetFloat("_AddColorOff") < 0.5f ? skin.GetColor("_AddColor") : Color.White;
}
