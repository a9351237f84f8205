/*
 * Shows one waiting creature with a single button whose meaning follows the stage. SetData keeps
 * the callbacks and calls Begin of the base class, which from then on follows the countdown and
 * calls StageChanged at a new stage. There the texts are swapped and LevelAction is told, while a
 * click looks at the stage of that moment to choose its action.
 */
using System;
using App.Common.Localization;

namespace KivoroFramework;

public class PlimmoUnlockDetailCellParams
{
    public UnlockDetail UnlockDetail;
    public Action AddSpeedButtonAction, CollectButtonAction;

    /// <summary>Told whenever more of it is known: a stage of <see cref="PlimmoHelper"/>.</summary>
    public Action<int> LevelAction;
}

/// <summary>The card of a creature that waits, with the one thing that can be done: call it, or hurry it on.</summary>
public class PlimmoUnlockDetailCell : WaitingCreature
{
    public Label TipTxt, BottomBtnText;
    public SceneObject BottomBtnIcon;
    public Button BottomBtn;

    PlimmoUnlockDetailCellParams _params;

    bool CanCollect => Stage == PlimmoHelper.Ready;

    void Awake() => BottomBtn.OnClick.Add(OnBottomBtn);

    void OnBottomBtn()
    {
        if (_params == null)
            return;
        (CanCollect ? _params.CollectButtonAction : _params.AddSpeedButtonAction)?.Invoke();
        BusinessTrackHelper.ClickWidget(Page.SetActionID(CanCollect ? "call" : "call_right_now"));
    }

    /// <summary>
    /// A new builder at each use, so that parameters added for one event don't turn up in the next.
    /// </summary>
    BusinessTrackHelper.Builder Page => new BusinessTrackHelper.Builder().SetPage("PagePlimmoWaitCall").SetParam("plimmo_id", Detail?.asset_id);

    public void SetData(PlimmoUnlockDetailCellParams found)
    {
        // Has to come before Begin, which reaches StageChanged within the same call, and that
        // reads _params.
        _params = found;
        Begin(found.UnlockDetail);
        // Comes after Begin, so that the stage and the countdown text are already those of this
        // creature.
        BusinessTrackHelper.ExposePage(Page.SetParam("is_call", CanCollect ? 1 : 0).SetParam("unlock_countdown_time", AddSpeedTxt.Text));
    }

    protected override void StageChanged(bool isReady)
    {
        TipTxt.Text = LanguageManager.Instance.GetStringForKey(isReady ? "creature_is_here" : "plimmo_myplimmo_details_end_content_setnow");
        BottomBtnText.Text = LanguageManager.Instance.GetStringForKey(isReady ? "plimmo_myplimmo_details_bottom_set" : "plimmo_myplimmo_details_bottom_setnow");
        BottomBtnIcon.SetActive(!isReady);
        AddSpeedTxt.SceneObject.SetActive(!isReady);
        // Told also when the stage goes from Secret to Graded, where isReady stays false and the
        // texts above don't change.
        _params.LevelAction?.Invoke(Stage);
    }
}
