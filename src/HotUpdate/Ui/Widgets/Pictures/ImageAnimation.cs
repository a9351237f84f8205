/// <summary>Flips through four pictures while a frame counter passes the boundaries of a table.</summary>
public class ImageAnimation : Behaviour
{
    public Image image;
    public Texture[] texs;
    public float frame;
    public int totalFrame = 160;

    /// <summary>Fourteen; the first isn't used.</summary>
    public int[] segments;

    /// <summary>Added to the counter in each frame.</summary>
    public float speed = 0.1f;

    Sprite[] sprites;

    void Awake()
    {
        sprites = System.Array.ConvertAll(texs, t => new Sprite(t));
        SetTex(0);
    }

    public void SetTex(int index) => image.OverrideSprite = sprites[index];

    void Update()
    {
        if (At(frame) is >= 0 and var part)
            SetTex(part % 4);
        frame += speed;
        if (frame > totalFrame)
            frame = 0;
    }

    /// <summary>-1 on a boundary and behind the last.</summary>
    int At(float value)
    {
        for (int i = 1; i <= 13; i++)
            if (value <= segments[i])
                return value < segments[i] ? i - 1 : -1;
        return -1;
    }

    void OnDestroy()
    {
        foreach (var sprite in sprites)
            Destroy(sprite);
    }
}
