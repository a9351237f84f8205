/// <summary>Moments for which the tables choose an animation.</summary>
public enum PassiveAniTrigger
{
    None, FriendOfflineIdle1, FriendOfflineIdle2, Hello, Typing, Voicing, Photoing, Image, Idle, Poke, Hammer,
    FingerGamePrepare = 12,
    FingerGameResult_Rock_Win, FingerGameResult_Scissors_Win, FingerGameResult_Paper_Win,
    FingerGameResult_Rock_Lose, FingerGameResult_Scissors_Lose, FingerGameResult_Paper_Lose,
}
