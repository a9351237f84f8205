/// <summary>The square's page.</summary>
public class UISquare : GameForm<UISquare>
{
    public const string PrefabName = "UISquare";

    [Runtime] public Button EAvatarBtnButton, EStateBtnButton;

    public override void InitEntity()
    {
        // Both paths start at the form's own transform, so renaming BottomLayout in the prefab
        // breaks both lookups.
        EAvatarBtnButton = Find<Button>("BottomLayout/AvatarBtn");
        EStateBtnButton = Find<Button>("BottomLayout/StateBtn");
    }

    public override void OnInit()
    {
        // Needs the buttons from InitEntity, so that has to run first.
        EAvatarBtnButton.OnClick.Add(OnClickEAvatarBtnButton);
        EStateBtnButton.OnClick.Add(OnClickEStateBtnButton);
        AddTopBar();
    }

    /// <summary>
    /// Undoes both registrations of OnInit, so that taps stop changing the state after the form is
    /// closed.
    /// </summary>
    public override void OnDispose()
    {
        EAvatarBtnButton.OnClick.Remove(OnClickEAvatarBtnButton);
        EStateBtnButton.OnClick.Remove(OnClickEStateBtnButton);
    }

    public void OnClickEAvatarBtnButton() => ChangeState(E_GameState.Avatar);
    public void OnClickEStateBtnButton() => ChangeState(E_GameState.State);
}
