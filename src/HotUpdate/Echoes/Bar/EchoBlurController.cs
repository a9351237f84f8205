/// <summary>Whatever shows the scene out of focus needs a blurred copy of it in each frame.</summary>
public class EchoBlurController : Behaviour
{
    void LateUpdate() => RendererGlobalControllerFeature.enableDynamicBlur = true;

    void OnDisable() => RendererGlobalControllerFeature.enableDynamicBlur = false;
}
