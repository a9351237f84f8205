/*
 * Gives the player a scripted sleeping status, opens the avatar settings page and compares the two
 * outfits the page then holds, "normal" and "sleep". The status must have reached DataManager
 * before the page opens.
 */
using System.Collections.Generic;
using System.Linq;
using HotUpdate.Application.NAModuleManage;
using HotUpdate.Tests.Pages;

namespace HotUpdate.Tests.Avatar.FittingRoom;

public class OpeningTests : FeaturePageTest
{
    [Fact]
    public void Whoever_sleeps_finds_their_own_face_and_clothes_there()
    {
        As(Me, "phone/status", new { asset_id = "home_sleep" });
        new GetMyInfoTask().OnStart();
        Until(() => DataManager.GetMyStatusInfo().statusConf.post.AnimGroup?.GetDefaultAnimInfo()?.AssetId == "home_sleep");
        Open("UserAvatarSettings", new { });
        // Yields null while the module or the outfit is still missing, so Until can poll it frame
        // by frame.
        DT_DressUp Outfit(string status) => NAModuleMgr.Instance.CurrentModule<UserAvatarSettingModuleEntry>()?.dtDressupDict.GetValueOrDefault(status);
        Until(() => Outfit("sleep") != null);
        var (everyday, night) = (Outfit("normal"), Outfit("sleep"));
        // Shoes are the one difference permitted between the two part lists.
        Assert.Equal(everyday.GetAllPartIds().Where(id => !id.StartsWith("shoes_")), night.GetAllPartIds());
        Assert.Equal(everyday.Model.PartColorDatas["HairColor"].firstColor.asset_id, night.Model.PartColorDatas["HairColor"].firstColor.asset_id);
    }
}
