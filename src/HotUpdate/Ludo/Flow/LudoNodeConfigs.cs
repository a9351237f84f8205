namespace KivoroGame;

/// <summary>A node that is gone as soon as another one covers it.</summary>
public abstract class LudoPassingNodeConfig : IBusinessNodeConfig
{
    public NodeStartupMode StartupMode => NodeStartupMode.Standard;
    public bool JoinStack => false;
}

/// <summary>The only one that stays below others, and that is there once.</summary>
public class LudoHomeNodeConfig : IBusinessNodeConfig
{
    public NodeStartupMode StartupMode => NodeStartupMode.SingleInstance;
    public bool JoinStack => true;
}

public class LudoInitNodeConfig : LudoPassingNodeConfig;
public class LudoLoadingNodeConfig : LudoPassingNodeConfig;
public class LudoRoomPrepareNodeConfig : LudoPassingNodeConfig;
public class LudoOrderAnimNodeConfig : LudoPassingNodeConfig;
public class LudoGameOrderNodeConfig : LudoPassingNodeConfig;
public class LudoGamePlayingNodeConfig : LudoPassingNodeConfig;
public class LudoGameSettlementNodeConfig : LudoPassingNodeConfig;
public class MedRoomPrepareNodeConfig : LudoPassingNodeConfig;
