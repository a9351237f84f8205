/// <summary>Keeps a light the scene's sun.</summary>
public class SetMainLight : Behaviour
{
    public Light light;

    void OnEnable() => Light.Sun = light;

    void Update() => Light.Sun = light;

    void OnDisable()
    {
        if (Light.Sun == light)
            Light.Sun = null;
    }
}

/// <summary>A shadow floor without a parent was left over.</summary>
public class SquareShadowFloorChecking : Behaviour
{
    void Start()
    {
        if (Transform.Parent == null)
            Destroy(SceneObject);
    }
}
