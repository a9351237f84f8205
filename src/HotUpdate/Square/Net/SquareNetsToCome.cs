/*
 * Answers the square's requests on the spot, without asking a server. GetSquareData returns a wait
 * whose result is already set to null, and the other two call answer with false and null before
 * they return. Callers so take their path for failure.
 */
using System;

// Stands for the requests until they come; goes with them.
public class SquareNetGroup(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    public MapSquareNet MapSquareNet { get; } = new(mdu);

    public override void Init() { }
    public override void OnDispose() { }
}

public class MapSquareNet(SquareMdu mdu) : SquareBaseCtrl(mdu)
{
    public override void Init() { }
    public override void OnDispose() { }

    public ICallbackWaitResult<SquareMsg> GetSquareData(SquareRequestParameters parameters)
    {
        var wait = new CallbackWaitResult<SquareMsg>();
        wait.SetResult(null);
        return wait;
    }

    public class ShowOffDetailList
    {
        public System.Collections.Generic.List<SquareShowOffInfo> DetailList;
    }

    /// <summary>
    /// The answer runs inside the call, so whatever it uses must be ready beforehand. The list is
    /// null and can be read only after the flag was checked.
    /// </summary>
    public void GetShowOffDetailData(System.Collections.Generic.List<string> showOffIds, string userId, Action<bool, ShowOffDetailList> answer) =>
        answer(false, null);

    public void GetSquareWeather(
        string city, double longitude, double latitude, string state, string timeZone, string countryCode, Action<bool, SquareWeatherInfo> answer) =>
        answer(false, null);
}
