/*
 * Starts single quiz scenes from the keyboard, on the test environment only. DebugKeys first
 * checks that players and a loaded map are there, then compares held and newly pressed keys.
 * Scenes that take time run through Life.Play.
 */
using System;

namespace VoiceRooms;

// Scenes at the press of a key, for who works on them. Elsewhere whoever types would set them off.
public partial class MedCore
{
    /// <summary>
    /// The place in the array is the value: Digit3 gives 3, and Q, W and E give 0 to 2.
    /// </summary>
    static readonly Key[] digits = [Key.Digit0, Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5], pairKeys = [Key.Q, Key.W, Key.E];

    /// <summary>
    /// Null until the first check, so the environment is asked for only once.
    /// </summary>
    bool? isForTests;

    void DebugKeys()
    {
        // Some scenes take ListPlayer[0], which an empty list doesn't have.
        if (!(isForTests ??= DataManager.Instance.GlobalModel.GetServerEnv() == "test") || CharacterMgr.ListPlayer.Count == 0 || CurMap is not { IsLoadFinish: true })
            return;
        bool isControl = Input.IsHeld(Key.LeftControl);
        // Without a pressed key the index is -1, which the range checks below turn away.
        int digit = Array.FindIndex(digits, Input.IsPressed), pair = Array.FindIndex(pairKeys, Input.IsPressed);
        if (Input.IsPressed(Key.A))
            YLog.Med("触发玩家答题测试，随机数为: " + Random.Shared.Next(51));
        if (Input.IsPressed(Key.S))
        {
            YLog.Med("触发玩家跳过讨论测试");
            Net.SkipTalk();
        }
        if (isControl && digit is >= 0 and <= 3)
        {
            YLog.Med("LoseMedLevel " + digit);
            CharacterMgr.ListPlayer.ForEach(player => player.LoseMedLevel(digit));
        }
        if (isControl && pair >= 0)
        {
            YLog.Med("Hepai " + (pair + 1));
            var first = CharacterMgr.ListPlayer[0];
            Life.Play(() => ShowHePai(CharacterMgr.CloneAvatar(first, first), first, first, pair + 1));
        }
        // Digits count from 1 here and seats from 0: S held with 1 lights seat 0.
        if (Input.IsHeld(Key.S) && digit > 0 && CharacterMgr.GetPlayerFromSeat(digit - 1) is { } lit)
            Life.Play(async () =>
            {
                await Net.LightUp(lit);
                await Life.Wait(2000);
                Net.Dim();
            });
        if (Input.IsPressed(Key.O))
            ShowNumbers(false);
        if (Input.IsPressed(Key.P) || Input.IsPressed(Key.R))
            ShowNumbers(true);
        if (Input.IsPressed(Key.L))
            Life.Play(() => Net.Celebrate(CharacterMgr.ListPlayer[0]));
    }

    void ShowNumbers(bool areShown)
    {
        if (areShown)
            Answers.RevertNumberAllForce();
        else
            Answers.HideAll();
        MedEffectPanel.Current?.SetHepaiHeartVisible(areShown);
    }
}
