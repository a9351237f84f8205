/// <summary>The ground of the time of day, as large as the picture.</summary>
public class SquareGroundCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    SetOnBoardingFloor _boardingFloor;
    int period;

    public override void Init() => _boardingFloor = SquareMdu.Root.GetInChildren<SetOnBoardingFloor>(true);

    public override void OnResume()
    {
        base.OnResume();
        SwitchFloor(SquareTimePeriodHelper.GetCurrentTimePeriod());
    }

    /// <summary>Also for whoever stays until the evening.</summary>
    public override void OnUpdate()
    {
        if (SquareTimePeriodHelper.GetCurrentTimePeriod() is var now && now != period)
            SwitchFloor(now);
    }

    public override void OnForeground() => SwitchFloor(SquareTimePeriodHelper.GetCurrentTimePeriod());

    public override void OnDispose() { }

    public void SwitchFloor(int timePeriod)
    {
        period = timePeriod;
        if (_boardingFloor == null)
            return;
        _boardingFloor.SwitchFloorObjects(timePeriod is >= 0 and <= 2 ? (SetOnBoardingFloor.TimeOfDay)timePeriod : SetOnBoardingFloor.TimeOfDay.None);
        UpdateFloorSize();
    }

    public void UpdateFloorSize() => _boardingFloor.Alive()?.UpdateFloorSize();
}
