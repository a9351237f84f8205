namespace KivoroFramework;

/// <summary>A panel over the room that the back key closes.</summary>
public abstract class RoomSheet<T> : UIPanelViewRef<T> where T : IPrefabRef
{
    public override bool OnEscape()
    {
        Close();
        return base.OnEscape();
    }
}
