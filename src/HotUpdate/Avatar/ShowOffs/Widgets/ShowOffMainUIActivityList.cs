using System.Collections.Generic;

/// <summary>The topics that a post can join, and two ways to all of them.</summary>
public partial class ShowOffMainUIActivityList : Behaviour
{
    public SceneObject Root, ScroolRoot;

    /// <summary>For the first few topics.</summary>
    public List<UIBasePanel> ActivityItems = [];

    /// <summary>For the only topic.</summary>
    public UIBasePanel DefaultItem;

    public Button AllActivityBtn, AllActivityBtn_2;

    public bool Active
    {
        get => Root.ActiveSelf;
        set => Root.SetActive(value);
    }

    // Written where the post editor is.
    static partial void OpenAllActivities(UIBasePanel editor);

    void Awake()
    {
        AllActivityBtn.OnClick.Add(OpenAllActivity);
        AllActivityBtn_2.OnClick.Add(OpenAllActivity);
    }

    public void OpenAllActivity()
    {
        if (UIManager.Instance.GetUI(UIType.ShowOffMainPanel) is { } editor)
            OpenAllActivities(editor);
    }
}
