/*
 * Drops its arguments before the base panel sets up, and closes itself on escape.
 */
namespace KivoroFramework;

/// <summary>Has nothing on it yet.</summary>
public class SquareSpaceChatPanel : UIPanelViewRef<APP.SquareSpaceChatPanelRef>
{
    public override void SetData(params object[] args) => base.SetData();

    public override bool OnEscape()
    {
        Close();
        return true;
    }
}
