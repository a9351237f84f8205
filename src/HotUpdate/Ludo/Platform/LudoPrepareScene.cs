/// <summary>What the template of the room before a round is made of.</summary>
public class LudoPrepareScene : Behaviour
{
    /// <summary>The platform's model comes below it.</summary>
    public LudoPlatformView platformView;

    /// <summary>Copied for each one who comes.</summary>
    public SceneObject hudTemplateGo;
    public SceneInput sceneInput;

    /// <summary>For a platform that brings none; null where each does.</summary>
    public Camera mainCamera;
}
