namespace KivoroFramework;

/// <summary>The last row of a list: more is coming, or that was all.</summary>
public class UpLoadMoreItem : Component
{
    public SceneObject mRoot, mArrow, mWaitingIcon;
    public Label mText;

    public void Show(bool hasMore)
    {
        mWaitingIcon.SetActive(hasMore);
        mText.SceneObject.SetActive(!hasMore);
    }
}

/// <summary>The same above the first row.</summary>
public class PullToRefreshItem : Component
{
    public SceneObject mRoot1, mRoot, mArrow, mWaitingIcon;
    public Label mText;
}
