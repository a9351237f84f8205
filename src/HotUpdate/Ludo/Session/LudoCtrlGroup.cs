namespace KivoroGame;

/// <summary>What serves the board game for as long as it is open.</summary>
public class LudoCtrlGroup : LudoBaseCtrl
{
    readonly LudoBaseCtrl[] all;

    public LudoCtrlGroup(LudoMdu mdu) : base(mdu) => all =
    [
        GameDataSyncCtrl = new(mdu), MessageCtrl = new(mdu), SoundCtrl = new(mdu), HugeAvatarCtrl = new(mdu), LudoUserCtrl = new(mdu), LudoComponentCtr = new(mdu), LudoSwitchCamSizeCtrl = new(mdu),
        LudoTransitionCtrl = new(mdu), LudoTipsCtrl = new(mdu), LudoVibrationCtr = new(mdu), LudoVolumeCtr = new(mdu), LudoCommonWaitingCtrl = new(mdu), LudoRecoveryCtrl = new(mdu), LudoOnlineCtrl = new(mdu),
    ];

    public LudoGameDataSyncCtrl GameDataSyncCtrl { get; }
    public LudoMessageCtrl MessageCtrl { get; }
    public LudoSoundCtrl SoundCtrl { get; }
    public LudoHugeAvatarCtrl HugeAvatarCtrl { get; }
    public LudoUserCtrl LudoUserCtrl { get; }
    public LudoComponentCtr LudoComponentCtr { get; }
    public LudoSwitchCamSizeCtrl LudoSwitchCamSizeCtrl { get; }
    public LudoTransitionCtrl LudoTransitionCtrl { get; }
    public LudoTipsCtrl LudoTipsCtrl { get; }
    public LudoVibrationCtr LudoVibrationCtr { get; }
    public LudoVolumeCtr LudoVolumeCtr { get; }
    public LudoCommonWaitingCtrl LudoCommonWaitingCtrl { get; }
    public LudoRecoveryCtrl LudoRecoveryCtrl { get; }
    public LudoOnlineCtrl LudoOnlineCtrl { get; }

    public override void Init()
    {
        foreach (var one in all)
            one.Init();
    }

    public override void OnUpdate()
    {
        foreach (var one in all)
            one.OnUpdate();
    }
}
