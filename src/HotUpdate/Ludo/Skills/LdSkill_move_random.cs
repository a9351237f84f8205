using System.Collections.Generic;
using System.Threading.Tasks;
using Kivoro.Ludogame.Protobuf.GameEvent;

namespace KivoroGame;

/// <summary>Somebody slips, as far back as a second throw says.</summary>
public class LdSkill_move_random(LdCore core, LdSkillData data) : LdSkill(core, data)
{
    const int Thrown = 1200, Read = 900, Slips = 700;

    int moves;
    IReadOnlyList<int> spaceIds = [];
    PlayerKillByWalk kill;

    /// <param name="kill">Who stands where it ends; null for nobody.</param>
    public void SetNetData(int moves, IReadOnlyList<int> spaceIds, PlayerKillByWalk kill) => (this.moves, this.spaceIds, this.kill) = (moves, spaceIds, kill);

    protected override async Task RealPlay(LdCharacter self, LdCharacter target)
    {
        var dice = Core.diceController;
        Core.Cameras.SwitchTarget(target);
        await Core.Show.Wait(LdCamController.SwitchMills);
        dice.PlayBackDice(target.Avatar.Transform.Position);
        await Core.Show.Wait(Thrown);
        dice.PlayDiceNumberVFX(target.Avatar.Transform, moves, isBack: true);
        Core.Sound("sound_flying_dice_normal");
        await Core.Show.Wait(Read);
        target.Play(AnimState.beslow);
        await Core.Show.Wait(Slips);
        for (int i = 1; i < spaceIds.Count; i++)
        {
            dice.PlayDiceNumberVFX(target.Avatar.Transform, spaceIds.Count - i, isBack: true, isMoving: true);
            if (Core.Map.GetTile(spaceIds[i]) is { } space)
                await target.Slide(space);
        }
        dice.PlayDiceNumberVFX(null, 0);
        if (kill != null)
            await Core.FuncPlayerKillByWalk(kill, null, false);
        target.LookAhead();
        target.Play(AnimState.anim_idle);
    }
}
