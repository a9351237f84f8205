/// <summary>Runs the time of a material whose texture scrolls. Switched off it stands at the beginning, and later goes on where it was.</summary>
public class SetTMPScrollTex : Behaviour
{
    public const string CustomTimerID = "_CustomTimer";

    public Material material;
    public bool useCustomTimer;
    public float speed = 1;

    float timer;

    void Awake() => Show(0);

    void Update()
    {
        if (useCustomTimer)
            timer += Time.Delta * speed;
        Show(useCustomTimer ? timer : 0);
    }

    void Show(float seconds)
    {
        if (material != null)
            material.SetFloat(CustomTimerID, seconds);
    }
}
