/// <summary>The root of the chat's scene.</summary>
public class PrivateChatScene : Behaviour
{
    public static PrivateChatScene Instance { get; private set; }

    public FingerGuessBubble fingerGuessBubble;
    public FingerGuessHands fingerGuessHands;
    public SceneInput sceneInput;

    void Awake() => Instance = this;
}
