using System;
using System.Numerics;
using App.Common.Localization;

/// <summary>Above somebody's head: the name, or for a while what they say.</summary>
public class LudoPlatformPlayerHUD : Behaviour
{
    const string PokeTipsShowed = "LudoPlatformPokeTipsShowed";
    const float MessageSeconds = 5, AboveHead = .6f, AboveAnchor = 2, Edge = 14, Seats = 440;

    public Image nameBgImage;
    public Label nameText;
    public SceneObject nameRobotIcon, pokeTipsParentGo;
    public AutoResizeTextBox chatBubble;

    Transform head, anchor;
    Lifetime saying;
    bool isMe;

    public void Init(int seat, string name, bool isRobot, bool isSelf, Transform stands)
    {
        (anchor, isMe) = (stands, isSelf);
        nameBgImage.Color = LudoGameSettlementCard.ColourOf(seat);
        nameText.Text = TextLooks.Plain(name);
        nameRobotIcon.SetActive(isRobot);
        HideMessage();
        SceneObject.SetActive(true);
    }

    public void SetHeadGo(SceneObject found) => head = found == null ? null : found.Transform;

    public void ShowMessage(string text)
    {
        chatBubble.text = TextLooks.Plain(text);
        chatBubble.SceneObject.SetActive(true);
        pokeTipsParentGo.SetActive(false);
        this.Life.Instead(ref saying).After(MessageSeconds, HideMessage);
    }

    void HideMessage()
    {
        chatBubble.SceneObject.SetActive(false);
        pokeTipsParentGo.SetActive(isMe && !SharePreference.GetBoolean(PokeTipsShowed));
    }

    /// <summary>They know now how it goes.</summary>
    public void OnPoke()
    {
        SharePreference.SaveBoolean(PokeTipsShowed, true);
        pokeTipsParentGo.SetActive(false);
    }

    /// <summary>They are longer than the name: at the edge they make way, and their tip still points at who is meant.</summary>
    void PlaceTips(float plate, float width)
    {
        if (!pokeTipsParentGo.ActiveSelf)
            return;
        var tips = (RectTransform)pokeTipsParentGo.Transform;
        float most = Math.Max(0, (width - tips.Size.X) / 2 - Edge), moved = Math.Clamp(plate, -most, most) - plate;
        tips.AnchoredPosition = tips.AnchoredPosition with { X = moved };
        var tip = (RectTransform)tips.Find("Tip");
        tip.AnchoredPosition = tip.AnchoredPosition with { X = -moved };
    }

    // After the camera has moved.
    void LateUpdate()
    {
        if (Camera.Main is not { } camera || head == null && anchor == null || Transform.Parent is not RectTransform canvas)
            return;
        var place = head == null ? anchor.Position + Vector3.UnitY * AboveAnchor : head.Position + Vector3.UnitY * AboveHead;
        var screen = camera.WorldToScreen(place);
        if (!canvas.ScreenToLocal(new(screen.X, screen.Y), out var local))
            return;
        // All of what is said stays on the screen.
        float half = chatBubble.SceneObject.ActiveSelf ? chatBubble.rectTransform.Size.X / 2 : nameBgImage.Rect.Size.X / 2, most = Math.Max(0, canvas.Rect.Width / 2 - half - Edge);
        PlaceTips(Math.Clamp(local.X, -most, most), canvas.Rect.Width);
        // Below the seats at the upper edge.
        float highest = canvas.Rect.Height / 2 - Seats - (chatBubble.SceneObject.ActiveSelf ? chatBubble.rectTransform.Size.Y : 0);
        Transform.LocalPosition = new(Math.Clamp(local.X, -most, most), Math.Min(local.Y, highest), 0);
    }
}
