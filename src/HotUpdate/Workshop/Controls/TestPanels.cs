/*
 * Panels with next to no logic: those over TestPanel<T> differ in the type of their view, and
 * SelectFurniturePanel holds on to one value.
 */
namespace KivoroFramework;

/// <summary>To try a template with.</summary>
public abstract class TestPanel<T> : UIPanelViewRef<T> where T : IPrefabRef
{
    public override bool OnEscape()
    {
        Close();
        return true;
    }
}

public class TestPanel2 : TestPanel<APP.TestPanel2Ref>;

public class TestPanel3 : TestPanel<APP.TestPanel3Ref>;

/// <summary>Keeps what it is opened with.</summary>
public class SelectFurniturePanel : UIBasePanel
{
    [Runtime] object data;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Further arguments are dropped; null or empty args give null.
        data = args is [var first, ..] ? first : null;
    }
}
