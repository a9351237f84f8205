/// <summary>The ground of the time of day, as large as the picture.</summary>
public class SquareGroundCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    /// <summary>In front of what a place is known by.</summary>
    public const int LastRow = 6;

    SetOnBoardingFloor _boardingFloor;
    int period;

    public override void Init() => _boardingFloor = SquareMdu.Root.GetInChildren<SetOnBoardingFloor>(true);

    public override void OnResume()
    {
        base.OnResume();
        SwitchFloor(SquareTimePeriodHelper.GetCurrentTimePeriod());
    }

    /// <summary>Where the user has come to. Behind the people stands what one knows it by.</summary>
    public bool ShowPlace(string place)
    {
        bool isKnown = false;
        if (SquareMdu.Root.Transform.Find("MapSquareEnv/Places") is not { } places)
            return false;
        // Whatever leaves gives the ground back first.
        for (int i = 0; i < places.ChildCount; i++)
            if (places.GetChild(i).SceneObject is var other && other.Name != place)
                other.SetActive(false);
        if (!string.IsNullOrEmpty(place) && places.Find(place) is { } here)
            here.SceneObject.SetActive(isKnown = true);
        return isKnown;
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
