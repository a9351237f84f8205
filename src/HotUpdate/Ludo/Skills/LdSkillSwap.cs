/*
 * Takes two pawns through four timed stages, rising, growing, crossing and coming down, and then
 * puts them on their new tiles. The caller sets tileId1 for self and tileId2 for target before
 * Play. Both starts a stage for the two pawns together, and its wait has to outlast the tweens
 * begun in it. Full screen and player visibility are switched at the start and back at the end.
 */
using System;
using System.Numerics;
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>Two rise, pass each other in the air, and come down in the other's place.</summary>
public class LdSkillSwap(LdCore core, LdSkillData data) : LdSkill(core, data)
{
    const float Large = 1.5f, Largest = 2.2f, High = 1.5f;

    /// <summary>Where the first one comes down, and the second.</summary>
    public int tileId1, tileId2;

    protected override async Task RealPlay(LdCharacter self, LdCharacter target)
    {
        LdCharacter[] pawns = [self, target];
        LdMapCom[] spaces = [Core.Map.GetTile(tileId1), Core.Map.GetTile(tileId2)];
        Core.Map.SetArrowPathFxActive(false);
        Core.Cameras.SetFullScreen(true, true);
        Messenger.Broadcast(MsgType.LudoUpdatePlayerVisible, false);
        await Both(1200, (pawn, i) =>
        {
            pawn.Play(i == 0 ? AnimState.teleport_rise : AnimState.beteleport_rise);
            pawn.SetScale(Large, .5f);
        });
        await Both(500, (pawn, i) =>
        {
            pawn.Play(i == 0 ? AnimState.teleport_loop : AnimState.beteleport_loop);
            pawn.SetScale(Largest, .5f);
            // Still above the pawn's own tile; the new tiles come in with the next stage.
            pawn.Float(pawn.CurMapCom.Position + Vector3.UnitY * High, .5f);
        });
        // The flight takes 1.6 seconds and the wait 1.65, so both have arrived before the descent
        // begins.
        await Both(1650, (pawn, i) => pawn.Float(spaces[i].Position + Vector3.UnitY * High, 1.6f));
        await Both(1200, (pawn, i) =>
        {
            pawn.Play(i == 0 ? AnimState.teleport_down : AnimState.beteleport_down);
            pawn.SetScale(1, .6f);
            pawn.Float(spaces[i].Position, .6f);
        });
        // By now the descent's .6 second tweens are over, so none of them pulls at a pawn while it
        // is placed.
        foreach (int i in new[] { 0, 1 })
        {
            pawns[i].MovetoMapCom(spaces[i]);
            pawns[i].LookAhead();
            pawns[i].Play(AnimState.anim_idle);
        }
        Messenger.Broadcast(MsgType.LudoUpdatePlayerVisible, true);
        Core.Cameras.SetFullScreen(false);

        Task Both(int wait, Action<LdCharacter, int> what)
        {
            // Index 0 picks the teleport animations and the first tile, 1 the beteleport ones and
            // the second. One wait serves both, so they move at the same time.
            what(self, 0);
            what(target, 1);
            return Core.Show.Wait(wait);
        }
    }
}
