/*
 * Holds one prop's configuration row as plain fields, which LdSkill.ParseParam later splits and
 * turns into enums. Usual supplies a built-in row for an id that the list lacks; any id other than
 * Steal, Kill and Swap gets the move_random row there. Both kinds of row take the same path
 * afterwards, so their strings must spell the enum members exactly.
 */
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace KivoroGame;

/// <summary>
/// Matched by name with a row's type string, so renaming a member cuts off the rows that use it.
/// LdSkillMgr.Create needs a case for a new one.
/// </summary>
public enum SkillType { move_random, steal_random, crash, teleport }

/// <summary>Whom one may choose: of all these, only "other" leaves out oneself.</summary>
public enum Skill_target_type { self = 1, other, friend, all, map_outline, map_inline, map_start }

public enum Skill_conditionsType
{
    /// <summary>
    /// Rows name these in lists parted by semicolons; the numbers run on from 1 to 11.
    /// </summary>
    target_has_item = 1, target_is_flying, target_is_start, target_is_outline, target_is_inline, self_has_item, self_is_flying, self_is_start, self_is_outline, self_is_inline, target_range,
}

/// <summary>What a prop does, in the words of the server's list.</summary>
public class LdSkillData(PropSkill told)
{
    public readonly int skillId = told.SkillId, targetNum = told.TargetNum;
    public readonly string strSkillType = told.SkillType, strTypeParam = told.SkillParm, strTargetType = told.TargetType, strConditions_and = told.ConditionsAnd, strConditions_or = told.ConditionsOr,
        strEffectarr = told.EffectId;

    const string Effects = "100101;100102;100103";

    /// <summary>For a list that lacks it.</summary>
    public static PropSkill Usual(int id) => id switch
    {
        LdSkillMgr.Steal => new() { SkillId = id, SkillType = "steal_random", SkillParm = "1", TargetType = "other", TargetNum = 1, ConditionsAnd = "target_has_item", EffectId = Effects },
        LdSkillMgr.Kill => new() { SkillId = id, SkillType = "crash", TargetType = "other", TargetNum = 1, ConditionsAnd = "target_is_outline", EffectId = Effects },
        LdSkillMgr.Swap => new() { SkillId = id, SkillType = "teleport", TargetType = "all", TargetNum = 2, ConditionsAnd = "target_is_outline", EffectId = Effects },
        _ => new() { SkillId = id, SkillType = "move_random", SkillParm = "back;6", TargetType = "other", TargetNum = 1, ConditionsOr = "target_is_outline;target_is_inline", EffectId = Effects },
    };
}
