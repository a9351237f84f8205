/// <summary>Keeps an element of a layout from growing wider than it may.</summary>
public class SizeController : Behaviour
{
    public float MaxWidth;
    [Runtime] public bool isHadSet;

    void LateUpdate()
    {
        if (((RectTransform)Transform).Size.X <= MaxWidth)
            return;
        var element = SceneObject.Get<LayoutElement>();
        (element.Enabled, element.PreferredWidth, isHadSet) = (true, MaxWidth, true);
    }
}
