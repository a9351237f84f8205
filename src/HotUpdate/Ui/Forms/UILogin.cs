/// <summary>Signs in.</summary>
public class UILogin : GameForm<UILogin>
{
    public const string PrefabName = "UILogin";

    [Runtime] public Button EButtonButton;

    public override void InitEntity() => EButtonButton = Find<Button>("Button");

    public override void OnInit() => EButtonButton.OnClick.Add(OnClickEButtonButton);

    /// <summary>
    /// Names the same method as OnInit, since a removal has to match what was added.
    /// </summary>
    public override void OnDispose() => EButtonButton.OnClick.Remove(OnClickEButtonButton);

    /// <summary>
    /// The tap itself moves the state machine on to AR.
    /// </summary>
    public void OnClickEButtonButton() => ChangeState(E_GameState.AR);
}
