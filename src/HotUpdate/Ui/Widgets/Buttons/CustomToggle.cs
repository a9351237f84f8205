/// <summary>A toggle with a number. Its graphic shows while it is off.</summary>
public class CustomToggle : Toggle
{
    public int index;

    protected override void ShowGraphic(bool atOnce)
    {
        if (Graphic != null)
            Graphic.Tint = Graphic.Tint.WithAlpha(IsOn ? 0 : 1);
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (Group is CustomToggleGroup group)
            group.OnToggleClick?.Invoke(index);
        base.OnPointerClick(e);
    }
}
