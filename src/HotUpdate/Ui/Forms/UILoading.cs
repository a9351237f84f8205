/// <summary>Shown while the program loads.</summary>
public class UILoading : GameForm<UILoading>
{
    public const string PrefabName = "UILoading";

    [Runtime] public Button EButtonButton;

    /// <summary>
    /// The button must be found before OnInit adds the listener to it.
    /// </summary>
    public override void InitEntity() => EButtonButton = Find<Button>("Button");

    public override void OnInit() => EButtonButton.OnClick.Add(OnClickEButtonButton);

    /// <summary>
    /// Leads on to the Login state.
    /// </summary>
    public void OnClickEButtonButton() => ChangeState(E_GameState.Login);
}
