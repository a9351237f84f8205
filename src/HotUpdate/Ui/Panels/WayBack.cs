/*
 * Finds a panel's way out among the elements registered in its PrefabReference and presses it from
 * code. Of yields the matches lazily; Exists needs only one, while Press walks them until one can
 * be pressed, so Exists can be true where Press returns false.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework;

/// <summary>The button of a panel that leads out of it, by the names that such buttons have.</summary>
public static class WayBack
{
    static readonly HashSet<string> names = new(StringComparer.OrdinalIgnoreCase)
    {
        "BackBtn", "Back_btn", "BackButton", "BtnBack", "QuestionBackBtn", "ImageBackBtn", "BtnReturn", "ReturnBtn", "SelfReturnBtn",
        "NewUserReturnBtn", "BtnClose", "Btn_Close", "CloseBtn", "Close", "BgButton", "ButtonClose", "BgClose",
    };

    public static bool Exists(SceneObject panel) => Of(panel).Any();

    static IEnumerable<SceneObject> Of(SceneObject panel)
    {
        var elements = panel.Get<PrefabReference>();
        if (elements == null)
            yield break;
        // The order of mProperties decides which match comes first, not that of the name set. A
        // value is a SceneObject or a Component, whose object is then taken.
        foreach (var element in elements.mProperties)
            if (names.Contains(element.Name) && element.Value != null)
                yield return element.Value as SceneObject ?? ((Component)element.Value).SceneObject;
    }

    /// <summary>Presses it as a finger would. False when none can be seen.</summary>
    public static bool Press(UIBasePanel panel)
    {
        foreach (var element in Of(panel.SceneObject))
        {
            if (!element.IsActive)
                continue;
            // A CustomButton without an onClick handler falls through to the Button check on the
            // same element.
            if (element.Get<CustomButton>() is { onClick: { } pressed } custom && custom != null)
            {
                pressed();
                return true;
            }
            if (element.Get<Button>() is { IsInteractable: true } button && button != null)
            {
                button.OnClick.Invoke();
                return true;
            }
        }
        return false;
    }
}
