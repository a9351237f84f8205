using Newtonsoft.Json.Linq;

// The park, which also knows for all squares where the user is.
public partial class SquareDataCtr
{
    public void MergeAmusementParkData(SquareMsg msg) { }
    public void CheckRefreshAmusementParkPlace() { }
    public void RefreshAmusementParkData(JToken body) { }
    public void OnDressUpCompleted() { }
    public void GetPlimmoActivityData() { }
    public void GetFloatingActivityData() { }
}
