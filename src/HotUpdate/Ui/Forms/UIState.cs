/// <summary>The moods' page.</summary>
public class UIState : GameForm<UIState>
{
    public const string PrefabName = "UIState";

    [Runtime] public Button ESadBtnButton, EHappytBtnButton, EWorkBtnButton;

    public override void InitEntity()
    {
        ESadBtnButton = Find<Button>("BottomLayout/SadBtn");
        // The spelling HappytBtn is the element's name as it is looked up; correcting it here
        // alone would make the search miss.
        EHappytBtnButton = Find<Button>("BottomLayout/HappytBtn");
        EWorkBtnButton = Find<Button>("BottomLayout/WorkBtn");
    }

    /// <summary>
    /// Relies on InitEntity having filled the three fields, then asks for the top bar, which
    /// arrives later by itself.
    /// </summary>
    public override void OnInit()
    {
        ESadBtnButton.OnClick.Add(OnClickESadBtnButton);
        EHappytBtnButton.OnClick.Add(OnClickEHappytBtnButton);
        EWorkBtnButton.OnClick.Add(OnClickEWorkBtnButton);
        AddTopBar();
    }

    /// <summary>
    /// A mood button added to OnInit must be taken out here as well.
    /// </summary>
    public override void OnDispose()
    {
        ESadBtnButton.OnClick.Remove(OnClickESadBtnButton);
        EHappytBtnButton.OnClick.Remove(OnClickEHappytBtnButton);
        EWorkBtnButton.OnClick.Remove(OnClickEWorkBtnButton);
    }

    /// <summary>
    /// The mood handlers write to the log and don't change the game state.
    /// </summary>
    public void OnClickESadBtnButton() => YLog.Debug("sad");
    public void OnClickEHappytBtnButton() => YLog.Debug("happy");
    public void OnClickEWorkBtnButton() => YLog.Debug("working");

    /// <summary>For the template.</summary>
    public void OnClickEBackBtnButton() => Game.gameFsm.ChangeState(Game.gameFsm.GetPreStateIndex());
}
