/// <summary>The objects of the scene in which echoes are recorded.</summary>
public class EchoRecordSceneConfig : Behaviour
{
    public Transform player01, player02;
    public SceneObject DovSpaceEnv;
    public Camera camera;
    public Light MainLight;
    public ShowOffTypewriter typewriter;
    public SceneObject objCircleWave;
    public Behaviour tabRainbowAnimProgress;
    public SceneObject thinkEffect, thinkFinishEffect, playTogetherEffect, thinkPicEffect;
}
