/*
 * Shows the board game on a bench, with a SampleRound in place of the server. Build opens the core
 * with the made-up round and lays out buttons for each thing that can happen. Most of them pass
 * through Happen, which changes the round, gives the resulting push to the core's NetMgr and then
 * begins a new turn. Update measures how long the stage takes to play it all.
 */
using System;
using System.ComponentModel;
using System.Linq;

namespace KivoroGame;

/// <summary>The stage of the board game, with a round that is made up.</summary>
[Description("The board game's stage: throws, ways, knocks and props")]
public class sc_test_ludo : Bench
{
    SampleRound round;
    LdCore core;
    bool takesTurns = true;
    Label lasted;
    float seconds;

    public override bool IsSettled => core.HasOpened && base.IsSettled;

    protected override void Build()
    {
        round = new();
        var module = new LudoMdu(this.Life, new()) { Model = { LudoEnvironmentInfo = round.Environment } };
        module.CtrlGroup.SoundCtrl.Init();
        core = LdCore.Begin(World);
        this.Life.OnEnd(core.OnDestroy);
        this.Life.EachFrame(core.Update);
        // The upper bound of Next is exclusive, so this gives 1 to 6.
        core.NetMgr.Throws = (_, _) => Throw(Random.Shared.Next(1, 7));
        core.Failed = () => YLog.Error("The board can't be shown");
        this.Life.Pair(() => UIManager.Instance.ShowUI(UIType.LudoGamePlayingEffectPanel), () => UIManager.Instance.CloseUI(UIType.LudoGamePlayingEffectPanel));
        core.Init(module, round.State, round.Users, 0, new(), false, 20);
        Panel.Buttons([.. Enumerable.Range(1, 6).Select<int, (string, Action)>(n => (n.ToString(), () => Throw(n)))]);
        Panel.Buttons(("Jump", () => Happen(() => round.GoOn(4, core.Map))), ("Fly", () => Happen(() => round.GoOn(8, core.Map))), ("Knock out", Knock), ("Home", Win), ("Nudge", () => core.CharacterMgr.PlayerChuoYiChuo(round.Turn)));
        Panel.Buttons(("Slip", () => Use(1001)), ("Steal", () => Use(1002)), ("Bomb", () => Use(1003)), ("Swap", () => Use(1004)));
        Panel.Buttons([.. new[] { 1001, 1002, 1003, 1004 }.Select<int, (string, Action)>(prop => ("For whom? " + prop % 1000, () => Choose(prop)))]);
        Panel.Toggle("In turns", true, on => takesTurns = on);
        lasted = Panel.Text("");
        Panel.Toggle("From afar", false, on => core.Cameras?.SetFullScreen(on));
    }

    void Update()
    {
        // Adds up time while the stage is busy. The first idle frame writes the sum and sets it to
        // zero, so the text then stays until something else has played.
        if (!core.NetMgr.IsIdle)
            seconds += Time.Delta;
        else if (seconds > 0)
        {
            lasted.Text = $"It lasted {seconds:0.0} s";
            seconds = 0;
        }
        if (core.Cameras != null)
            core.Cameras.mainCamera.Viewport = new(0, Free.Y, Free.Width, 1 - Free.Y);
    }

    void Throw(int number) => Happen(() => round.Throw(number, core.Map));

    void Happen(Action what)
    {
        // Refused until the board is open and has played what came before; otherwise the round
        // would run ahead of what is seen.
        if (!core.HasOpened || !core.NetMgr.IsIdle)
            return;
        what();
        core.NetMgr.OnReceivedGameEvent(round.Told());
        // Told has already named the seat that acted, so the turn may change now. Without turns
        // the same seat goes again.
        core.NetMgr.OnNewTurnStart(round.NextTurn(takesTurns ? (round.Turn + 1) % LdCore.Seats : round.Turn));
    }

    void Knock() => Happen(() =>
    {
        round.Place(round.Turn, 5);
        round.Place((round.Turn + 1) % LdCore.Seats, 7);
        // Sends the new places by themselves, so that the stage has both pieces standing before
        // the walk from 5 begins. The throw goes out in the second push, from Happen.
        core.NetMgr.OnReceivedGameEvent(round.Told());
        round.Throw(2, core.Map);
    });

    void Win() => Happen(() =>
    {
        // Seat 0 is put on 104 and seat 2 on 304; the throw of 2 finishes if the map has two steps
        // left from there.
        round.Place(round.Turn, (round.Turn + 1) * 100 + 4);
        core.NetMgr.OnReceivedGameEvent(round.Told());
        round.Throw(2, core.Map);
    });

    void Use(int prop) => Happen(() =>
    {
        // Fixed places make the result easy to check: slipping takes the other from 16 to 13, and
        // swapping leaves 16 and 10.
        round.Place(round.Turn, 10);
        round.Place((round.Turn + 1) % LdCore.Seats, 16);
        core.NetMgr.OnReceivedGameEvent(round.Told());
        round.Use(prop, core.Map);
    });

    /// <summary>As if one had tapped it on one's panel; the same once more takes it back.</summary>
    void Choose(int prop)
    {
        if (core.LudoGameData.GetItemData(prop) is not { } item || !core.HasOpened)
            return;
        // Whether one can roll tells the two taps apart: if so the choice is opened, otherwise it
        // is ended as if by the back button.
        if (core.CanRoll())
            Messenger.Broadcast(MsgType.MySelectPropEnter, DataManager.GetMyUid() ?? "", item);
        else
            Messenger.Broadcast(MsgType.MySelectPropEnd, item, PropBackType.BackBtn);
    }
}
