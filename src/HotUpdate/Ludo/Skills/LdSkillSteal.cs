/*
 * Plays a theft as a fixed row of poses, pauses and camera turns between thief and victim. The
 * caller sets itemId before each Play, since the skill is kept between uses and RealPlay reads the
 * field again at several steps.
 */
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>What somebody had, another one has now.</summary>
public class LdSkillSteal(LdCore core, LdSkillData data) : LdSkill(core, data)
{
    /// <summary>
    /// Milliseconds; together 2000 + 1200 + 2600 + 2600 make a show of 8.4 seconds.
    /// </summary>
    const int Beckons = 2000, Seen = 1200, Misses = 2600, Shows = 2600;
    const float Flies = .9f;

    /// <summary>What is stolen.</summary>
    public int itemId;

    protected override async Task RealPlay(LdCharacter self, LdCharacter target)
    {
        self.LookAtBase();
        target.LookAtBase();
        self.Play(AnimState.anim_robber);
        target.PlayWithProp(AnimState.anim_itemidle, itemId);
        await Core.Show.Wait(Beckons);
        Core.SwitchTarget(target);
        await Core.Show.Wait(Seen);
        target.Play(AnimState.anim_berobber);
        Core.CharacterMgr.FlyProp(itemId, self, Flies);
        await Core.Show.Wait(Misses);
        Core.SwitchTarget(self);
        self.PlayWithProp(AnimState.anim_itemidle, itemId);
        await Core.Show.Wait(Shows);
        // Hidden only after the thief has shown it.
        Core.CharacterMgr.HidePropGo(itemId);
        target.Play(AnimState.anim_idle);
    }
}
