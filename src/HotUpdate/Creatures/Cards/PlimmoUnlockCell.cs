using System;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>A creature that waits, as a card with a button to hurry it on or to call it.</summary>
public class PlimmoUnlockCell : WaitingCreature
{
    public SceneObject ImageCollectLoading;
    public Button CoreButton, AddSpeedButton, CollectButton;
    public Label CollectTxt;

    /// <summary>Call it, hurry it on, look at it.</summary>
    [Runtime] public Action<UnlockDetail> CollectButtonAction, AddSpeedButtonAction, CoreClickButtonAction;

    void Awake()
    {
        CollectTxt.Text = LanguageManager.Instance.GetStringForKey("plimmo_myplimmo_status_botton_set");
        CollectButton.OnClick.Add(() => CollectButtonAction?.Invoke(Detail));
        AddSpeedButton.OnClick.Add(() => AddSpeedButtonAction?.Invoke(Detail));
        CoreButton.OnClick.Add(() => CoreClickButtonAction?.Invoke(Detail));
    }

    /// <param name="isCalled">It is on its way.</param>
    public void SetData(UnlockDetail detail, bool isCalled)
    {
        ShowCalled(isCalled);
        Begin(detail);
    }

    public void ShowCalled(bool isCalled)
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
