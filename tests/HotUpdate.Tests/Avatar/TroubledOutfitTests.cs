using System;
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests.Avatar;

/// <summary>Whatever is wrong with an outfit, its avatar gets done, and goes when it is sent away.</summary>
public class TroubledOutfitTests : AvatarTest
{
    public override void Dispose()
    {
        PackageFaults.Clear();
        base.Dispose();
    }

    static Equipments Mia => Looks.Find(l => l.dress["normal"].item.Contains("top_heart_sweater") && l.dress["normal"].item.Contains("shoes_mary_janes"));

    void SendAway(ET_Avatar avatar)
    {
        World.KillEntity(avatar.data.uid);
        Until(() => World.snapshot.GetAllEntities().Count == 0);
        Assert.True(avatar.SceneObject == null);
    }

    [Fact]
    public void Any_file_may_fail()
    {
        var outfit = Mia;
        foreach (string path in outfit.dress["normal"].item.Append(DressUpConst.cDefaultHead).Select(id => AssetUtility.LoadAssetItemResourcePath(id, 0)).Append("Assets/GameRes/Avatar/top_heart_sweater/"))
        {
            PackageFaults.Clear();
            PackageFaults.Add(path, 0, true);
            var avatar = World.CreateAvatar<ET_Avatar>(GameUtility.CreateDressUp(GameUtility.Normal, outfit, false), default);
            Until(avatar.IsSkinComplete);
            SendAway(avatar);
        }
    }

    [Theory]
    [InlineData("SkinColor", "#f9d5bd", "1,2", "x,y,z")]
    [InlineData("SkinColor", "no colour", "", null)]
    [InlineData("HairColor", null, "0,0,0", "0,0,0")]
    [InlineData("EyeColor", "#12", "0,0,0", "0,0,0")]
    public void Colours_may_be_nonsense(string tag, string selected, string shift, string added)
    {
        var outfit = Mia;
        outfit.color_info =
        [
            new() { tag = tag, select_color = selected, color_type = 1, slide_percent = 50, left_hsv = shift, mid_hsv = shift, right_hsv = shift, addcolor_left_hsv = added, addcolor_mid_hsv = added, addcolor_right_hsv = added },
            null,
        ];
        SendAway(Dressed(outfit));
    }

    [Fact]
    public void What_a_callback_asks_for_is_worn_too()
    {
        var avatar = Dressed(Mia);
        var outfit = avatar.GetCom<CM_DressUp>();
        bool asked = false;
        outfit.onDressUpComplete = () =>
        {
            if (!asked)
                outfit.AddDressUpPart("hat_beanie");
            asked = true;
        };
        // Nothing to load: the run ends, and tells, within the call that began it.
        outfit.RemoveDressUpPart("shoes_mary_janes");
        Until(() => asked && outfit.isDressUpComplete && avatar.GetAllPartIds().Contains("hat_beanie") && avatar.SceneObject.GetAllInChildren<SkinnedRenderer>().Exists(r => r.Name.StartsWith("hat_beanie")));
        SendAway(avatar);
    }

    [Fact]
    public void The_last_of_ten_quick_changes_is_worn()
    {
        var avatar = Dressed(Mia);
        var outfit = avatar.GetCom<CM_DressUp>();
        string worn = "";
        foreach (string top in PiecesOf("Tops").Take(10))
        {
            outfit.AddDressUpPart(worn = top);
            Frame();
            Assert.Contains(avatar.SceneObject.GetAllInChildren<SkinnedRenderer>(), r => r.Name.StartsWith("top_") || r.Name.StartsWith(DressUpConst.cDefaultUpper));
        }
        Until(() => outfit.isDressUpComplete);
        var tops = avatar.SceneObject.GetAllInChildren<SkinnedRenderer>().Where(r => r.Name.StartsWith("top_")).Select(r => r.Name).ToArray();
        Assert.All(tops, t => Assert.StartsWith(worn, t));
        Assert.NotEmpty(tops);
        SendAway(avatar);
    }

    sealed class Rogue : ET_Entity
    {
        public override void DoUpdate(float deltaTime) => throw new InvalidOperationException("no");
    }

    [Fact]
    public void One_that_fails_holds_up_nobody()
    {
        World.snapshot.NewEntity<Rogue>("rogue").Create();
        Dressed(Looks[2]);
        Assert.Contains(Errors, e => e.Contains("no"));
    }
}
