/*
 * Draws a report of frame time, models, pools, pictures and avatars over the screen. Toggle builds
 * the window at its first call and afterwards only shows or hides it. While it is shown, Update
 * writes the text of Describe anew in each frame and fits the paper to it. The two buttons do no
 * more than set debugType, which the next Update reads.
 */
using System;
using System.Linq;

public enum E_DebugType { Basic, SkinSnapshot }

/// <summary>What fills the memory and what avatars are doing, written over everything. In development runs F3 shows and hides it.</summary>
public class UIDebug : Behaviour
{
    const Key Switch = Key.F3;
    const int OverAll = 30000;

    public E_DebugType debugType;

    /// <summary>
    /// Null until the first Toggle, which is how the code knows that nothing is built yet.
    /// </summary>
    Label text;

    void Update()
    {
        // Comes before the return below, or a hidden window could not be called back by its key.
        if (Input.IsPressed(Switch))
            Toggle();
        // A hidden window costs no report, which would search the scene for avatars.
        if (text == null || !text.SceneObject.IsActive)
            return;
        text.Text = debugType == E_DebugType.Basic ? Describe() : "";
        var paper = (RectTransform)text.Transform.Parent;
        paper.SceneObject.SetActive(debugType == E_DebugType.Basic);
        // Follows the setting of the text, so that the height is that of the new lines.
        paper.SetSize(1, text.PreferredHeight);
    }

    public void Toggle()
    {
        // The first call leaves the window showing. Later ones switch the whole canvas, so the
        // buttons go with the paper.
        if (text == null)
            text = Build();
        else
            text.Canvas.SceneObject.SetActive(!text.Canvas.SceneObject.ActiveSelf);
    }

    /// <summary>
    /// Needs no window, so the report can be had as plain text too. A delta of 0.0167 reads "17
    /// ms".
    /// </summary>
    public static string Describe()
    {
        var pools = UObjectPools.Instance;
        return string.Join('\n', [
            $"frame {Time.SmoothDelta * 1000:0} ms",
            $"models {SkinEntityMgr.Instance.Count}",
            "kept " + string.Join(", ", Enum.GetValues<PoolType>().Select(type => $"{type} {pools.GetCount(type)}")),
            $"free objects {ObjectPoolManager.GetPoolList().Sum(pool => pool.GetFreeObjCnt())}",
            $"pictures {Extension.ImageExtension.Count}",
            .. AvatarReport.OfAll()]);
    }

    Label Build()
    {
        var canvas = new SceneObject("UIDebug", Transform, ui: true).Add<Canvas>();
        canvas.SceneObject.Add<CanvasScaler>();
        canvas.SortingOrder = OverAll;
        var paper = new SceneObject("Paper", canvas.Transform, ui: true).Add<Image>();
        paper.Color = new(1, 1, 1, 0.8f);
        paper.Radius = 24;
        // Neither paper nor text catches touches, so what lies beneath can still be pressed; only
        // the buttons take them.
        paper.RaycastTarget = false;
        (paper.Rect.AnchorMin, paper.Rect.AnchorMax, paper.Rect.Pivot) = (new(0, 1), new(1, 1), new(0.5f, 1));
        (paper.Rect.OffsetMin, paper.Rect.OffsetMax) = (new(24, -440), new(-24, -200));
        var label = new SceneObject("Text", paper.Transform, ui: true).Add<Label>();
        label.Rect.Stretch();
        label.Margin = new(24, 16, 24, 16);
        label.FontSize = 24;
        label.Color = new(0.23f, 0.16f, 0.23f);
        label.RaycastTarget = false;
        // Each button is 224 wide, so the first ends at 248 and the second, at 264, leaves a gap
        // of 16. They hang on the canvas beside the paper, not in it, and stay when the paper is
        // hidden.
        AddButton("Basic", E_DebugType.Basic, 24);
        AddButton("SkinSnapShot", E_DebugType.SkinSnapshot, 264);
        return label;

        // Called only after the label is made, whose colour the words share.
        void AddButton(string name, E_DebugType type, float left)
        {
            var face = new SceneObject(name, canvas.Transform, ui: true).Add<Image>();
            face.Radius = 24;
            (face.Rect.AnchorMin, face.Rect.AnchorMax, face.Rect.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
            (face.Rect.OffsetMin, face.Rect.OffsetMax) = (new(left, -184), new(left + 224, -120));
            face.SceneObject.Add<Button>().OnClick.Add(() => debugType = type);
            var word = new SceneObject("Word", face.Transform, ui: true).Add<Label>();
            word.Rect.Stretch();
            (word.Text, word.FontSize, word.Color, word.RaycastTarget) = (name, 26, label.Color, false);
            (word.Align, word.Anchor) = (TextAlign.Center, TextAnchor.Middle);
        }
    }
}
