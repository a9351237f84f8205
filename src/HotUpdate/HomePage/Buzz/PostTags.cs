/// <summary>A line with a place.</summary>
public class LocationTag : Behaviour
{
    public Label tagDesc;

    void OnEnable() => Layout.Rebuild(SceneObject.Rect);
}

/// <summary>A line about a person.</summary>
public class PlayerTag : Behaviour
{
    public Label tagDesc;
    public SceneObject tagImage, tagPoint;

    void OnEnable() => Layout.Rebuild(SceneObject.Rect);

    public void ShowPlayerTagDesc(bool active) => tagImage.SetActive(active);

    public void ShowTagPoint(bool active) => tagPoint.SetActive(active);
}
