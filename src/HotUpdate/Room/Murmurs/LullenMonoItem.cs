using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using App.Data.Models;

/// <summary>One murmur: a tap turns it over for a moment, to who wrote it.</summary>
public class LullenMonoItem : Behaviour
{
    const float Widest = 270, TurnSeconds = 0.16f, NameSeconds = 2, Largest = 2;
    static readonly Vector2 around = new(56, 34);
    static readonly Color[] papers = [Color.Parse("#FFF6DD"), Color.Parse("#E9F8F2"), Color.Parse("#FDE9EF"), Color.Parse("#E8F1FC"), Color.Parse("#F1EAFB")];

    public Label message, playerName;

    RoomLullenMgr manager;
    Vector2 before;
    bool isTurning;

    [Runtime] public RoomMutterItemData MutterItemData;
    [Runtime] public Vector2 Position, Velocity, Size;
    [Runtime] public float Home;

    public void Init(RoomMutterItemData murmur, RoomLullenMgr owner, float home)
    {
        (MutterItemData, manager, Home) = (murmur, owner, home);
        // What people write is never markup.
        message.Markup = playerName.Markup = false;
        message.Text = murmur.Content;
        float scale = ScaleOf(murmur);
        message.FontSize *= scale;
        playerName.FontSize *= scale;
        // Everybody has a colour of their own.
        var paper = Get<Image>();
        paper.Color = papers[(murmur.UserId ?? "").Sum(letter => letter) % papers.Length];
        paper.Radius *= scale;
        playerName.Text = murmur.Nickname;
        message.Rect.SizeDelta = new(MathF.Min(message.PreferredWidth + 1, Widest * scale), 0);
        SceneObject.Rect.SizeDelta = Size = new Vector2(message.Rect.SizeDelta.X, message.PreferredHeight) + around * scale;
        before = Position = new(home, 0);
        Transform.LocalPosition = new(Position, 0);
        Transform.LocalScale = new(0.05f);
        Transform.TweenScale(1, 0.4f).SetEase(Ease.OutBack);
        var button = Get<CustomButton>();
        button.onClick = Turn;
        button.onLongPress = () => manager.Hold(murmur);
    }

    /// <summary>As its writer has held it. Others may send anything.</summary>
    static float ScaleOf(RoomMutterItemData murmur) =>
        float.TryParse(murmur.ContentClient?.GetValueOrDefault("scale")?.ToString(), NumberStyles.Float, CultureInfo.InvariantCulture, out float scale)
            ? Math.Clamp(float.IsNaN(scale) ? 1 : scale, 1, Largest) : 1;

    /// <returns>How fast it truly went.</returns>
    public float Settle(float step)
    {
        Velocity = (Position - before) / MathF.Max(step, 0.001f);
        before = Position;
        Transform.LocalPosition = new(Position, 0);
        return Velocity.Length();
    }

    void Turn()
    {
        if (isTurning)
            return;
        isTurning = true;
        Show(true, () => Timers.After(NameSeconds, () => Show(false, () => isTurning = false)));
    }

    void Show(bool isName, Action then)
    {
        if (this == null)
            return;
        Transform.TweenScale(new Vector3(0.01f, 1, 1), TurnSeconds).OnComplete(() =>
        {
            message.SceneObject.SetActive(!isName);
            playerName.SceneObject.SetActive(isName);
            Transform.TweenScale(Vector3.One, TurnSeconds).OnComplete(then);
        });
    }
}
