namespace KivoroFramework;

/// <summary>A question with a title only; the host draws it.</summary>
public class CommonConfirmPanel : ConfirmPanel<APP.CommonConfirmPanelRef>
{
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Ask(ReadPlain(args));
    }
}
