/// <summary>The page between two scenes.</summary>
public class InterSceneController : Behaviour
{
    public Image loadingImage;
}
