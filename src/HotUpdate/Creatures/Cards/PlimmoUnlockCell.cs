using System;
using App.Common.Localization;

namespace KivoroFramework;

public class PlimmoUnlockCellParams
{
    public UnlockDetail UnlockDetail;

    /// <summary>It is on its way.</summary>
    public bool IsCalled;

    /// <summary>Call it, hurry it on, look at it.</summary>
    public Action CollectButtonAction, AddSpeedButtonAction, CoreClickButtonAction;
}

/// <summary>A creature that waits, as a card with a button to hurry it on or to call it.</summary>
public class PlimmoUnlockCell : WaitingCreature
{
    public SceneObject ImageCollectLoading;
    public Button CoreButton, AddSpeedButton, CollectButton;
    public Label CollectTxt;

    PlimmoUnlockCellParams _params;

    /// <summary>It can't be called now: it comes already, or nobody sees yet who it is.</summary>
    bool IsLoading => ImageCollectLoading.ActiveSelf || Loading.ActiveSelf;

    void Awake()
    {
        CollectTxt.Text = LanguageManager.Instance.GetStringForKey("plimmo_myplimmo_status_botton_set");
        CollectButton.OnClick.Add(OnCollectButton);
        AddSpeedButton.OnClick.Add(OnAddSpeedButton);
        CoreButton.OnClick.Add(OnCoreButton);
    }

    public void SetData(PlimmoUnlockCellParams creature)
    {
        _params = creature;
        Wait(creature.IsCalled);
        Begin(creature.UnlockDetail);
    }

    static void Track(string action) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageMyPlimmo").SetActionID(action));

    void OnCollectButton()
    {
        if (IsLoading)
            return;
        _params.CollectButtonAction();
        Track("call");
    }

    void OnAddSpeedButton()
    {
        Track("call_right_now");
        _params.AddSpeedButtonAction();
    }

    void OnCoreButton()
    {
        Track("plimmo");
        _params.CoreClickButtonAction();
    }

    public void ShowLoading() => Wait(true);

    public void HideLoading() => Wait(false);

    void Wait(bool isCalled)
    {
        ImageCollectLoading.SetActive(isCalled);
        ImageCollectLoading.Transform.Spin(isCalled);
        CollectTxt.SceneObject.SetActive(!isCalled);
    }

    protected override void StageChanged(bool isReady)
    {
        AddSpeedButton.SceneObject.SetActive(!isReady);
        CollectButton.SceneObject.SetActive(isReady);
    }
}
