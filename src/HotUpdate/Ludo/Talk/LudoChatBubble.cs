using System;
using System.Numerics;

/// <summary>What one of the players says: in words, or as a wave that is as high as the voice is loud.</summary>
public class LudoChatBubble : Behaviour
{
    const float Beside = 96, Edge = 20, Growing = .2f;

    public AutoResizeTextBox TextBubble;
    public Label TextNameSize;
    public Image NameBg;
    public RectTransform VoiceBubble, Wave1;

    Func<Transform> head;
    Camera view;
    int side;

    public void Show(string name, Color colour, string words, int side, Func<Transform> head, Camera view)
    {
        (this.head, this.view, this.side) = (head, view, side);
        (TextNameSize.Text, NameBg.Color) = (TextLooks.Plain(name), colour);
        TextBubble.SceneObject.SetActive(words.Length > 0);
        VoiceBubble.SceneObject.SetActive(words.Length == 0);
        if (words.Length > 0)
            TextBubble.text = TextLooks.Plain(words);
        SceneObject.SetActive(true);
        Transform.LocalScale = new(.6f);
        Transform.TweenScale(1, Growing).SetEase(Ease.OutBack);
        Place();
    }

    public void SetVolume(float volume)
    {
        Wave1.KillTweens();
        Wave1.TweenScale(new Vector3(1, .3f + volume, 1), Growing);
    }

    void LateUpdate() => Place();

    /// <summary>Beside the head, towards the middle of the screen, and always all of it.</summary>
    void Place()
    {
        if (view == null || Transform.Parent is not RectTransform canvas || head?.Invoke() is not { } place)
            return;
        var screen = view.WorldToScreen(place.Position);
        if (!canvas.ScreenToLocal(new(screen.X, screen.Y), out var local))
            return;
        var box = TextBubble.SceneObject.ActiveSelf ? TextBubble.rectTransform : VoiceBubble;
        float half = box.Rect.Width / 2, most = Math.Max(0, canvas.Rect.Width / 2 - half - Edge);
        Transform.LocalPosition = new(Math.Clamp(local.X - side * (Beside + half), -most, most), local.Y, 0);
    }
}
