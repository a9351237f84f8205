/// <summary>Three texts over one another: letters, rim and shadow. They appear together once all are laid out.</summary>
public class SetTMPBubble : Behaviour
{
    const int ShownAt = 1;

    public WorldLabel text, outline, shadow;

    int currentFrame;

    void Awake() => Show(false);

    void Update()
    {
        if (currentFrame <= ShownAt)
            Show(currentFrame++ == ShownAt);
    }

    void OnDisable()
    {
        currentFrame = 0;
        Show(false);
    }

    void Show(bool shown)
    {
        foreach (var layer in new[] { text, outline, shadow })
            if (layer != null)
                layer.Enabled = shown;
    }
}
