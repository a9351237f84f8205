using System.Collections.Generic;

namespace KivoroGame;

/// <summary>The effects of all skills of a round, by a number that none of them has twice.</summary>
public class LdEffectMgr(LdCore core) : LdBaseMgr(core)
{
    readonly Dictionary<int, LdEffect> mapEffect = [];
    int m_effectUidCount;

    public static LdEffectData GetEffectData(int id) => id switch
    {
        100101 => new() { effectId = id, strCamType = "target", strEffectType = "single", strAniRes = "241119060934101100001210;0", usePlayer = "self", strTrigger = "after_use", nDurTime = 3000 },
        100102 => new() { effectId = id, strEffectType = "sp_single", strAniRes = "250305061902102600012010;6240010110", usePlayer = "target", strTrigger = "after_dice", nDurTime = 2000 },
        100103 => new() { effectId = id, strCamType = "target", strEffectType = "single", strAniRes = "250305061513102600004410;0", usePlayer = "target", strTrigger = "after_special_show", nDurTime = 2000 },
        _ => new() { effectId = id, strCamType = "full", strEffectType = "single", strAniRes = "res", usePlayer = "target", strTrigger = "after_use", nDurTime = 1 },
    };

    public LdEffect CreateEffect(int id)
    {
        var made = new LdEffect(GetEffectData(id), m_effectUidCount++);
        made.Create();
        mapEffect.Add(made.Uid, made);
        return made;
    }

    public void DestroyEffect(LdEffect effect)
    {
        mapEffect.Remove(effect.Uid);
        effect.Destroy();
    }
}
