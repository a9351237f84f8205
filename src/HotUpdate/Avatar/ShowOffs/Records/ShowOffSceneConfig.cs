/// <summary>The objects of the scene in which posts are made.</summary>
public class ShowOffSceneConfig : Behaviour
{
    public SceneObject theReferenceObj, theReferenceObj_Bag, shadowPlane, envObj;
    public Camera camera;
    public SceneObject showEffect;
    public ShowOffTypewriter typewriter;
    public SceneObject showOffWaveObj;
    public Behaviour waveRainbowVoiceAnim;
    public SceneObject waveRainbowLoadingAnim;
    public Transform shadowPanel;
}
