/*
 * OnAwake gives the list its provider, and OnActive then asks for as many cells as _dataSource has
 * numbers.
 */
namespace KivoroFramework;

/// <summary>A list to try lists with.</summary>
public class TestPanel1 : TestPanel<APP.TestPanel1Ref>
{
    readonly int[] _dataSource = [1, 2, 3, 4, 5];

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.Text.Text = "GoGoGo";
        // GetOrAdd lets a cell be filled again without a second item. Index 2 gives "ListCell3".
        viewRef.ScrollRect.provideData = (cell, index) => cell.SceneObject.GetOrAdd<Test1ScrollItem>().SetData($"ListCell{_dataSource[index]}");
    }

    public override void OnActive()
    {
        base.OnActive();
        viewRef.ScrollRect.EnsureSize<Test1ScrollItem>(_dataSource.Length, false);
    }
}

public class Test1ScrollItem : UIItemViewRef<APP.Test1ScrollItemRef>
{
    public void SetData(string title) => viewRef.Text.Text = title;
}
