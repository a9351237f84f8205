/*
 * Slides the target back over the tiles that SetNetData has handed over, so that call comes before
 * each Play. RealPlay shows the dice and its number, runs a storyboard, and then moves the pawn
 * one tile at a time while the number counts down. The path alone decides where the pawn ends; the
 * number thrown is only shown.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace KivoroGame;

/// <summary>Somebody slips, as far back as a second throw says.</summary>
public class LdSkill_move_random(LdCore core, LdSkillData data) : LdSkill(core, data)
{
    public enum EnDicType { front = 1, back }

    /// <summary>What the server says of it.</summary>
    public class NetData_move_random
    {
        public int Moves;
        public List<int> SpaceIds = [];
    }

    const int Thrown = 1200, Read = 900, Slips = 700, Highest = 6;

    readonly NetData_move_random m_netData = new();
    EnDicType m_dicType = EnDicType.back;
    int m_dicMaxNum = -Highest;
    bool m_bKill;

    public override void ParseParam()
    {
        base.ParseParam();
        // Takes exactly two parts: "back;6" sets back and 6, while a lone "back" leaves both
        // fields as they were.
        if (SkillData.strTypeParam.Split(';') is [var type, var most])
            (m_dicType, m_dicMaxNum) = (Enum.Parse<EnDicType>(type), int.Parse(most));
    }

    /// <param name="isKill">Somebody stands where it ends: the next thing that happens is theirs.</param>
    public void SetNetData(int moves, IEnumerable<int> spaceIds, bool isKill) => (m_netData.Moves, m_netData.SpaceIds, m_bKill) = (moves, [.. spaceIds], isKill);

    protected override async Task RealPlay(LdCharacter self, LdCharacter target)
    {
        var (dice, way) = (Core.diceController, m_netData.SpaceIds);
        Core.SwitchTarget(target);
        await Core.Show.Wait(LdCamController.SwitchMills);
        dice.PlayBackDice(target.Avatar.Transform.Position);
        await Core.Show.Wait(Thrown);
        // Zero moves means that none were told, so a number from 1 to 6 is drawn for show; Next
        // leaves out its upper bound, hence the + 1.
        int number = m_netData.Moves != 0 ? m_netData.Moves : Random.Shared.Next(1, Highest + 1);
        Messenger.Broadcast(MsgType.LudoShowDiceNumEff_Back, true, target.Avatar.Transform, number);
        Core.Sound("sound_flying_dice_normal");
        await Core.Show.Wait(Read);
        Core.Map.SetFinalScreenFx(false);
        await LdCharacter.ShowCollider(null, target, "250305061902102600012010", "6240010110", "6240010110");
        RestoreFinalLaneFx();
        target.Play(AnimState.beslow);
        await Core.Show.Wait(Slips);
        // Entry 0 is passed over. A path of 12, 11, 10, 9 slides to 11, 10 and 9 and shows 3, 2
        // and 1; with fewer than two entries the pawn stays put.
        for (int i = 1; i < way.Count; i++)
        {
            dice.PlayDiceNumberVFX(target.Avatar.Transform, way.Count - i, isBack: true, isMoving: true);
            // An unknown tile is left out, though its number has been shown.
            if (Core.Map.GetTile(way[i]) is { } space)
                await target.Slide(space);
        }
        // Comes before the return below, so the number goes away in either case.
        Messenger.Broadcast(MsgType.LudoShowDiceNumEff_Back, false, target.Avatar.Transform, 0);
        if (m_bKill)
            return;
        target.LookAhead();
        target.Play(AnimState.anim_idle);
    }
}
