namespace KivoroFramework;

/// <summary>A question of the kind that its first argument says, then keys of title and content, two actions, two keys of buttons.</summary>
public class CommonConfirmPanel4 : TypedConfirmPanel<APP.CommonConfirmPanel4Ref>
{
    public enum PanelType { OK_CANCEL_CLOSE, OK, OK_CANCEL, OK_CLOSE }
}
