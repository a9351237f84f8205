using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>What a prop does to somebody: whom one may choose, and how it is shown. Whoever used it keeps the dice.</summary>
public abstract class LdSkill(LdCore core, LdSkillData data)
{
    const int Using = 1500;

    readonly List<Skill_conditionsType> conditionsAnd = Parse(data.strConditions_and), conditionsOr = Parse(data.strConditions_or);
    readonly Skill_target_type targetType = Enum.Parse<Skill_target_type>(data.strTargetType);

    readonly List<LdEffect> Effects = [.. data.strEffectarr.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(id => core.LudoGameData.GetEffectData(int.Parse(id))).Where(told => told != null).Select(told => new LdEffect(told))];

    protected LdCore Core => core;
    public LdSkillData SkillData => data;

    static List<Skill_conditionsType> Parse(string conditions) => [.. conditions.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<Skill_conditionsType>)];

    /// <summary>Whether the one on turn may choose who sits there.</summary>
    public bool CanSelect(int seat) =>
        core.LudoGameData.GetPlayerInfo(seat) is { } target && !(targetType == Skill_target_type.other && seat == core.LudoGameData.turnPlayerSeat)
        && conditionsAnd.TrueForAll(c => Holds(c, target)) && (conditionsOr.Count == 0 || conditionsOr.Exists(c => Holds(c, target)));

    bool Holds(Skill_conditionsType condition, LdPlayerInfo target) => condition switch
    {
        Skill_conditionsType.target_has_item => target.HasPropNum > 0,
        Skill_conditionsType.target_is_outline => core.Map.GetTile(target.playerSpaceId) is { is_outline: true },
        Skill_conditionsType.target_is_inline => core.Map.GetTile(target.playerSpaceId) is { is_inline: true },
        _ => true,
    };

    /// <param name="self">Who does it; of two who change places, the first.</param>
    public async Task Play(LdCharacter self, LdCharacter target)
    {
        var user = core.CharacterMgr.GetCurPlayer();
        core.Cameras.SetFullScreen(false);
        core.Cameras.SwitchTarget(user);
        user.LookAtBase();
        user.PlayWithProp(AnimState.anim_useItem, data.skillId);
        await core.Show.Wait(Using);
        core.CharacterMgr.HidePropGo(data.skillId);
        await RealPlay(self, target);
        foreach (var effect in Effects.Where(e => e.EffectTrigger == Effect_trigger.after_special_show))
            effect.Play(self, target);
    }

    protected abstract Task RealPlay(LdCharacter self, LdCharacter target);
}
