/// <summary>Draws a text of the scene behind the transparent things around it, or before them.</summary>
public class SetTextRenderQueue : Behaviour
{
    const int Queue = 3010;

    public WorldLabel text;

    void Start()
    {
        if (text == null)
            text = Get<WorldLabel>();
    }

    void Update()
    {
        if (text != null && text.SharedMaterial.RenderQueue != Queue)
            text.OwnMaterial.RenderQueue = Queue;
    }
}
