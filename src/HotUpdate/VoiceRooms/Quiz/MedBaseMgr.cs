namespace VoiceRooms;

/// <summary>Has a part of the running quiz in its charge.</summary>
public abstract class MedBaseMgr(MedCore core)
{
    public MedCore Core => core;
}

/// <summary>Players act by themselves; this is where something would go that several do together in each frame.</summary>
public class MedSkillMgr(MedCore core) : MedBaseMgr(core)
{
    public void Update() { }
}

/// <inheritdoc cref="MedComponent"/>
public class MedComMgr(MedCore core) : MedBaseMgr(core)
{
    public void Update() { }
}
