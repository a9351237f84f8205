using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>What somebody had, another one has now.</summary>
public class LdSkillSteal(LdCore core, LdSkillData data) : LdSkill(core, data)
{
    const int Beckons = 1500, Misses = 2400, Shows = 1800;

    /// <summary>What is stolen.</summary>
    public int itemId;

    protected override async Task RealPlay(LdCharacter self, LdCharacter target)
    {
        self.LookAtBase();
        target.LookAtBase();
        self.Play(AnimState.anim_robber);
        await Core.Show.Wait(Beckons);
        target.Play(AnimState.anim_berobber);
        Core.SwitchTarget(target);
        await Core.Show.Wait(Misses);
        Core.SwitchTarget(self);
        self.PlayWithProp(AnimState.anim_itemidle, itemId);
        await Core.Show.Wait(Shows);
        Core.CharacterMgr.HidePropGo(itemId);
        target.Play(AnimState.anim_idle);
    }
}
