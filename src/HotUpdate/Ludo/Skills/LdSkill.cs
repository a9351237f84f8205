/*
 * Carries one prop's act from its configuration row to its last effect. ParseParam turns the row's
 * strings into enums and id lists, and AddEffects then makes the effects from those ids; CanSelect
 * relies on the parsed conditions too. Play shows the user with the prop, hands over to the
 * subclass's RealPlay for the part that differs, and then starts the effects that wait for it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>What a prop does to somebody: whom one may choose, and how it is shown. Whoever used it keeps the dice.</summary>
public abstract class LdSkill(LdCore core, LdSkillData data)
{
    /// <summary>
    /// Milliseconds that the user is seen with the prop before it is hidden and RealPlay begins.
    /// </summary>
    const int Using = 1500;

    /// <summary>
    /// Set by Play and cleared only by Destroy: effects started as Play's last step still need
    /// Update after its task has ended.
    /// </summary>
    protected bool m_isPlaying;
    protected LdCharacter m_self, m_target;

    protected LdCore Core => core;
    public LdSkillData SkillData => data;
    public List<LdEffect> Effects { get; } = [];
    public SkillType SkillType { get; private set; }
    public Skill_target_type TargetType { get; private set; }
    public List<Skill_conditionsType> ConditionsAnd { get; private set; }
    public List<Skill_conditionsType> ConditionsOr { get; private set; }
    public List<int> EffectIdArr { get; private set; }

    public virtual void ParseParam()
    {
        (SkillType, TargetType) = (Enum.Parse<SkillType>(data.strSkillType), Enum.Parse<Skill_target_type>(data.strTargetType));
        (ConditionsAnd, ConditionsOr) = (Parse(data.strConditions_and, Enum.Parse<Skill_conditionsType>), Parse(data.strConditions_or, Enum.Parse<Skill_conditionsType>));
        EffectIdArr = Parse(data.strEffectarr, int.Parse);
    }

    /// <summary>
    /// "100101;100102" gives two values, and empty entries are dropped. An entry that read can't
    /// parse throws, so a misspelt enum name stops ParseParam.
    /// </summary>
    static List<T> Parse<T>(string list, Func<string, T> read) => [.. list.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(read)];

    /// <summary>
    /// Needs ParseParam first, and adds again on a second call.
    /// </summary>
    public void AddEffects() => Effects.AddRange(EffectIdArr.Select(core.EffectMgr.CreateEffect));

    /// <summary>Whoever uses it isn't always oneself: the others see whom they may choose.</summary>
    public bool IsOkTarget(LdCharacter pawn) => pawn != null && !(TargetType == Skill_target_type.other && pawn.Seat == core.LudoGameData.turnPlayerSeat);

    /// <summary>Whether the one on turn may choose who sits there.</summary>
    public bool CanSelect(int seat) =>
        core.LudoGameData.GetPlayerInfo(seat) is { } target && IsOkTarget(core.CharacterMgr.GetPlayer(seat)) && ConditionsAnd.TrueForAll(c => Holds(c, target))
        && (ConditionsOr.Count == 0 || ConditionsOr.Exists(c => Holds(c, target)));

    /// <summary>
    /// A seat on a tile the map doesn't know fails the outline and inline tests, since null doesn't
    /// match the pattern. A condition without a case of its own counts as met.
    /// </summary>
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
        (m_self, m_target, m_isPlaying) = (self, target, true);
        // The one on turn, who need not be self: with a swap, self is merely the first of the two
        // pawns.
        var user = core.CharacterMgr.GetCurPlayer();
        core.Cameras.SetFullScreen(false);
        core.SwitchBack(user);
        user.LookAtBase();
        user.PlayWithProp(AnimState.anim_useItem, data.skillId);
        await core.Show.Wait(Using);
        core.CharacterMgr.HidePropGo(data.skillId);
        await RealPlay(self, target);
        foreach (var effect in Effects.Where(e => e.EffectTrigger == Effect_trigger.after_special_show))
        {
            effect.Play(self, target);
            // "a;b" gives "a" and "b"; a lone "a" gets "0" as its second part.
            string[] does = effect.EffectData.strAniRes.Split(';');
            (effect.EffectUsePlayer == Effect_usePlayer.self ? self : target).Act(does[0], does.ElementAtOrDefault(1) ?? "0");
        }
    }

    public void Update()
    {
        if (m_isPlaying)
            Effects.ForEach(static effect => effect.Update());
    }

    public void Destroy()
    {
        Effects.ForEach(core.EffectMgr.DestroyEffect);
        m_isPlaying = false;
    }

    /// <summary>What a storyboard hid.</summary>
    protected void RestoreFinalLaneFx()
    {
        if (core.LudoGameData.isFinalLane)
            core.Map.PlayMapVfx(true);
    }

    /// <summary>
    /// The task must not complete before the show is over, because the effects with
    /// after_special_show start right after it.
    /// </summary>
    protected abstract Task RealPlay(LdCharacter self, LdCharacter target);
}
