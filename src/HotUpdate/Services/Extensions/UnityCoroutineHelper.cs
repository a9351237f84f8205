/// <summary>Hosts routines that outlive a scene.</summary>
public class UnityCoroutineHelper : Behaviour
{
    public static UnityCoroutineHelper Create(string name)
    {
        var o = new SceneObject(name);
        o.KeepAcrossLoads();
        return o.Add<UnityCoroutineHelper>();
    }
}
