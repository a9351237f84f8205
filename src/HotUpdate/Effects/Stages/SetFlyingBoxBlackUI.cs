/// <summary>Another colour for an element while the stage is dark.</summary>
public class SetFlyingBoxBlackUI : Behaviour
{
    public Color targetColor;

    Graphic graphic;
    Color originalColor;
    bool previousBlackBGState;

    void Awake()
    {
        graphic = Get<Graphic>();
        if (graphic != null)
            originalColor = graphic.Color;
    }

    void Update()
    {
        // Acts only when the state flips, so a colour set elsewhere in between stays until the
        // next flip. A stage already dark is caught on the first frame.
        if (graphic == null || previousBlackBGState == DarkStage.IsOn)
            return;
        previousBlackBGState = DarkStage.IsOn;
        graphic.Color = previousBlackBGState ? targetColor : originalColor;
    }
}
