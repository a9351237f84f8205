namespace KivoroGame;

/// <summary>Has a part of a round in its care.</summary>
public abstract class LdBaseMgr(LdCore core)
{
    public LdCore Core => core;
}

// Places in the round for what nothing needs yet.

public class LdUIMgr(LdCore core) : LdBaseMgr(core);

public class LdResMgr(LdCore core) : LdBaseMgr(core);

public class LdKitMgr(LdCore core) : LdBaseMgr(core);
