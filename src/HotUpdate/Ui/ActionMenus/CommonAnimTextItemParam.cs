using System;
using App.Data.Models;

namespace KivoroFramework;

/// <summary>What a tab of a menu bar shows, and whom it tells.</summary>
public class CommonAnimTextItemParam
{
    public int index;
    public MenuBaseItem item;
    public Action<MenuBaseItem, int> action;
    public int selectFontSize = 28, UnSelectFontSize = 28;
    public TextStyle selectFontStyle = TextStyle.Bold, UnSelectFontStyle = TextStyle.Normal;
    public Color selectColor = new(0, 0, 0), UnSelectColor = new(0.5f, 0.5f, 0.5f);

    /// <summary>Both sides.</summary>
    public int iconSize = 56;

    public string imageDomain = GlobalNet.imageDomain;
}
