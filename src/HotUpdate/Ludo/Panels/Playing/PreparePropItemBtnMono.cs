/*
 * Shows one prop as a button. SetData fills in picture, name, count and click; after that the four
 * short methods each hand a state to switchPropOnRoot, which alone sets colour, alpha and size. A
 * click only reports the row, so whoever owns the button has to call one of them to change its
 * look.
 */
using System;
using App.Common.Localization;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

public enum PropBtnState { PropOn, PropOff, PropOnSelect }

/// <summary>A thing that one may take along.</summary>
public class PreparePropItemBtnMono : Behaviour
{
    const float Chosen = 1.1f, Growing = .167f, Pale = .55f;

    static readonly Color open = Color.Parse("#FFF3EA"), taken = Color.Parse("#FFD45E");

    public Image PropOnRoot;
    public PropImgWithRedDotItem PropImgWithRedDotItemOn;
    public Label PropOnText;
    public Button Root;
    public CanvasGroup Looks;

    public PropItem CurrentConfigItemModel { get; private set; }

    /// <param name="count">0 for what one doesn't have yet.</param>
    public virtual void SetData(PropItem row, int count, Action<PropItem> clicked)
    {
        CurrentConfigItemModel = row;
        PropOnText.Text = LanguageManager.Instance.GetStringForKey(row.NameKey);
        PropImgWithRedDotItemOn.SetData(row, count);
        // Adds and never removes, so SetData is meant for once per button.
        Root.OnClick.Add(() => clicked(row));
    }

    public void RevertToCanSelect() => switchPropOnRoot(PropBtnState.PropOn);

    public void OnSelected() => switchPropOnRoot(PropBtnState.PropOnSelect);

    /// <summary>Even a pale one says why not, when it is pressed.</summary>
    public void UnSelected() => switchPropOnRoot(PropBtnState.PropOff);

    public void SetAllGrey() => switchPropOnRoot(PropBtnState.PropOff);

    /// <summary>
    /// Sets all three looks each time, so nothing of the former state stays: PropOff after
    /// PropOnSelect goes back to the open colour and size 1, and only its alpha falls to .55.
    /// </summary>
    void switchPropOnRoot(PropBtnState state)
    {
        PropOnRoot.Color = state == PropBtnState.PropOnSelect ? taken : open;
        Looks.Alpha = state == PropBtnState.PropOff ? Pale : 1;
        Transform.TweenScale(state == PropBtnState.PropOnSelect ? Chosen : 1, Growing).SetEase(Ease.OutBack);
    }
}
