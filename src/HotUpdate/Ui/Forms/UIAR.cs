/// <summary>The camera's page.</summary>
public class UIAR : GameForm<UIAR>
{
    public const string PrefabName = "UIAR";

    [Runtime] public Button ESquareBtnButton, EShopBtnButton;

    public override void InitEntity()
    {
        // The paths must match the names in the prefab, and the lookup must come before OnInit,
        // which uses the square button it finds.
        ESquareBtnButton = Find<Button>("BottomLayout/SquareBtn");
        EShopBtnButton = Find<Button>("BottomLayout/ShopBtn");
    }

    public override void OnInit()
    {
        ESquareBtnButton.OnClick.Add(OnClickESquareBtnButton);
        AddTopBar();
    }

    /// <summary>
    /// Takes out the same method that OnInit added, so a closed page no longer changes the state.
    /// </summary>
    public override void OnDispose() => ESquareBtnButton.OnClick.Remove(OnClickESquareBtnButton);

    public void OnClickESquareBtnButton() => ChangeState(E_GameState.Square);
}
