/// <summary>Its canvas is always drawn for the main camera.</summary>
public class SetMainCam : Behaviour
{
    public Canvas canvas;

    void Update()
    {
        if (Camera.Main is { } main && canvas.Camera != main)
            canvas.Camera = main;
    }
}
