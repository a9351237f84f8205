/// <summary>Lets the sights pass by that the server announces.</summary>
public class FloatingSceneryCtrl(FloatingMdu mdu) : FloatingBaseCtrl(mdu)
{
    public override void Init() => Life.Hear(Ctrls.FloatingMessageCtrl.OnFloatingMeetingScenery, notice =>
    {
        if (notice?.SceneryData is { } sights)
            FloatingMdu.FloatingBoatMgr.SceneryMgr.EnterScenery(new() { AssetItems = sights.AssetItems, CurrentStageID = notice.CurrentStageID });
    });
}
