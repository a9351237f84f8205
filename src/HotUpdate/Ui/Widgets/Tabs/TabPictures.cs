using System;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>The two pictures of a tab, one for each state, and the moment in which it is chosen.</summary>
sealed class TabPictures(Image on, Image off) : IDisposable
{
    readonly WebPicture onPicture = new(on), offPicture = new(off);
    bool isOn;

    public void Show(MenuBaseItem item)
    {
        if (item.iconList is not { } icons)
            return;
        onPicture.Show(GlobalNet.imageDomain, icons.checkedIcon, () => on.Color = Color.White);
        offPicture.Show(GlobalNet.imageDomain, icons.unCheckedIcon, () => off.Color = Color.White);
    }

    /// <returns>Whether it was chosen just now.</returns>
    public bool Turn(bool value)
    {
        if (value == isOn)
            return false;
        isOn = value;
        on.SceneObject.SetActive(value);
        off.SceneObject.SetActive(!value);
        return value;
    }

    public void Dispose()
    {
        onPicture.Dispose();
        offPicture.Dispose();
    }
}
