using System.Collections.Generic;
using System.Numerics;
using Extension;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;

/// <summary>What floats above a pawn: who it is, what they have, whether somebody means them, and what they have just found.</summary>
public class UIPropElement : Behaviour
{
    const float Swing = 14, SwingSeconds = .45f;

    static readonly Color me = Color.Parse("#F2776B"), others = Color.Parse("#FFFFFF"), ink = Color.Parse("#3B2A3A");

    public UIFollowGameObject Follow;
    public Image NameBg, Dot, GetPropImage;
    public Label NameText;

    /// <summary>The pawn goes by itself.</summary>
    public SceneObject Bot;

    /// <summary>What they have; each picture is one of <see cref="Held"/>.</summary>
    public SceneObject gPropList;
    public Image Held;

    /// <summary>Somebody means them.</summary>
    public SceneObject gSelect;

    /// <summary>They may throw.</summary>
    public RectTransform gNode;

    /// <summary>What they have just found.</summary>
    public RectTransform GetProp;

    /// <summary>Above the avatar, in the world.</summary>
    public float Height { set => Follow.offset = new(0, value, 0); }

    /// <summary>With all that stands on the name.</summary>
    public Vector2 Size => new(NameBg.Rect.Rect.Width, gPropList.ActiveSelf || gSelect.ActiveSelf || gNode.SceneObject.ActiveSelf ? 112 : 44);

    void Awake()
    {
        gNode.TweenAnchoredY(gNode.AnchoredPosition.Y + Swing, SwingSeconds).SetEase(Ease.InOutSine).SetLoops(-1, LoopKind.BackAndForth);
        Follow.Whole = NameBg.Rect;
        Held.SceneObject.SetActive(false);
        HideProps();
        gNode.SceneObject.SetActive(false);
        GetProp.SceneObject.SetActive(false);
    }

    public void Show(LdCharacter pawn, bool isAutomatic)
    {
        SceneObject.SetActive(true);
        Follow.target = pawn.Avatar.Transform;
        NameText.Text = pawn.IsMe ? App.Common.Localization.LanguageManager.Instance.GetStringForKey("ludo_avatar_name_me") : TextLooks.Plain(pawn.RoomUserInfo?.NickNameBySplit ?? "");
        (NameBg.Color, NameText.Color, Dot.Color) = (pawn.IsMe ? me : others, pawn.IsMe ? Color.White : ink, LudoGameSettlementCard.ColourOf(pawn.Seat));
        Bot.SetActive(isAutomatic);
    }

    public void HideProps()
    {
        gPropList.SetActive(false);
        gSelect.SetActive(false);
    }

    /// <returns>Whether there are any.</returns>
    public bool ShowProps(IEnumerable<PropItem> held)
    {
        for (int i = gPropList.Transform.ChildCount - 1; i > 0; i--)
            EngineObject.DestroyNow(gPropList.Transform.GetChild(i).SceneObject);
        bool hasAny = false;
        foreach (var prop in held)
        {
            hasAny = true;
            var picture = EngineObject.Instantiate(Held.SceneObject);
            picture.Transform.SetParent(gPropList.Transform, false);
            picture.SetActive(true);
            picture.Get<Image>().ShowFromUrl(prop.IconUrl);
        }
        gPropList.SetActive(hasAny);
        return hasAny;
    }
}
