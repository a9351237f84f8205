/*
 * Fills one row of the energy list, either as the closing row or as a record.
 * RoomEnergyDetailPanel makes a fresh copy for each record and calls SetData on it once. A record
 * with a picture also gets a tap, which closes the panel and enters the room named in the record
 * that SetData kept.
 */
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Energy that came or went, and whose flowers it was from: a tap on them leads there.</summary>
public class RoomEnergyDetailItem : UIItemViewRef<APP.RoomEnergyDetailItemRef>
{
    const string Scene = "PersonalSpaceScene";

    [Runtime] RoomData.EnergyRecordInfo _energyRecordInfo;
    [Runtime] ImageLoader pictures;

    static LanguageManager Words => LanguageManager.Instance;

    public void SetData(bool showBottomItem, RoomData.EnergyRecordInfo record)
    {
        viewRef.BottomItem.SceneObject.SetActive(showBottomItem);
        viewRef.EnergyItem.SceneObject.SetActive(!showBottomItem);
        // The closing row comes with a null record, so nothing below may run for it.
        if (showBottomItem)
            return;
        _energyRecordInfo = record;
        viewRef.TxtTitle.Text = Words.GetX7FStringForKey(record.IntroKey);
        viewRef.TxtDes.SceneObject.SetActive(!string.IsNullOrEmpty(record.DescKey));
        viewRef.TxtDes.Text = Words.GetX7FStringForKey(record.DescKey);
        viewRef.TxtTime.Text = TimeUtility.GetLocalNowRealAccurateTime(record.CreateTime);
        // Type 1 counts as a gain and any other type as a loss: Num 20 gets a plus with type 1 and
        // a minus with type 2.
        viewRef.TxtEnergy.Text = (record.Type == 1 ? "+" : "-") + FormatUtil.Instance.GetNumberFormat(record.Num);
        bool hasFace = !string.IsNullOrEmpty(record.Profile);
        viewRef.Avatar.SceneObject.SetActive(hasFace);
        // Without a Profile there is no name and no tap either.
        if (!hasFace)
            return;
        viewRef.TxtAvatarName.Text = record.NickName;
        viewRef.Avatar.OnClick.Add(GoThere);
        (pictures ??= new()).SetImage(viewRef.HeadPortrait, record.Profile);
    }

    void GoThere()
    {
        UIManager.Instance.CloseUI(UIType.RoomEnergyDetailPanel, null, true);
        NAModuleMgr.Instance.RelpaceModule(Scene,
            new EnterRoomSceneMsg { userId = _energyRecordInfo.UserId, cameraFovType = 1, targetSpaceId = _energyRecordInfo.SpaceId });
    }

    void OnDestroy() => pictures?.Dispose();
}
