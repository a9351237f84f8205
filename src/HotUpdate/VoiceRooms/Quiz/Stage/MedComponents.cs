namespace VoiceRooms;

public enum MedComponentType { MedMapCom, MedItemCom }

/// <summary>Something that stands on the stage.</summary>
public class MedComponent
{
    public string m_strRes;
    public SceneObject m_obj;
    public MedComponentType m_type;

    public virtual void Create() { }

    public void Update() { }
}

public class MedItemCom : MedComponent;

/// <summary>A place where somebody stands. The first seat has number 1.</summary>
public class MedMapCom : MedComponent
{
    public int id;

    public MedMapCom(int id, SceneObject obj) => (this.id, m_obj) = (id, obj);
}
