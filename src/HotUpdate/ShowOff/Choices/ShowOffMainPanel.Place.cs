using App.Data.Models;

namespace KivoroFramework;

// Where a post was made, or says that it was.
public partial class ShowOffMainPanel
{
    CurrentOSMLocationInfo _curLocationInfo;
    SelectOSMLocationInfo _selectLocationInfo;
    bool _isShowLocation;

    public bool IsShowLocation => _isShowLocation;
    public SelectOSMLocationInfo SelectLocationInfo => _selectLocationInfo;

    public void OnShowOffOSMResult(OSMMsg match, bool isTween, bool isUp) { }
    public void OnRrefreshLocationInfo(SelectOSMLocationInfo place, bool _) { }
    public void OnClickLocationBtn() { }
    public void OnClickRemoveLocationBtn() { }
    public void ShowHideLocationBtn(bool isAction) { }
    public void SetActivityData(string icon, string name, string id, bool isTween) { }
    public void ResetLocation() { }
}
