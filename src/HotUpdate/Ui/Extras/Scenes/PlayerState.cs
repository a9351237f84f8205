/// <summary>The line below a name that tells what its owner is doing.</summary>
public class PlayerState : Behaviour
{
    public Image StateIcon;
    public Label StateDesc, BuzzDesc;
    public Button BuzzBtn;

    public void ShowStateLayout(bool active) => SceneObject.SetActive(active);

    public void ForceRebuildLayoutImmediate() => Layout.Rebuild((RectTransform)Transform);
}
