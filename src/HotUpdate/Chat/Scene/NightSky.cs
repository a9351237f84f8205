/// <summary>Stands behind a window from nightfall to dawn.</summary>
public class NightSky : Behaviour
{
    const int Nightfall = 20, Dawn = 6;

    public SceneObject sky;

    void OnEnable() => sky.SetActive(TimeUtils.Clock.GetLocalNow().Hour is >= Nightfall or < Dawn);
}
