/*
 * Ends the running quiz through MedCore's Net, and does nothing without one.
 */
using System.ComponentModel;
using VoiceRooms;

public static partial class GameCommand
{
    [Description("The quiz's round is over now, as it stands")]
    public static void EndQuiz()
    {
        if (MedCore.IsRunning)
            MedCore.Instance.Net.EndGame();
    }
}
