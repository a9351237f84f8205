/// <summary>Follows the width of the name that lies on it.</summary>
public class ShowOffLocationBg : Behaviour
{
    public RectTransform FollowTarget;
    public Button EditBtn, EditBtnCopy;
    public int Left, Right;

    float _height, _editBtnWidth;

    RectTransform Rect => (RectTransform)Transform;

    void Start()
    {
        // Read once, so the ground keeps this height whatever the name does.
        _height = Rect.Size.Y;
        _editBtnWidth = ((RectTransform)EditBtn.Transform).Size.X;
    }

    void Update()
    {
        if (FollowTarget == null)
            return;
        // With a name of 200, Left 20, Right 60 and a button of 50, the ground is 280 wide, or 230
        // while EditBtn is hidden.
        float width = FollowTarget.Size.X + Left + Right - (EditBtn.SceneObject.ActiveSelf ? 0 : _editBtnWidth);
        // Writes just on a difference, which spares needless layout work in each frame.
        if (Rect.Size != new System.Numerics.Vector2(width, _height))
            Rect.SizeDelta = new(width, _height);
    }

    public void HideEditBtn(bool isHide)
    {
        EditBtnCopy.SceneObject.SetActive(isHide);
        EditBtn.SceneObject.SetActive(!isHide);
    }
}
