using System;
using System.Linq;

namespace VoiceRooms;

// Scenes at the press of a key, for who works on them. Elsewhere whoever types would set them off.
public partial class MedCore
{
    static readonly Key[] digits = [Key.Digit0, Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5], pairKeys = [Key.Q, Key.W, Key.E];

    bool? isForTests;

    void DebugKeys()
    {
        if (!(isForTests ??= DataManager.Instance.GlobalModel.GetServerEnv() == "test") || CharacterMgr.ListPlayer.Count == 0 || CurMap is not { IsLoadFinish: true })
            return;
        bool isControl = Input.IsHeld(Key.LeftControl);
        int digit = Array.FindIndex(digits, Input.IsPressed), pair = Array.FindIndex(pairKeys, Input.IsPressed);
        if (isControl && digit is >= 0 and <= 3)
            CharacterMgr.ListPlayer.ForEach(player => player.LoseMedLevel(digit));
        else if (isControl && pair >= 0)
            Life.Play(() => ShowHePai(Ready((CharacterMgr.ListPlayer[0], CharacterMgr.ListPlayer[0], null)), CharacterMgr.ListPlayer[0], CharacterMgr.ListPlayer[0], pair + 1));
        else if (Input.IsHeld(Key.S) && digit > 0 && CharacterMgr.GetPlayerFromSeat(digit - 1) is { } lit)
            Life.Play(async () =>
            {
                await LightUp(lit);
                await Life.Wait(2000);
                Dim();
            });
        else if (Input.IsPressed(Key.S))
            Net.SkipTalk();
        else if (Input.IsPressed(Key.O))
            Answers.HideAll();
        else if (Input.IsPressed(Key.P) || Input.IsPressed(Key.R))
            Answers.RevertNumberAllForce();
        else if (Input.IsPressed(Key.L))
            Life.Play(() => Celebrate(CharacterMgr.ListPlayer[0]));
    }
}
