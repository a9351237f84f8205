/// <summary>The wardrobe's page.</summary>
public class UIAvatar : GameForm<UIAvatar>
{
    public const string PrefabName = "UIAvatar";

    public enum ChangePart { Face, Jacket, Pants }

    [Runtime] public Button EChangeFaceBtnButton, EChangeJacketBtnButton, EChangePantsBtnButton, ESquareBtnButton;

    /// <summary>
    /// Must run before OnInit, which adds its listeners to the buttons found here.
    /// </summary>
    public override void InitEntity()
    {
        EChangeFaceBtnButton = Find<Button>("BottomLayout/ChangeFaceBtn");
        EChangeJacketBtnButton = Find<Button>("BottomLayout/ChangeJacketBtn");
        EChangePantsBtnButton = Find<Button>("BottomLayout/ChangePantsBtn");
        // This button hangs directly under the form, while the three for changing clothes sit in
        // BottomLayout; moving it in the prefab means changing this path.
        ESquareBtnButton = Find<Button>("SquareBtn");
    }

    public override void OnInit()
    {
        EChangeFaceBtnButton.OnClick.Add(OnClickEChangeFaceBtnButton);
        EChangeJacketBtnButton.OnClick.Add(OnClickEChangeJacketBtnButton);
        EChangePantsBtnButton.OnClick.Add(OnClickEChangePantsBtnButton);
        ESquareBtnButton.OnClick.Add(OnClickESquareBtnButton);
        // Isn't waited for: the bar appears once its window has been created, which can be after
        // OnInit has returned.
        AddTopBar();
    }

    /// <summary>
    /// Mirrors OnInit button by button; a listener added there needs its removal here, or it would
    /// outlive the open form.
    /// </summary>
    public override void OnDispose()
    {
        EChangeFaceBtnButton.OnClick.Remove(OnClickEChangeFaceBtnButton);
        EChangeJacketBtnButton.OnClick.Remove(OnClickEChangeJacketBtnButton);
        EChangePantsBtnButton.OnClick.Remove(OnClickEChangePantsBtnButton);
        ESquareBtnButton.OnClick.Remove(OnClickESquareBtnButton);
    }

    /// <summary>
    /// The three change buttons write a line to the log and leave the game state alone.
    /// </summary>
    public void OnClickEChangeFaceBtnButton() => YLog.Debug("change face");
    public void OnClickEChangeJacketBtnButton() => YLog.Debug("change jacket");
    public void OnClickEChangePantsBtnButton() => YLog.Debug("change pants");
    public void OnClickESquareBtnButton() => ChangeState(E_GameState.Square);

    public void ChangeAvatar(ChangePart part) { }
}
