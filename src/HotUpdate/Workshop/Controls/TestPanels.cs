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
