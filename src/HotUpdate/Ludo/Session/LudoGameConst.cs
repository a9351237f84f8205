/*
 * Holds the board game's fixed numbers and names as compile-time constants; LudoGameId goes into
 * the request that creates a room, and Page into the call that opens a member's profile card.
 */
namespace KivoroGame;

/// <summary>What is fixed for the board game.</summary>
public static class LudoGameConst
{
    public const int LudoGameId = 100101, MaxMemberCount = 4, MaxRetryTimesEnteringRoom = 5, MaxLengthWordOnPrepare = 600, MaxLengthWordInGamePlaying = 600;
    public const string LudoBusinessId = "Ludo", Page = "LudoGameScene", PrefabPath = "Assets/GameRes/Prefab/Scene/sc_ludo_start.prefab", IsClickToInviteBtn = "IsClickToInviteBtn";

    /// <summary>In seconds.</summary>
    public const float MinTimeUrgePrepare = 5, DialogDuration = 5, MaxWaitTimePlayerJoin = 5;

    /// <summary>In milliseconds.</summary>
    public const int VolumeInterval = 300, InvitationPopUpWindowCoolingPeriod = 5000;
}
