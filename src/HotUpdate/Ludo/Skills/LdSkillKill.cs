/*
 * Shows the bomb's hit: the camera turns to the target, a storyboard runs, and the pawn comes home
 * after it.
 */
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>A bomb sends somebody home.</summary>
public class LdSkillKill(LdCore core, LdSkillData data) : LdSkill(core, data)
{
    protected override async Task RealPlay(LdCharacter self, LdCharacter target)
    {
        Core.SwitchTarget(target);
        await Core.Show.Wait(500);
        Core.Map.SetFinalScreenFx(false);
        // Not awaited yet, so that SendHome happens 600 ms into the running storyboard.
        var story = LdCharacter.ShowCollider(target, self, "250414034657103000000910", "6240070110", "6240070210");
        await Core.Show.Wait(600);
        target.SendHome();
        await story;
        RestoreFinalLaneFx();
        await target.ComeHome();
    }
}
