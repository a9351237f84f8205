/*
 * Makes one LdSkill for each prop id and keeps it, so that later uses share its parsed parameters
 * and effects. The row's type string picks the class, and ParseParam runs before AddEffects, which
 * reads the ids it has filled in. PlaySkill starts a show, while Update and Destroy reach the
 * skills made so far.
 */
using System;
using System.Collections.Generic;

namespace KivoroGame;

/// <summary>What props do, made when it is first asked for.</summary>
public class LdSkillMgr(LdCore core) : LdBaseMgr(core)
{
    public const int Rollback = 1001, Steal = 1002, Kill = 1003, Swap = 1004;

    readonly Dictionary<int, LdSkill> m_mapSkill = [];

    /// <summary>Null for a kind that nobody knows.</summary>
    public LdSkill GetOrCreateSkill(int id)
    {
        // A null is stored as well, so Create runs once for an id; that is why the loops below
        // test for null.
        if (!m_mapSkill.TryGetValue(id, out var skill))
            m_mapSkill.Add(id, skill = Create(id));
        return skill;
    }

    LdSkill Create(int id)
    {
        if (Core.LudoGameData.GetSkillData(id) is not { } told)
        {
            YLog.Error($"{id} skillData is null");
            told = LdSkillData.Usual(id);
        }
        var data = new LdSkillData(told);
        // TryParse also accepts a number as text, such as "7", which then falls to the inner null.
        LdSkill made = Enum.TryParse<SkillType>(data.strSkillType, out var type)
            ? type switch
            {
                SkillType.move_random => new LdSkill_move_random(Core, data),
                SkillType.steal_random => new LdSkillSteal(Core, data),
                SkillType.crash => new LdSkillKill(Core, data),
                SkillType.teleport => new LdSkillSwap(Core, data),
                _ => null,
            }
            : null;
        made?.ParseParam();
        made?.AddEffects();
        return made;
    }

    /// <summary>Without anybody who waits for its end.</summary>
    public void PlaySkill(int id, LdCharacter self, LdCharacter target)
    {
        if (GetOrCreateSkill(id) is { } skill)
            Core.Life.Play(() => skill.Play(self, target));
    }

    public void Update()
    {
        foreach (var skill in m_mapSkill.Values)
            skill?.Update();
    }

    public void Destroy()
    {
        foreach (var skill in m_mapSkill.Values)
            skill?.Destroy();
        // Forgotten after being destroyed, so the next request makes a fresh skill.
        m_mapSkill.Clear();
    }
}
