/*
 * Hooks up the music switch as soon as data is set, and lets the return button quit by way of the
 * current node.
 */
namespace KivoroFramework;

/// <summary>While the other boat leaves.</summary>
public class FloatingRoomFinishPanel : FloatingBasePanel<APP.FloatingRoomFinishPanelRef, FloatingRoomFinishNode>
{
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Music(viewRef.BtnMusic, viewRef.MusicOn, viewRef.MusicOff);
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.Quit());
    }
}
