/*
 * Shows the new avatar and the sheet of skin tones, and ends the flow once a tone is saved.
 * SetData starts two things side by side, dressing the person and asking for colours; Dressed and
 * TakeColours each set their flag and call Reveal, which passes only when both are set. ShowMyself
 * must store the image panel before it shows the UI, because SetData takes its Net from there.
 */
using System.Collections.Generic;
using System.Numerics;
using App.Common.Localization;
using static KivoroFramework.MyImageNetModel;

namespace KivoroFramework;

/// <summary>The new look stands there: a skin tone, and it is kept. Whoever leaves before keeps what they wore.</summary>
public partial class SkinToneUI : UIPanelViewRef<APP.SkinToneUIRef>
{
    const string Idle = "251209101403100100000610";
    const float AskAgainAfter = 3;

    static MyImagePanel _myImagePanel;

    [Runtime] NewUserView person;
    [Runtime] ToneSheet sheet;
    [Runtime] bool isAvatarReady, isColorReady;

    static NewUserAnim Silhouette => MyImageAvatarManager.Instance.NewUserAnim;

    public static void ShowMyself(AssetListModel assetIdsResult, MyImagePanel myImagePanel)
    {
        _myImagePanel = myImagePanel;
        UIManager.Instance.ShowUI(UIType.SkinToneUI, assetIdsResult);
    }

    public static void CloseMyself() => UIManager.Instance.CloseUI(UIType.SkinToneUI, immediately: true);

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // args[0] must be the AssetListModel that ShowMyself passes; another type throws at the
        // cast.
        var look = (AssetListModel)args[0];
        person = new(NewUserModuleEntry.UserId, Game.SkinToneWorld, isMasked: false);
        var elements = new ToneElements(viewRef.FirstPanel, viewRef.Mask, viewRef.TglColorGroup, viewRef.ColorItemLayoutRoot,
            viewRef.ContinueBtn, viewRef.AnswerLoadingImage, viewRef.ContinueText);
        sheet = new(elements, Life, _myImagePanel.Net, person, NewUserModuleEntry.UserId, "NewUserScene")
        {
            Toned = SetBody,
            Saved = () =>
            {
                NativeServiceUtil.NotifyNANewUserInfo((int)RegisterFlowBlockingProgress.CompleteRegister);
                NewUserModuleEntry.JumpToHomePage();
            },
        };
        viewRef.SecondPanel.SceneObject.SetActive(false);
        string hello = LanguageManager.Instance.GetStringForKey("onboard_setup_avatar_hello");
        viewRef.TxtName.Text = hello.Replace("%s", NewUserModuleEntry.UserName);
        MyImageAvatarManager.Instance.FillTagList(look.tag_list);
        person.CreateDefaultAvatar();
        // Dressed serves as both callbacks, so either of them lets the panel go on.
        person.UpdateDressUpAsset(look, Dressed, Dressed);
        AskColours();
    }

    /// <summary>
    /// Before SetData the sheet is null; the pattern doesn't match it and the answer is false.
    /// </summary>
    public override bool OnEscape() => sheet is { IsSaving: true };

    public override void OnClose()
    {
        person?.Dispose();
        foreach (var suit in _allSuitItems)
            suit.OnDispose();
        _allSuitItems.Clear();
        base.OnClose();
    }

    /// <summary>
    /// A failed request is repeated after AskAgainAfter until one succeeds, for Reveal can't pass
    /// without colours.
    /// </summary>
    void AskColours() => _myImagePanel.Net.InitSkinToneNet(TakeColours, () => Life.After(AskAgainAfter, AskColours));

    void TakeColours(List<(string ThumbPath, Color_info Color)> tones)
    {
        isColorReady = true;
        sheet.FillColor(tones);
        Reveal();
    }

    void Dressed()
    {
        isAvatarReady = true;
        // A child below avatarLoadRoot is one of the things NewUserAnim waits for before it makes
        // room. The person also takes the silhouette's layer, to be drawn along with it.
        person.RootObject.Transform.SetParent(Silhouette.avatarLoadRoot, false);
        person.RootObject.Transform.LocalPosition = Vector3.Zero;
        person.RootObject.SetLayer(Silhouette.SceneObject.Layer, true);
        Reveal();
    }

    void Reveal()
    {
        if (!isAvatarReady || !isColorReady)
            return;
        _myImagePanel.HideGeneratingLoading();
        viewRef.FirstPanel.SceneObject.SetActive(true);
        person.PlayAnim(Idle, -1, null);
        NativeServiceUtil.NotifyNANewUserInfo((int)RegisterFlowBlockingProgress.UnCompleteSkinColor);
    }
}
