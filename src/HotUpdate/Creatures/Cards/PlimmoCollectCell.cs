/*
 * Shows one Collect with its name, its count and the look of its rarity, and hands that same
 * Collect to Chosen at a click. SetData may be called again for another kind: the CreaturePicture
 * is made at the first call, used again after that and disposed of with the cell.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>A kind of creature that one has called, and how many of it.</summary>
public class PlimmoCollectCell : Behaviour
{
    public Image Bg, ImageLevel, Level1ImageContent;
    public SceneObject Loading;
    public Label NameTxt, NumberTxt;
    public Button CoreButton;

    Collect shown;
    CreaturePicture picture;

    [Runtime] public Action<Collect> Chosen;

    void Awake() => CoreButton.OnClick.Add(OnCoreButton);

    void OnCoreButton()
    {
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageMyPlimmo").SetActionID("plimmo"));
        Chosen?.Invoke(shown);
    }

    public void SetData(Collect kind)
    {
        shown = kind;
        NameTxt.Text = LanguageManager.Instance.GetStringForKey(kind.name);
        NumberTxt.Text = $"x{kind.count}";
        PlimmoConst.Dress(kind.rarity, Bg, ImageLevel);
        (picture ??= new(Level1ImageContent, Loading)).Show(kind.image);
    }

    void OnDestroy() => picture?.Dispose();
}
