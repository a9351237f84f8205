/*
 * Shows the fault panel while its page is in front; GameNAMgr also uses it for the workshop where
 * there is none.
 */
namespace HotUpdate.Application.NAModuleManage;

/// <summary>Says kindly that there is nothing here.</summary>
public class DefaultFaultModuleEntry(string sceneName, string jsonParams, string containerId) : QuietModuleEntry(sceneName, jsonParams, containerId)
{
    public override void OnResume() => UIManager.Instance.ShowUI(UIType.DefaultFaultPanel);

    public override void OnPause() => UIManager.Instance.CloseUI(UIType.DefaultFaultPanel);
}
