/// <summary>The entities of one world.</summary>
public class WorldSnapshot
{
    public void DoUpdate(float deltaTime) { }

    public void KillAllEntity() { }

    public void DoRelease() { }
}
