namespace KivoroGame;

/// <summary>Has a part of a round in its care.</summary>
public abstract class LdBaseMgr(LdCore core)
{
    protected LdCore Core => core;
}
