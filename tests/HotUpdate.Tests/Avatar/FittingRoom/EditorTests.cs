/*
 * Drives the dress editor as the phone app does, through service calls to a fake host, and checks
 * what it reports as worn, what it keeps in its outfits and what it saves. The constructor
 * registers the report callback, builds an avatar whose outfit includes a piece without a file,
 * and hands both it and the outfits to the editor. Tests send InitSprite first, then tap cards
 * with Tap or TapWhole, and read the newest report through Worn. The saving tests also put a
 * handler on the fake server and let the room, the account or the pictures change while the save
 * is under way.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Avatar.FittingRoom;

public class EditorTests : AvatarTest
{
    const string Ghost = "ghost";

    readonly ET_Avatar avatar;
    /// <summary>
    /// In order of arrival; Worn looks at the last one.
    /// </summary>
    readonly List<JToken> reports = [];
    /// <summary>
    /// The editor holds this same dictionary, so tests see here what it writes back.
    /// </summary>
    readonly Dictionary<string, DT_DressUp> outfits = [];
    readonly SpaceDressup editor;

    public EditorTests()
    {
        // A piece of the catalogue whose file is in no package.
        AssetConfig<AssetItem>.GetAll()[Ghost] = new() { ID = Ghost, EType = 0, Keys = ["a"], Values = ["Assets/Nowhere.prefab"] };
        // The ghost takes over the hoodie's art entry, type and keys and so passes for a top; only
        // its path leads nowhere.
        AssetConfig<ClothArtItem>.GetAll()[Ghost] = AssetConfig<ClothArtItem>.Get("top_hoodie");
        AssetConfig<AssetItem>.GetAll()[Ghost].EType = AssetConfig<AssetItem>.Get("top_hoodie").EType;
        AssetConfig<AssetItem>.GetAll()[Ghost].Keys = AssetConfig<AssetItem>.Get("top_hoodie").Keys;

        // Registered before the editor exists, so that no report finds the callback missing.
        Host.On("SceneUiUpdateService/setDressupCallback", report =>
        {
            reports.Add(report);
            return Boot.Tests.FakeHost.Success(null);
        });
        var first = Looks[0];
        // Every test thus begins with an outfit that cannot load completely, which is why they
        // expect the ghost's messages.
        first.dress["normal"].item.Add(Ghost);
        avatar = World.CreateAvatar<ET_Avatar>(GameUtility.CreateDressUp("normal", first, false), System.Numerics.Vector3.Zero);
        var scene = new DressupSceneModel();
        scene.SetStatus("normal", 1);
        // Made by a second call, not taken from the avatar, from the same record.
        outfits["normal"] = GameUtility.CreateDressUp("normal", first, false);
        editor = new SpaceDressup(avatar, scene, outfits);
    }

    JObject Do(string action, object parameters = null)
    {
        // The call's id is the key under which its reply appears. Saving waits with UntilPictured
        // because it takes pictures; other actions get a limit of 4000.
        string call = Host.Call("UnityDressEditService", action, parameters ?? new { });
        if (action == "SaveDressCompleted")
            UntilPictured(() => Host.Replies.ContainsKey(call));
        else
            Until(() => Host.Replies.ContainsKey(call), 4000);
        return (JObject)Host.Replies[call];
    }

    /// <summary>
    /// Needs at least one report, so InitSprite has to come first. Each read builds a new set, so a
    /// stored "before" stays as it was.
    /// </summary>
    HashSet<string> Worn => [.. reports[^1]["id_list"].Select(id => (string)id)];

    /// <summary>As the phone app does it, a little apart.</summary>
    void Tap(string id, bool remove = false)
    {
        Time.Skip(.21);
        Do("SetDressupItemAction", new
        {
            assetItem = new { card_id = id, card_type = "free", item_list = new[] { new { item_type = "free", item_id = id, content_list = new[] { new { id, type = 0 } } } } },
            menuId = 7,
            isRemove = remove ? 1 : 0,
        });
    }

    [Fact]
    public void Whatever_happens_to_one_card_the_next_one_works()
    {
        Expect("warning!!! asset path is empty:ghost", "Dressup | no model for ghost");
        Do("InitSprite");
        Assert.Contains("top_heart_sweater", Worn);
        Assert.DoesNotContain(Ghost, Worn);
        Assert.NotNull(avatar.GetBodyObj());

        // Taking off the beret leaves something to put on again after the ghost has been refused,
        // which shows that the editor still answers.
        Tap("hat_beret", remove: true);
        Tap(Ghost);
        Assert.DoesNotContain(Ghost, Worn);
        Assert.Contains("top_heart_sweater", Worn);
        Tap("hat_beret");
        Assert.Contains("hat_beret", Worn);
    }

    [Fact]
    public void Taking_a_dress_off_brings_back_what_it_displaced()
    {
        Expect("warning!!! asset path is empty:ghost", "Dressup | no model for ghost");
        Do("InitSprite");
        Tap("suit_summer_dress");
        Assert.Empty(Worn.Intersect(["top_heart_sweater", "bottom_pleated_skirt"]));
        Tap("suit_summer_dress", remove: true);
        // Superset takes the expected part first: Worn must contain both pieces and may contain
        // more.
        Assert.Superset(new HashSet<string> { "top_heart_sweater", "bottom_pleated_skirt" }, Worn);
        Assert.DoesNotContain("suit_summer_dress", Worn);
    }

    [Fact]
    public void A_whole_look_comes_and_goes_with_its_hat()
    {
        Expect("warning!!! asset path is empty:ghost", "Dressup | no model for ghost");
        Do("InitSprite");
        Time.Skip(.21);
        string[] ids = ["suit_summer_dress", "hat_beanie", "glasses_heart", "eyes_bright"];
        // One card for both directions: 0 puts the look on, 1 takes it off.
        object Look(int isRemove) => new
        {
            assetItem = new { card_id = "look", card_type = "suit", item_list = ids.Select(id => new { item_type = "free", item_id = id, content_list = new[] { new { id, type = 0 } } }) },
            menuId = 7,
            isRemove,
        };
        var before = Worn;
        Do("SetDressupItemAction", Look(0));
        // The card's own id is reported beside its first three pieces; the fourth, the eyes, must
        // not be.
        Assert.Superset(new HashSet<string>(["look", .. ids[..3]]), Worn);
        Assert.DoesNotContain("eyes_bright", Worn);
        // What another fitting room in front of this one gives back.
        Assert.Contains("hat_beanie", outfits["normal"].GetAllPartIds());
        Time.Skip(.21);
        Do("SetDressupItemAction", Look(1));
        // Sorted because a set promises no order. Equality also catches pieces left over, which a
        // superset would let through.
        Assert.Equal(before.Order(), Worn.Order());

        // Also when something else was put on over it.
        Time.Skip(.21);
        Do("SetDressupItemAction", Look(0));
        Tap("hat_beret");
        Assert.Contains("look", Worn);
        Time.Skip(.21);
        Do("SetDressupItemAction", Look(1));
        Assert.Equal(before.Order(), Worn.Order());
    }

    /// <summary>Worn since another day: nobody knows any more what was there before.</summary>
    [Theory, InlineData(0), InlineData(4)]
    public void Whoever_takes_off_a_whole_card_keeps_their_hair_and_face(int kind)
    {
        Expect("warning!!! asset path is empty:ghost", "Dressup | no model for ghost");
        Do("InitSprite");
        Tap("face_round");
        Tap("eyes_cat");
        // Enters "look" as worn without it ever being put on, so the editor has no memory of what
        // it displaced. Kind 4 is kept as blindBox, kind 0 as style.
        editor.SetGroupInfo("normal", kind == 4 ? new() { blindBox = "look" } : new() { style = "look" });
        TapWhole(1, kind, "hair_buns", "top_heart_sweater", "bottom_pleated_skirt", "shoes_mary_janes");
        // hair_buns belongs to the card being taken off and must stay all the same, while the
        // card's top and shoes go.
        Assert.Superset(new HashSet<string> { "eyes_cat", "face_round", "hair_buns" }, Worn);
        Assert.Empty(Worn.Intersect(["look", "top_heart_sweater", "shoes_mary_janes"]));
    }

    [Fact]
    public void A_surprise_leaves_no_colours_behind()
    {
        Expect("warning!!! asset path is empty:ghost", "Dressup | no model for ghost");
        Do("InitSprite");
        // Switched on beforehand, to see that the surprise turns it off while worn and that taking
        // it off restores it.
        Do("SetQvModelSwitch", new { qv_model = 1 });
        Assert.True(outfits["normal"].Model.QVModel);
        var before = Worn;
        TapWhole(0, 4, "hair_braids", "suit_summer_dress");
        // "dye" is no piece but the asset_id of the card's colour, and it is reported among the
        // worn ids as well.
        Assert.Contains("dye", Worn);
        Assert.False(outfits["normal"].Model.QVModel);
        TapWhole(1, 4, "hair_braids", "suit_summer_dress");
        Assert.Equal(before.Order(), Worn.Order());
        Assert.True(outfits["normal"].Model.QVModel);
    }

    /// <summary>
    /// isRemove comes before kind: TapWhole(1, 4, ...) takes off a card with suit_type 4. The
    /// card_id is "look" and the colour "dye" in each call, so a removal matches what was put on or
    /// entered earlier.
    /// </summary>
    void TapWhole(int isRemove, int kind, params string[] ids)
    {
        Time.Skip(.21);
        Do("SetDressupItemAction", new
        {
            assetItem = new
            {
                card_id = "look", card_type = "suit", suit_type = kind, color_info_list = new[] { new { asset_id = "dye", tag = "MustacheColor", select_color = "#ff0000" } },
                item_list = ids.Select(id => new { item_type = "free", item_id = id, content_list = new[] { new { id, type = 0 } } }),
            },
            menuId = 7,
            isRemove,
        });
    }

    [Fact]
    public void A_save_that_failed_can_be_tried_again()
    {
        Expect("warning!!! asset path is empty:ghost", "Dressup | no model for ghost");
        Expect("saved without pictures: The operation was", "Service exception msg: no user/user/info/saveprofile");
        // Without this object nothing here would update BasicWorld while the pictures are being
        // taken.
        new SceneObject("game worlds").Add<GameWorlds>();
        SnapshotService.Instance.Init();
        Do("InitSprite");

        // No handler for saveprofile exists yet, so the server's 404 has to come through as the
        // reply's code.
        Assert.Equal(404, (int)Do("SaveDressCompleted")["code"]);

        JToken saved = null;
        OnServer("user/user/info/saveprofile", request =>
        {
            // The profile travels as a JSON string inside the request, so it is parsed a second
            // time, and user_profile occurs on both levels.
            saved = JToken.Parse((string)request["user_profile"]["profile"])["user_profile"];
            return new { dress_update_at = 1 };
        });
        // The clothes are kept before the first picture is taken, and whatever becomes of the pictures.
        string cancelled = Host.Call("UnityDressEditService", "SaveDressCompleted");
        // Called directly, since Do would wait for the reply. Once the snapshot task runs, the
        // profile must already have reached the server; the task is then cancelled.
        Until(() => SnapshotService.Instance.TryGetSnapshotTaskOnRunning("SnapshotDressUp", out _));
        Assert.NotNull(saved);
        SnapshotService.Instance.TryCancelSnapshotTask("SnapshotDressUp");
        Until(() => Host.Replies.ContainsKey(cancelled), 4000);
        // The cancelled pictures must not cost the reply its dress_update_at from the server.
        Assert.Equal(1, (int)Host.Replies[cancelled]["result"]["dress_update_at"]);

        var reply = Do("SaveDressCompleted");
        Assert.EndsWith(".png", (string)reply["result"]["head_path"]);
        Assert.Superset(saved["dress"]["normal"]["item"].Select(i => (string)i).ToHashSet(), Worn);
    }

    [Fact]
    public void Clothes_saved_while_the_room_closes_are_worn_everywhere()
    {
        Expect("warning!!! asset path is empty:ghost", "Dressup | no model for ghost", "saved without pictures", "SnapshotDressUp not found");
        DataManager.SetMe("me");
        // Starts with an empty assetInfo, so the hair_buns found at the end can only come from the
        // save.
        DataManager.Instance.SetAvatarInfo(new() { uid = "me", assetInfo = new() });
        OnServer("user/user/info/saveprofile", _ =>
        {
            // Closes the room inside the request, so the server's answer arrives when editor and
            // avatar are gone.
            editor.Dispose();
            World.KillAllEntity(true);
            return new { dress_update_at = 1 };
        });
        Do("InitSprite");
        string call = Host.Call("UnityDressEditService", "SaveDressCompleted");
        Until(() => Host.Replies.ContainsKey(call), 4000);
        Assert.Equal(1, (int)Host.Replies[call]["result"]["dress_update_at"]);
        Assert.Contains("hair_buns", DataManager.GetMyAvatarInfo().assetInfo.GetEquipments().GetAssetIds());
    }

    [Fact]
    public void Nobody_wears_what_somebody_saved_who_has_signed_out()
    {
        Expect("warning!!! asset path is empty:ghost", "Dressup | no model for ghost");
        DataManager.SetMe("me");
        DataManager.Instance.SetToTalAvatarInfo([new() { uid = "me", assetInfo = new() }, new() { uid = "you", assetInfo = new() }]);
        OnServer("user/user/info/saveprofile", _ =>
        {
            // The account changes between request and answer, so the answer belongs to "me" while
            // "you" is signed in.
            DataManager.SetMe("you");
            return new { dress_update_at = 1 };
        });
        Do("InitSprite");
        Assert.NotEqual(0, (int)Do("SaveDressCompleted")["code"]);
        // GetMyAvatarInfo now speaks of "you", whose assets must still be unset.
        Assert.Null(DataManager.GetMyAvatarInfo().assetInfo.user_asset);
    }

    /// <summary>
    /// Passes each frame's time on to BasicWorld; the save test adds it to an object of its own.
    /// </summary>
    sealed class GameWorlds : Behaviour
    {
        void Update() => Game.BasicWorld.DoUpdate(Time.Delta);
    }
}
