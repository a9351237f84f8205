namespace VoiceRooms;

/// <summary>Has a part of the running quiz in its charge.</summary>
public abstract class MedBaseMgr(MedCore core)
{
    public MedCore Core => core;
}
