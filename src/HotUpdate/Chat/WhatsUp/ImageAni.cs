/// <summary>An effect that goes by itself.</summary>
public class ImageAni : Behaviour
{
    const float Life = 1.7f;

    System.Collections.IEnumerator Start()
    {
        yield return new WaitSeconds(Life);
        Destroy(SceneObject);
    }
}
