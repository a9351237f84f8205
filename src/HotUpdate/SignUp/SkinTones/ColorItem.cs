/*
 * Ties a toggle to one skin tone: it paints the toggle's image in the middle colour, writes
 * starting values into the given Color_info, and reports the tone whenever the toggle turns on.
 */
using System;

namespace KivoroFramework;

/// <summary>One skin tone of a row.</summary>
public class ColorItem
{
    const float Middle = 50;

    readonly Toggle toggle;
    readonly Color_info _colorProperty;
    readonly Action<Color_info> _onSelectedColor;

    public ColorItem(SceneObject cell, Color_info colour, Action<Color_info> onSelected, ToggleGroup group)
    {
        (_colorProperty, _onSelectedColor) = (colour, onSelected);
        colour.select_color = colour.mid;
        colour.slide_percent = Middle;
        toggle = cell.GetInChildren<Toggle>(true);
        if (toggle.Get<Image>() is { } swatch)
            swatch.Color = colour.mid.HtmlStringToColor();
        toggle.Group = group;
        toggle.OnValueChanged.Add(OnValueChanged);
        cell.Name = colour.asset_id;
    }

    public void Choose()
    {
        // Setting IsOn to true again would change nothing and raise no event, so the tone is
        // reported directly.
        if (toggle.IsOn)
            OnValueChanged(true);
        else
            toggle.IsOn = true;
    }

    void OnValueChanged(bool isOn)
    {
        if (isOn)
            _onSelectedColor(_colorProperty);
    }
}
