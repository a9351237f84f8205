namespace KivoroGame;

/// <summary>What is fixed for the board game.</summary>
public static class LudoGameConst
{
    public const int LudoGameId = 100101, MaxMemberCount = 4, MaxLengthWordOnPrepare = 600, VolumeInterval = 300;
    public const string LudoBusinessId = "Ludo", Page = "LudoGameScene";

    /// <summary>In seconds.</summary>
    public const float MinTimeUrgePrepare = 5;
}
