/*
 * Puts avatars into broken, missing or contradictory outfits and checks that dressing still
 * finishes and that the entity can be removed. The tests usually take a look from Mia, spoil it,
 * and dress it through Dressed, or create the ET_Avatar themselves where a fault or callback must
 * be in place first. They then run frames with Frame or Until. SendAway is the usual last step.
 * Pieces made by Offer and faults in PackageFaults live in static tables, outside any one test;
 * Dispose clears the faults.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using AssetCfg;

namespace HotUpdate.Tests.Avatar;

/// <summary>Whatever is wrong with an outfit, its avatar gets done, and goes when it is sent away.</summary>
public class TroubledOutfitTests : AvatarTest
{
    /// <summary>
    /// PackageFaults is static, so the fault of the last round in Any_file_may_fail would otherwise
    /// carry over into whatever test runs next.
    /// </summary>
    public override void Dispose()
    {
        PackageFaults.Clear();
        base.Dispose();
    }

    /// <summary>
    /// Tests change what they get from here, and one takes it twice and alters the two differently,
    /// so Looks has to hand out separate objects on each read. The look is chosen for two pieces:
    /// the sweater, whose renderer is looked for, and the shoes, which are taken off to start a run
    /// that loads nothing.
    /// </summary>
    static Equipments Mia => Looks.Find(l => l.dress["normal"].item.Contains("top_heart_sweater") && l.dress["normal"].item.Contains("shoes_mary_janes"));

    /// <summary>A piece that our catalogue doesn't have.</summary>
    static void Offer(string id, EquipmentConfType type, params List<string> paths) =>
        AssetConfig<AssetItem>.GetAll()[id] = new() { ID = id, EType = (int)type, Keys = paths, Values = paths, LowValues = paths, SuperLowValues = paths };

    /// <summary>
    /// Waits until the snapshot is empty altogether, so it only suits a test whose avatar is the
    /// last entity in the world.
    /// </summary>
    void SendAway(ET_Avatar avatar)
    {
        World.KillEntity(avatar.data.uid);
        Until(() => World.snapshot.GetAllEntities().Count == 0);
        Assert.True(avatar.SceneObject == null);
    }

    [Fact]
    public void Any_file_may_fail()
    {
        Allow("IS NULL", "instance skin part model", "AvatarFaceOrnamentController Init error", "skinEntity is null", "in all package");
        var outfit = Mia;
        // One round for each piece of the look, one for the default head, and one for a folder
        // instead of a file: an outfit of five pieces gives seven avatars.
        foreach (string path in outfit.dress["normal"].item.Append(DressUpConst.cDefaultHead).Select(id => AssetUtility.LoadAssetItemResourcePath(id, 0)).Append("Assets/GameRes/Avatar/top_heart_sweater/"))
        {
            // Dropping the previous fault first means that each avatar meets a single faulty path.
            PackageFaults.Clear();
            PackageFaults.Add(path, 0, true);
            var avatar = World.CreateAvatar<ET_Avatar>(GameUtility.CreateDressUp(GameUtility.Normal, outfit, false), default);
            Until(avatar.IsSkinComplete);
            SendAway(avatar);
        }
    }

    /// <summary>
    /// The first row has a good colour but two numbers, then letters, where three numbers belong.
    /// The second has an unreadable colour with an empty and a missing triple, the third no colour
    /// at all, the last a hex code of two digits.
    /// </summary>
    [Theory]
    [InlineData("SkinColor", "#f9d5bd", "1,2", "x,y,z")]
    [InlineData("SkinColor", "no colour", "", null)]
    [InlineData("HairColor", null, "0,0,0", "0,0,0")]
    [InlineData("EyeColor", "#12", "0,0,0", "0,0,0")]
    public void Colours_may_be_nonsense(string tag, string selected, string shift, string added)
    {
        Allow("no colour: no colour", "no colour: #12", "no three numbers: x,y,z");
        var outfit = Mia;
        // Replaces all colours of the look. The null entry stands for a gap in the list, which has
        // to be survived as well.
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
            // The hat starts a run of its own that ends in this same callback; without the flag
            // each completion would ask for it again.
            if (!asked)
                outfit.AddDressUpPart("hat_beanie");
            asked = true;
        };
        // Nothing to load: the run ends, and tells, within the call that began it.
        outfit.RemoveDressUpPart("shoes_mary_janes");
        // The run that took off the shoes may be complete while the hat is still to come, so
        // completion alone proves nothing. The part id shows that the hat was accepted, the
        // renderer that it is on the model.
        Until(() => asked && outfit.isDressUpComplete && avatar.GetAllPartIds().Contains("hat_beanie") && avatar.SceneObject.GetAllInChildren<SkinnedRenderer>().Exists(r => r.Name.StartsWith("hat_beanie")));
        SendAway(avatar);
    }

    [Fact]
    public void The_last_of_ten_quick_changes_is_worn()
    {
        var avatar = Dressed(Mia);
        var outfit = avatar.GetCom<CM_DressUp>();
        string worn = "";
        // A single frame passes between two changes, so the next top is asked for without waiting
        // for the one before. After the loop, worn holds the last one.
        foreach (string top in PiecesOf("Tops").Take(10))
        {
            outfit.AddDressUpPart(worn = top);
            Frame();
            // The avatar must never stand there bare between changes: some top or the default
            // upper body is present after each frame.
            Assert.Contains(avatar.SceneObject.GetAllInChildren<SkinnedRenderer>(), r => r.Name.StartsWith("top_") || r.Name.StartsWith(DressUpConst.cDefaultUpper));
        }
        Until(() => outfit.isDressUpComplete);
        var tops = avatar.SceneObject.GetAllInChildren<SkinnedRenderer>().Where(r => r.Name.StartsWith("top_")).Select(r => r.Name).ToArray();
        Assert.All(tops, t => Assert.StartsWith(worn, t));
        // Assert.All passes on an empty list, so this is what catches an avatar without any top.
        Assert.NotEmpty(tops);
        SendAway(avatar);
    }

    [Fact]
    public void Skin_without_a_colour_is_that_of_the_template()
    {
        // Reads the added colour and the base texture of the head. The pattern only gives the
        // material a name and matches whatever it is.
        static (Color, Texture) Skin(ET_Avatar avatar) =>
            avatar.GetCom<CM_DressUp>().GetAvatarSkeletonController().headSkin.Material is var m ? (m.GetColor("_AddColor"), m.GetTexture("_BaseMap")) : default;
        var (plain, painted) = (Mia, Mia);
        plain.color_info.RemoveAll(c => c.tag == "SkinColor");
        var green = painted.color_info.Find(c => c.tag == "SkinColor");
        (green.color_type, green.select_color) = (2, "#00FF00");
        // The reference is read from an avatar that never had a skin colour, before the green one
        // is dressed.
        var (bare, avatar) = (Skin(Dressed(plain)), Dressed(painted));
        // #00FF00 is 0, 255, 0, which as fractions of 255 gives 0, 1, 0.
        Assert.Equal(new Color(0, 1, 0), Skin(avatar).Item1);
        avatar.RefreshDressUpData(GameUtility.CreateDressUp(GameUtility.Normal, plain, false));
        Frame();
        Until(avatar.IsSkinComplete);
        // Colour and texture must both equal the reference, so nothing of the green may stay
        // behind on the head.
        Assert.Equal(bare, Skin(avatar));
    }

    [Fact]
    public void A_missing_file_costs_only_its_own_piece()
    {
        Expect("DT_Dressup load part fail  !!Error AssetID :nowhere");
        Offer("nowhere", EquipmentConfType.Clothing, "Assets/Nowhere.prefab");
        // Borrowing the entry of a real hat leaves the prefab path as the only thing wrong with
        // this piece.
        AssetConfig<ClothArtItem>.GetAll()["nowhere"] = AssetConfig<ClothArtItem>.Get("hat_beret");
        var outfit = Mia;
        outfit.dress["normal"].item.Add("nowhere");
        // Created directly, because both callbacks have to be attached before the first run ends.
        var avatar = World.CreateAvatar<ET_Avatar>(GameUtility.CreateDressUp(GameUtility.Normal, outfit, false), default);
        var (refused, isTold) = (new List<string>(), false);
        avatar.GetCom<CM_DressUp>().onDressUpError = error => refused.AddRange(error.unvaildAssets.Select(p => p.AssetId));
        avatar.GetCom<CM_DressUp>().onDressUpComplete = () => isTold = true;
        Until(() => isTold);
        Assert.Equal(["nowhere"], refused);
        Assert.Contains(avatar.SceneObject.GetAllInChildren<SkinnedRenderer>(), r => r.Name.StartsWith("top_heart_sweater"));
        SendAway(avatar);
    }

    [Fact]
    public void One_without_an_outfit_for_its_status_goes_too()
    {
        // Completion isn't waited for; two frames pass and only the removal is checked.
        var avatar = World.CreateAvatar<ET_Avatar>(Mia, "asleep");
        Frame(2);
        SendAway(avatar);
    }

    [Fact]
    public void A_world_can_be_ended_from_a_callback()
    {
        // A second avatar, so that the callback kills another entity besides the one it belongs
        // to.
        Dressed(Looks[2]);
        var avatar = Dressed(Mia);
        avatar.GetCom<CM_DressUp>().onDressUpComplete = () => World.KillAllEntity(true);
        // Nothing to load: the callback comes within the world's update.
        avatar.GetCom<CM_DressUp>().RemoveDressUpPart("shoes_mary_janes");
        Frame(2);
        Assert.Empty(World.snapshot.GetAllEntities());
        Assert.Empty(Errors);
    }

    [Fact]
    public void Clothes_of_several_files_come_from_the_pool_as_they_went()
    {
        const string Set = "two_files";
        Offer(Set, EquipmentConfType.Clothing, AssetUtility.LoadAssetItemResourcePath("hat_beret"), AssetUtility.LoadAssetItemResourcePath("glasses_heart"));
        AssetConfig<ClothArtItem>.GetAll()[Set] = AssetConfig<ClothArtItem>.Get("hat_beret");
        var avatar = Dressed(Mia);
        var dress = avatar.GetCom<CM_DressUp>();
        // Sorted by name, so that the order of the renderers in the scene doesn't matter.
        string[] Pieces() =>
        [
            .. avatar.SceneObject.GetAllInChildren<SkinnedRenderer>().Select(r => r.Name).Where(n => n.StartsWith("hat_") || n.StartsWith("glasses_")).Order(),
        ];
        string[] first = null;
        for (int i = 0; i < 3; i++)
        {
            dress.AddDressUpPart(Set);
            Frame();
            Until(avatar.IsSkinComplete);
            // The first round fills first and so compares the pieces with themselves. The second
            // and third rounds do the real check, when the set has already been worn and taken
            // off.
            Assert.Equal(first ??= Pieces(), Pieces());
            dress.RemoveDressUpPart(Set);
            Frame();
            Until(avatar.IsSkinComplete);
            Assert.Empty(Pieces());
        }
        // Without these two checks, a set that lacked one of its files in all three rounds would
        // pass.
        Assert.Contains(first, n => n.StartsWith("glasses_"));
        Assert.Contains(first, n => n.StartsWith("hat_"));
    }

    [Fact]
    public void Paint_on_the_face_comes_off_again()
    {
        string shader = Path.Combine("resources", "face_makeu_shader", "face_makeup_blend.shader");
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(Runtime.PackagedFolder, shader)));
        File.Copy(Path.Combine(TestPackage.Repository(), "content", "assets", shader), Path.Combine(Runtime.PackagedFolder, shader), true);
        // Left and right edge of each sticker. Both reach from 0.2 to 0.4 in height, but 0.1 to
        // 0.3 and 0.6 to 0.8 don't overlap.
        var bounds = new[] { ("left", "0.1", "0.3"), ("right", "0.6", "0.8") };
        foreach (var (id, from, to) in bounds)
        {
            Offer(id, EquipmentConfType.Sticker, "Assets/GameRes/Chat/Hands/rock.png");
            AssetConfig<FacePasteArtItem>.GetAll()[id] = new()
            {
                ID = id, Slots = id == "left" ? "0000000000000000100" : "0000000000000000200",
                TexturesItems =
                [
                    new()
                    {
                        LayerTh = id == "left" ? 1 : 2, BaseTexName = "a", BaseTexColor = "#FF00FF",
                        LeftUpX = from, LeftUpY = "0.2", RightDownX = to, RightDownY = "0.4",
                    },
                ],
            };
        }
        var avatar = Dressed(Mia);
        var dress = avatar.GetCom<CM_DressUp>();
        // Asked anew each time, because painting puts another texture into the material.
        Texture Face() => dress.GetAvatarSkeletonController().headSkin.Material.GetTexture("_BaseMap");
        var bare = Face();
        foreach (var (id, _, _) in bounds)
            dress.AddDressUpPart(id);
        Frame();
        Until(avatar.IsSkinComplete);
        Assert.Empty(Errors);
        // The face must have become a render texture; the picture itself is saved and not
        // compared.
        Save(Assert.IsType<RenderTexture>(Face()).Read(), "painted");
        foreach (var (id, _, _) in bounds)
            dress.RemoveDressUpPart(id);
        Frame();
        Until(avatar.IsSkinComplete);
        // The very same texture object has to be back, not one that merely looks alike.
        Assert.Same(bare, Face());
    }

    sealed class Rogue : ET_Entity
    {
        public override void DoUpdate(float deltaTime) => throw new InvalidOperationException("no");
    }

    [Fact]
    public void One_that_fails_holds_up_nobody()
    {
        // Made before the avatar, so that its update is already throwing while the avatar gets
        // dressed.
        World.snapshot.NewEntity<Rogue>("rogue").Create();
        Dressed(Looks[2]);
        Assert.Contains(Errors, e => e.Contains("no"));
    }
}
