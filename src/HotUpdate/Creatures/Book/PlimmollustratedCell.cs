/*
 * Draws one creature's card and passes a tap on to whoever supplied the card. SetPanel may be
 * called again with another creature, as the grid does when it reuses a cell.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

public class PlimmollustratedCellParams
{
    public PlimmoNet.PlimmoInfo UnlockDetail;
    public Action<PlimmoNet.PlimmoInfo> CoreClickButtonAction;
}

/// <summary>A creature of the book: one that was called is in colour, any other a shadow.</summary>
public class PlimmollustratedCell : Behaviour
{
    static readonly Color shadow = Color.Parse("#5B4A5966");

    public Image BG, ImageLevel, Level1ImageContent;
    public SceneObject Loading, IconGet;
    public Label TxtName;
    public Button CoreButton;

    PlimmollustratedCellParams _params;
    CreaturePicture picture;

    void Awake() => CoreButton.OnClick.Add(OnCoreButton);

    /// <summary>
    /// Reads _params at the moment of the tap, so the one handler added in Awake serves whichever
    /// creature was set last.
    /// </summary>
    void OnCoreButton() => _params?.CoreClickButtonAction?.Invoke(_params.UnlockDetail);

    public void SetPanel(PlimmollustratedCellParams card)
    {
        _params = card;
        var creature = card.UnlockDetail;
        bool isCalled = creature.owned == PlimmoNet.PlimmoInfo.Called;
        TxtName.Text = LanguageManager.Instance.GetStringForKey(creature.name_key);
        IconGet.SetActive(isCalled);
        PlimmoConst.Dress(creature.rarity, BG, ImageLevel);
        (picture ??= new(Level1ImageContent, Loading)).Show(creature.image);
        // Set on every call, since the cell may have shown a creature of the other state before.
        Level1ImageContent.Color = isCalled ? Color.White : shadow;
    }

    void OnDestroy() => picture?.Dispose();
}
