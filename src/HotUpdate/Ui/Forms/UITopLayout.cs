/*
 * Holds the title and back button that forms place on themselves through AddTopBar, which writes
 * the form's type name into the title. The elements are found first, then the button is connected,
 * and a tap sends the game's state machine back to its last state.
 */
using framework.ui;

/// <summary>A form's name, and the way back.</summary>
public class UITopLayout : UIWindow
{
    public const string PrefabName = "UITopLayout";

    [Runtime] public Label ETitleTxtTextMeshProUGUI;
    [Runtime] public Button EBackBtnButton;

    public override void InitEntity()
    {
        ETitleTxtTextMeshProUGUI = Transform.Find("TitleTxt").Get<Label>();
        EBackBtnButton = Transform.Find("BackBtn").Get<Button>();
    }

    // One from the pool listens already.
    public override void OnInit()
    {
        // Removing before adding leaves one registration, so a tap on a reused bar goes back one
        // state and not two.
        EBackBtnButton.OnClick.Remove(OnClickEBackBtnButton);
        EBackBtnButton.OnClick.Add(OnClickEBackBtnButton);
    }

    public override void OnDispose() => EBackBtnButton.OnClick.Remove(OnClickEBackBtnButton);

    public void OnClickEBackBtnButton() => Game.gameFsm.BackToLastState();
}
