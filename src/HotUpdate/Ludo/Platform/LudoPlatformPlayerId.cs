using KivoroGame;

/// <summary>Whose avatar it is, for whoever touches it.</summary>
public class LudoPlatformPlayerId : Behaviour
{
    public LudoPlatformMgr.PlayerId PlayerId { get; private set; }
    public string Uid { get; private set; }

    public void Init(LudoPlatformMgr.PlayerId playerId, string uid) => (PlayerId, Uid) = (playerId, uid);
}
