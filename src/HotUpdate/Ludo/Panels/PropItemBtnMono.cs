/*
 * Shows one prop as a button with its name and count. SetData fills it and passes clicks on with
 * the row; the look is set apart from that by SwitchPropOnRoot, which a click doesn't call by
 * itself.
 */
using System;
using App.Common.Localization;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

/// <summary>A prop that one has.</summary>
public class PropItemBtnMono : Behaviour
{
    static readonly Color open = Color.Parse("#FFFFFF"), taken = Color.Parse("#FFD45E");

    public Image PropOnRoot;
    public Label PropOnText;
    public Button Root;
    public CanvasGroup Looks;

    public PropItem CurrentConfigItemModel { get; private set; }

    public void SetData(PropItem row, int count, Action<PropItem> clicked)
    {
        CurrentConfigItemModel = row;
        // A count of 3 adds ×3; 1 or 0 gives the name alone.
        PropOnText.Text = LanguageManager.Instance.GetStringForKey(row.NameKey) + (count > 1 ? " ×" + count : "");
        Root.OnClick.Add(() => clicked(row));
    }

    /// <summary>A pale one still says why it can't be used.</summary>
    public void SwitchPropOnRoot(bool isOpen, bool isChosen)
    {
        PropOnRoot.Color = isChosen ? taken : open;
        Looks.Alpha = isOpen ? 1 : .6f;
    }
}
