using System;
using System.ComponentModel;
using System.Linq;
using AssetCfg;

/// <summary>
/// Two things for every place on the body, to find clothes that cut through each other. They are the first and the last piece of their
/// kind in the catalogue; where nobody has made any, the buttons are grey.
/// </summary>
[Description("Two things for every place on the body: put on, strip, restore")]
public class UITest_ui_dressup : Bench
{
    // What a button is called, and how ids of its kind begin.
    static readonly (string Element, string Kind)[]
        clothes =
        [
            ("Upper", "top"), ("Pants", "bottom"), ("Suit", "suit"), ("Sock", "socks"), ("Shoe", "shoes"), ("Handbug", "held"), ("Back", "back"), ("Hat", "hat"),
            ("Glasses", "glasses"), ("earrings", "ears"), ("Neckwear", "neck"), ("wristband", "wrist"), ("watch", "watch"), ("facedecoration", "gems"),
            ("Gloves", "gloves"), ("waist", "waist"),
        ],
        face =
        [
            ("faceshape", "face"), ("freckle", "paint_freckles"), ("Powderblusher", "blush"), ("Sticker", "paint"), ("Facepainting", "paint_whiskers"), ("hairstyle", "hair"), ("eye", "eyes"), ("eyebrow", "brows"),
            ("mouth", "mouth"), ("ear", "earshape"), ("nose", "nose"), ("Beard", "beard"),
        ];

    static readonly EquipmentConfType[] wearable = [EquipmentConfType.Clothing, EquipmentConfType.FaceOrnament, EquipmentConfType.Facial, EquipmentConfType.Sticker];

    ET_Avatar avatar;
    DT_DressUp cloneDress;

    protected override void Build()
    {
        CreateAvatarForNet();
        ShowClothes();
    }

    /// <summary>In what the signed-in user wears, if there is one.</summary>
    void CreateAvatarForNet()
    {
        var outfit = DataUtility.MakeMyNormalDressUp() ?? Outfit(DemoAvatarType.Type1);
        cloneDress = outfit.DeepClone();
        avatar = World.CreateAvatar<ET_Avatar>(outfit, default);
    }

    void ShowClothes()
    {
        Stage.LookAt(new(0, 1.1f, 0), 1.3f, 2.5f);
        Show("ToggleFace", ShowFace, clothes);
    }

    void ShowFace()
    {
        Stage.LookAt(new(0, 1.85f, 0), 0.8f, 0.9f);
        Show("ToggleCloth", ShowClothes, face);
    }

    void Show(string other, Action go, (string Element, string Kind)[] elements)
    {
        Panel.Clear();
        Panel.Buttons(("DefaultCloths", () => avatar.GetCom<CM_DressUp>().RefreshToDefaultDressUp()), ("CloneDress", () => avatar.RefreshDressUpData(cloneDress.DeepClone())));
        Panel.Buttons(("RemoveAllDress", avatar.RemoveAllDressUp), (other, go));
        Panel.Button(elements == clothes ? "AsyncAvatar" : "AsyncFacials", () => this.Life.Run(AsyncLoadCloth(elements[0].Kind)));
        foreach (var (element, kind) in elements)
        {
            string[] pieces = Pieces(kind);
            Add(element + "1", pieces.FirstOrDefault());
            Add(element + "2", pieces.Length > 1 ? pieces[^1] : null);
        }
    }

    static string[] Pieces(string kind) => [.. wearable.SelectMany(k => AssetIds.Of(k, kind)).Where(id => id == kind || id[kind.Length] == '_')];

    /// <summary>The second piece comes while the first still loads: it must be the one that stays on.</summary>
    System.Collections.IEnumerator AsyncLoadCloth(string kind)
    {
        string[] pieces = Pieces(kind);
        ChangeCloth(pieces[0]);
        yield return null;
        ChangeCloth(pieces[^1]);
    }

    void Add(string element, string piece)
    {
        var button = Panel.Button(element, () => ChangeCloth(piece));
        button.Interactable = piece != null;
        if (piece == null)
            button.SceneObject.GetInChildren<Label>().Color = ToolLook.Faint;
    }

    /// <summary>Clothes, shapes of the face and paint alike.</summary>
    public void ChangeCloth(string assetId) => avatar.GetCom<CM_DressUp>().AddDressUpPart(assetId);
}
