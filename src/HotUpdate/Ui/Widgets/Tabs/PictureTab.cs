/*
 * Holds the state of one tab for the class that owns it, which fills it through Show, passes
 * changes of the toggle to Turn and calls Dispose at the end. A menu with an iconList gets two web
 * pictures, and one without it gets its name, coloured by state. ShowName can add the name to the
 * pictures, but needs the menu from Show.
 */
using System;
using App.Common.Localization;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>What a tab with a picture for each state shows, and the moment in which it is chosen. A menu without pictures shows its name.</summary>
sealed class PictureTab((Toggle Toggle, Label Label, Image IsOn, Image IsOff) parts) : IDisposable
{
    static readonly Color nameOn = Color.White, nameOff = Color.Parse("#8D7A86");

    readonly WebPicture onPicture = new(parts.IsOn), offPicture = new(parts.IsOff);
    MenuBaseItem item;
    Action<MenuBaseItem, int> chosen;
    int index;
    bool isOn;

    public void Show(SceneObject tab, MenuBaseItem item, Action<MenuBaseItem, int> chosen, int index, string imageDomain)
    {
        (this.item, this.chosen, this.index) = (item, chosen, index);
        // Hidden first, in case an earlier menu showed its name.
        parts.Label.SceneObject.SetActive(false);
        tab.Name = item.nameKey;
        if (item.iconList is not { } icons)
        {
            ShowName();
            ShowPictures();
            return;
        }
        onPicture.Show(imageDomain, icons.checkedIcon, () => parts.IsOn.Color = Color.White);
        offPicture.Show(imageDomain, icons.unCheckedIcon, () => parts.IsOff.Color = Color.White);
    }

    /// <summary>The menu's name beside the picture.</summary>
    public void ShowName()
    {
        parts.Label.Text = LanguageManager.Instance.GetStringForKey(item.nameKey);
        parts.Label.SceneObject.SetActive(true);
        ColourName();
    }

    void ColourName() => parts.Label.Color = isOn ? nameOn : nameOff;

    void ShowPictures()
    {
        // item is still null if the toggle changes before Show.
        bool hasPictures = item?.iconList != null;
        parts.IsOn.SceneObject.SetActive(isOn && hasPictures);
        parts.IsOff.SceneObject.SetActive(!isOn && hasPictures);
    }

    public void Turn(bool value)
    {
        // A repeated value ends here, so the callback runs once for each change to on, after the
        // look is finished.
        if (value == isOn)
            return;
        isOn = value;
        ShowPictures();
        ColourName();
        if (value)
            chosen?.Invoke(item, index);
    }

    public void Dispose()
    {
        // A toggle that changes later tells nobody.
        chosen = null;
        onPicture.Dispose();
        offPicture.Dispose();
    }
}
