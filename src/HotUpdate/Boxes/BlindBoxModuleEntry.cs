/*
 * Ties a visit to the page's life: OnResume builds a BlindBoxMdu, OnPause disposes it. The field
 * _mdu doubles as the flag for a running visit, which makes a repeated resume or pause harmless to
 * the pairing of banner handlers and enter and exit messages.
 */
using static UnityInAppBannerManager;

namespace HotUpdate.Application.NAModuleManage;

/// <summary>The page of surprise boxes. Whatever covers it ends the visit; the next one begins anew.</summary>
public class BlindBoxModuleEntry(string sceneName, string jsonParams, string containerId) : QuietModuleEntry(sceneName, jsonParams, containerId)
{
    BlindBoxMdu _mdu;

    public override void OnResume()
    {
        if (_mdu != null)
            return;
        _mdu = new();
        _mdu.Init();
        // Init has already started the screens by now, so nothing that runs inside it can count on
        // these parameters.
        _mdu.Model.BlindBoxJsonParams = JsonParams;
        _mdu.Model.SetEnterParams();
        // A banner would lie over the boxes.
        UnityInAppBannerManager.Instance.AddHandleAction(InAppBannerHandleType.Show, KeepBannersAway);
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.BlindBox);
    }

    /// <summary>
    /// A named method, because removing the handler needs a delegate equal to the one added.
    /// </summary>
    static bool KeepBannersAway() => true;

    public override void OnPause()
    {
        if (_mdu == null)
            return;
        UnityInAppBannerManager.Instance.RemoveHandleAction(InAppBannerHandleType.Show, KeepBannersAway);
        _mdu.Dispose();
        _mdu = null;
        Messenger.Broadcast(MsgType.Performance_ExitBusinessModuleChange_Event, LogicMoudleType.BlindBox);
    }

    public override void OnExit()
    {
        // Does nothing if a pause has already ended the visit, so the exit message isn't sent
        // twice.
        OnPause();
        NativeManager.SendNativeEvent("kUpdateProfileInfo", null);
    }
}
