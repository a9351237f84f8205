/// <summary>
/// Fixes the list to sideways scrolling; the gallery type adds nothing to it.
/// </summary>
public class CustomLoopHorizontalScrollRect : CustomLoopScrollRect
{
    public CustomLoopHorizontalScrollRect()
    {
        Horizontal = true;
        Vertical = false;
    }
}

public class CustomLoopGalleryScrollRect : CustomLoopHorizontalScrollRect;
