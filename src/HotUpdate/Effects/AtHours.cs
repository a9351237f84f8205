/// <summary>Shows something at certain hours of the day.</summary>
public class AtHours : Behaviour
{
    public int from = 20, until = 6;
    public SceneObject shown;

    void OnEnable()
    {
        int hour = Time.Local.Hour;
        shown.SetActive(from < until ? hour >= from && hour < until : hour >= from || hour < until);
    }
}
