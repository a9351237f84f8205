namespace KivoroFramework;

/// <summary>
/// A panel of a flow, which gets the flow's module before its data. Each feature has its own:
/// <code>interface ILudoBasePanel : IModulePanel
/// {
///     LudoMdu LudoMdu { get; set; }
///     void IModulePanel.SetModule(object module) => LudoMdu = (LudoMdu)module;
/// }</code>
/// </summary>
public interface IModulePanel
{
    void SetModule(object module);
}
