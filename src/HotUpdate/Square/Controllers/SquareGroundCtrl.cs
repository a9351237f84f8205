/// <summary>The ground of the time of day, as large as the picture.</summary>
public class SquareGroundCtrl(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    /// <summary>In front of what a place is known by.</summary>
    public const int LastRow = 6;

    SetOnBoardingFloor _boardingFloor;
    int period;
    string shown;

    public override void Init() => _boardingFloor = SquareMdu.Root.GetInChildren<SetOnBoardingFloor>(true);

    public override void OnResume()
    {
        base.OnResume();
        SwitchFloor(SquareTimePeriodHelper.GetCurrentTimePeriod());
    }

    /// <summary>Where the user has come to. Behind the people stands what one knows it by, as soon as it is loaded.</summary>
    public bool ShowPlace(string place)
    {
        if (SquareMdu.Root.Transform.Find("MapSquareEnv/Places") is not { } places)
            return false;
        string path = $"{SquareConstant.PlacesFolder}{place}.prefab";
        bool isKnown = !string.IsNullOrEmpty(place) && ResourcesMgr.HasAsset(path);
        if (place == shown)
            return isKnown;
        shown = place;
        // Whatever leaves gives the ground back first.
        for (int i = places.ChildCount - 1; i >= 0; i--)
        {
            var other = places.GetChild(i).SceneObject;
            other.SetActive(false);
            EngineObject.Destroy(other);
        }
        if (isKnown)
            ResourcesMgr.Instantiate(path, here =>
            {
                if (here == null)
                {
                    shown = null;
                    return;
                }
                if (shown != place || places.Alive() == null)
                {
                    EngineObject.Destroy(here);
                    return;
                }
                here.Name = place;
                here.Transform.SetParent(places, false);
                here.SetActive(true);
            });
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
