/// <summary>The ground of the time of day, as large as the picture.</summary>
public class SquareGroundCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    SetOnBoardingFloor _boardingFloor;

    public override void Init() => _boardingFloor = SquareMdu.Root.GetInChildren<SetOnBoardingFloor>(true);

    public override void OnResume()
    {
        base.OnResume();
        SwitchFloor(SquareTimePeriodHelper.GetCurrentTimePeriod());
    }

    public override void OnForeground() => SwitchFloor(SquareTimePeriodHelper.GetCurrentTimePeriod());

    public override void OnDispose() { }

    public void SwitchFloor(int timePeriod)
    {
        if (_boardingFloor == null)
            return;
        _boardingFloor.SwitchFloorObjects(timePeriod is >= 0 and <= 2 ? (SetOnBoardingFloor.TimeOfDay)timePeriod : SetOnBoardingFloor.TimeOfDay.None);
        UpdateFloorSize();
    }

    public void UpdateFloorSize() => _boardingFloor.Alive()?.UpdateFloorSize();
}
