using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>A creature of the book: one that was called is in colour, any other a shadow.</summary>
public class PlimmollustratedCell : Behaviour
{
    static readonly Color shadow = Color.Parse("#5B4A5966");

    public Image BG, ImageLevel, Level1ImageContent;
    public SceneObject Loading, IconGet;
    public Label TxtName;
    public Button CoreButton;

    PlimmoNet.PlimmoInfo shown;
    CreaturePicture picture;

    [Runtime] public Action<PlimmoNet.PlimmoInfo> CoreClickButtonAction;

    void Awake() => CoreButton.OnClick.Add(() => CoreClickButtonAction?.Invoke(shown));

    public void SetPanel(PlimmoNet.PlimmoInfo creature)
    {
        shown = creature;
        bool isCalled = creature.owned == PlimmoNet.PlimmoInfo.Called;
        TxtName.Text = LanguageManager.Instance.GetStringForKey(creature.name_key);
        IconGet.SetActive(isCalled);
        PlimmoConst.Dress(creature.rarity, BG, ImageLevel);
        (picture ??= new(Level1ImageContent, Loading)).Show(creature.image);
        Level1ImageContent.Color = isCalled ? Color.White : shadow;
    }

    void OnDestroy() => picture?.Dispose();
}
