using Newtonsoft.Json.Linq;

// Other places, other people, and the user's own posts.
public partial class SquareDataCtr
{
    public void ClickBtnRefreshData(PlaceInfo place) { }
    public void DirectionRefreshData(RefreshDirection direction, PlaceInfo place) { }
    public void SpecialRefreshData(PlaceInfo place) { }
    public void CheckRefreshPlace() { }
    public void ReturnToTheSquareFromNa(JToken body) { }
    public void SquareLocationChange(LocationInfo location) { }
    public void ShowOffPublishSuccess(SingleShowOffData post) { }
    public void OnShowOffDeleted(string showOffId) { }
    public void OnTheLatestShowOffDeleted() { }
    public void ThereIsNoOtherLocation() { }
}
