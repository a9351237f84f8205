/*
 * Creates the controllers of the open board game, offers each by a property, and passes the page's
 * events on to them. The constructor builds them and keeps them in one array; Init, the updates,
 * pause, resume and disposal then walk that array from front to back. Init belongs after
 * construction, when each property is filled.
 */
using System;

namespace KivoroGame;

/// <summary>What serves the board game for as long as it is open.</summary>
public class LudoCtrlGroup : LudoBaseCtrl
{
    readonly LudoBaseCtrl[] all;

    /// <summary>
    /// Each entry assigns its property and also yields the element, so a new controller needs both
    /// a property and an entry here, or it gets no events. The order is that of creation and of the
    /// calls.
    /// </summary>
    public LudoCtrlGroup(LudoMdu mdu) : base(mdu) => all =
    [
        LudoDataCtrl = new(mdu), GameDataSyncCtrl = new(mdu), ChatPerformCtrl = new(mdu), MessageCtrl = new(mdu), SoundCtrl = new(mdu), HugeAvatarCtrl = new(mdu), LudoGamePlayingCtrl = new(mdu),
        LudoInputCtrl = new(mdu), LudoUserCtrl = new(mdu), LudoComponentCtr = new(mdu), LudoRecoveryCtrl = new(mdu), LudoSwitchCamSizeCtrl = new(mdu), LudoOnlineCtrl = new(mdu),
        LudoLoadingAnimCtrl = new(mdu), LudoTransitionCtrl = new(mdu), LudoCommonWaitingCtrl = new(mdu), LudoTipsCtrl = new(mdu), LudoVibrationCtr = new(mdu), LudoVolumeCtr = new(mdu),
    ];

    public LudoDataCtrl LudoDataCtrl { get; }
    public LudoGameDataSyncCtrl GameDataSyncCtrl { get; }
    public LudoChatPerformCtrl ChatPerformCtrl { get; }
    public LudoMessageCtrl MessageCtrl { get; }
    public LudoSoundCtrl SoundCtrl { get; }
    public LudoHugeAvatarCtrl HugeAvatarCtrl { get; }
    public LudoGamePlayingCtrl LudoGamePlayingCtrl { get; }
    public LudoInputCtrl LudoInputCtrl { get; }
    public LudoUserCtrl LudoUserCtrl { get; }
    public LudoComponentCtr LudoComponentCtr { get; }
    public LudoRecoveryCtrl LudoRecoveryCtrl { get; }
    public LudoSwitchCamSizeCtrl LudoSwitchCamSizeCtrl { get; }
    public LudoOnlineCtrl LudoOnlineCtrl { get; }
    public LudoLoadingAnimCtrl LudoLoadingAnimCtrl { get; }
    public LudoTransitionCtrl LudoTransitionCtrl { get; }
    public LudoCommonWaitingCtrl LudoCommonWaitingCtrl { get; }
    public LudoTipsCtrl LudoTipsCtrl { get; }
    public LudoVibrationCtr LudoVibrationCtr { get; }
    public LudoVolumeCtr LudoVolumeCtr { get; }

    /// <summary>
    /// A controller can reach the others by now, but those further back in the list haven't had
    /// their Init yet.
    /// </summary>
    public override void Init() => Array.ForEach(all, one => one.Init());
    public override void OnUpdate() => Array.ForEach(all, static one => one.OnUpdate());
    public override void OnLateUpdate() => Array.ForEach(all, static one => one.OnLateUpdate());
    public override void OnPause() => Array.ForEach(all, one => one.OnPause());
    public override void OnResume() => Array.ForEach(all, one => one.OnResume());
    /// <summary>
    /// Runs in the same order as Init, not reversed: what stands earlier in the list is already
    /// disposed when a later one's turn comes.
    /// </summary>
    public override void OnDispose() => Array.ForEach(all, one => one.OnDispose());
}
