/// <summary>What one square asks of the servers.</summary>
public class SquareNetGroup : SquareBaseCtrl
{
    /// <summary>
    /// Both parts get the same mdu and are told of Init, pause, resume and disposal by hand, the
    /// map's first. A further request class added here needs its line in each of the four methods,
    /// or it misses that step.
    /// </summary>
    public SquareNetGroup(SquareMdu mdu) : base(mdu)
    {
        MapSquareNet = new(mdu);
        IntimateSquareNet = new(mdu);
    }

    public MapSquareNet MapSquareNet { get; }

    public IntimateSquareNet IntimateSquareNet { get; }

    public override void Init()
    {
        MapSquareNet.Init();
        IntimateSquareNet.Init();
    }

    public override void OnPause()
    {
        base.OnPause();
        MapSquareNet.OnPause();
        IntimateSquareNet.OnPause();
    }

    public override void OnResume()
    {
        base.OnResume();
        MapSquareNet.OnResume();
        IntimateSquareNet.OnResume();
    }

    public override void OnDispose()
    {
        MapSquareNet.OnDispose();
        IntimateSquareNet.OnDispose();
    }
}
