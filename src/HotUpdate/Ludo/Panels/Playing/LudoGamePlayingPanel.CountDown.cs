using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;
using static KivoroGame.LudoPlayingDataManager;

namespace KivoroFramework;

// The seconds that are left of a turn, whoever is on turn.
public partial class LudoGamePlayingPanel
{
    /// <summary>Seconds; what the clock shows.</summary>
    public float BeginTurnCountDown { get; set; }

    /// <summary>There is time left for something else.</summary>
    public bool IsGoOnCountDown => BeginTurnCountDown > 0;

    public int GetServerMaxCountDownSecondsNumber => LudoMdu.Model.LudoEnvironmentInfo.Logic.TurnCountDown;

    /// <param name="seconds">Below 0 for a whole turn.</param>
    public void SetRemainingCountDownSecondsNumber(float seconds) => BeginTurnCountDown = seconds < 0 ? GetServerMaxCountDownSecondsNumber : seconds;

    public void StartCountDown() => viewRef.UnPlayCountDown.StartCountDown(this);

    void PauseCountDown() => viewRef.UnPlayCountDown.PauseCountDown();

    public void HideCountDown() => viewRef.UnPlayCountDown.ResetUI();

    /// <summary>Nobody needs it any more in this turn.</summary>
    public void EndCountDown()
    {
        BeginTurnCountDown = GetServerMaxCountDownSecondsNumber;
        viewRef.UnPlayCountDown.EndCountDown();
    }

    /// <summary>Whatever one was about to choose: it is too late.</summary>
    public void CountDownToZero()
    {
        if (IsEqualCurrentState(EMachineState.PropSelected))
            Messenger.Broadcast<PropItem, PropBackType>(MsgType.MySelectPropEnd, CurGamePlayingPropItem, PropBackType.AutoTime);
        ChangeMachineState(EMachineState.PropUnSelect);
    }
}
