using System;
using System.Numerics;
using KivoroGame;

/// <summary>Above somebody's head: the name, or for a while what they say.</summary>
public partial class LudoPlatformPlayerHUD : Behaviour
{
    static string PokeTipsShowed => DataManager.MyKey("LudoPlatformPokeTipsShowed");
    const float MessageSeconds = 5, AboveHead = .6f, AboveAnchor = 2, Edge = 14, Seats = 440;

    public Image nameBgImage;
    public Label nameText;
    public SceneObject nameRobotIcon, pokeTipsParentGo;
    public AutoResizeTextBox chatBubble;

    LudoPlatformPlayerView _playerView;
    Transform _playerViewParentGo, _headGo;
    Lifetime saying;

    /// <param name="playerViewParentGo">Where they stand; null on a platform that isn't there.</param>
    public void Init(LudoPlatformPlayerView playerView, LudoPlatformMgr.PlayerId playerId, string playerName, bool isRobot, Transform playerViewParentGo)
    {
        (_playerView, _playerViewParentGo) = (playerView, playerViewParentGo);
        HideMessage();
        SceneObject.SetActive(true);
        SetName(playerId, playerName, isRobot);
    }

    public void SetName(LudoPlatformMgr.PlayerId playerId, string playerName, bool isRobot)
    {
        nameBgImage.Color = LudoGameSettlementCard.ColourOf((int)playerId);
        nameText.Text = TextLooks.Plain(playerName);
        nameRobotIcon.SetActive(isRobot);
    }

    public void SetHeadGo(SceneObject headGo) => _headGo = headGo == null ? null : headGo.Transform;

    public void ShowMessage(string text)
    {
        chatBubble.text = TextLooks.Plain(text);
        chatBubble.SceneObject.SetActive(true);
        speaking.Remove(this);
        speaking.Add(this);
        HidePokeTips();
        this.Life.Instead(ref saying).After(MessageSeconds, HideMessage);
    }

    public void HideMessage()
    {
        chatBubble.SceneObject.SetActive(false);
        speaking.Remove(this);
        SetPokeTips();
    }

    /// <summary>How one takes another pose, until one has done it once.</summary>
    public void SetPokeTips() => pokeTipsParentGo.SetActive(_playerView.IsSelf && !HasPokeTipsShowed());

    public void HidePokeTips() => pokeTipsParentGo.SetActive(false);

    public static bool HasPokeTipsShowed() => SharePreference.GetBoolean(PokeTipsShowed);

    /// <summary>They know now how it goes.</summary>
    public void OnPoke()
    {
        SharePreference.SaveBoolean(PokeTipsShowed, true);
        HidePokeTips();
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
        if (Camera.Main is not { } camera || _headGo == null && _playerViewParentGo == null || Transform.Parent is not RectTransform canvas)
            return;
        var above = _headGo == null ? _playerViewParentGo.Position + Vector3.UnitY * AboveAnchor : _headGo.Position + Vector3.UnitY * AboveHead;
        var screen = camera.WorldToScreen(above);
        if (!canvas.ScreenToLocal(new(screen.X, screen.Y), out var local))
            return;
        // All of what is said stays on the screen.
        float most = Math.Max(0, (canvas.Rect.Width - Width) / 2 - Edge);
        place = Math.Clamp(local.X, -most, most);
        PlaceTips(place, canvas.Rect.Width);
        // Below the seats at the upper edge.
        float highest = canvas.Rect.Height / 2 - Seats - (chatBubble.SceneObject.ActiveSelf ? chatBubble.rectTransform.Size.Y : 0);
        Transform.LocalPosition = new(Beside(canvas.Rect.Width), Math.Min(local.Y, highest), 0);
    }
}
