using System.Linq;

/// <summary>On the room scene's lighting object, beside the loader of its light.</summary>
public class DotRoomWeatherManager : Behaviour
{
    public bool isFirstLoad;

    public string LightType { get; set; }

    /// <summary>That of the scene in front, if it is on.</summary>
    public static DotRoomWeatherManager Current => Scene.Active.Roots.Select(r => r.GetInChildren<DotRoomWeatherManager>()).FirstOrDefault(m => m != null);

    void OnEnable() => isFirstLoad = false;

    /// <summary>A room's weather comes with its climate.</summary>
    public void ChangeWeather(KivoroWeatherStateParam weatherParam = null) { }

    public SceneObject GetLightGo() => SceneObject;

    public void Hide() => SceneObject.SetActive(false);

    public void Show() => SceneObject.SetActive(true);

    public void SetLight(string des) => SceneObject.SetActive(true);

    public void SetDefaultLight() => SetLight("Morning");

    public class KivoroWeatherStateParam(DotRoomLightJsonData jsonData)
    {
        public DotRoomLightJsonData JsonData { get; } = jsonData;
    }
}
