/*
 * Creates the weather object under the boats' root from a given plan and removes it with the page.
 * One object exists at a time, and _floatingWeather tells whether it is there.
 */
using App.Data.Models;

/// <summary>The weather over the sea, from the server's first plan to the page's end.</summary>
public class FloatingWeatherCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    public const string Path = "Assets/GameRes/Prefab/Scene/Floating/FloatingWeatherRoot.prefab";

    FloatingWeatherController _floatingWeather;

    public void LoadFloatingWeather(FloatingWeatherInfo plan)
    {
        // A later plan is ignored while the first one's weather stands; DestroyFloatingWeather
        // makes room for another.
        if (_floatingWeather != null)
            return;
        SkinGamePrefabMgr.Instance.Create<FloatingWeatherController>(0, Path, default, made =>
        {
            // Nothing is kept after a failed creation, so a later call can try again.
            if (made == null)
                return;
            _floatingWeather = made;
            made.SceneObject.Name = "FloatingWeatherRoot";
            made.SceneLoadedStart(plan);
            made.Transform.SetParent(FloatingMdu.FloatingRoot.Transform);
            made.isUsePool = false;
        }, E_ResLoadType.Sync, 0);
    }

    public void DestroyFloatingWeather()
    {
        if (_floatingWeather == null)
            return;
        // Needs the object, so it comes before the reference is dropped.
        _floatingWeather.StopSound();
        _floatingWeather.SetDead(0, 0);
        _floatingWeather = null;
    }

    public override void OnDispose()
    {
        DestroyFloatingWeather();
        base.OnDispose();
    }
}
