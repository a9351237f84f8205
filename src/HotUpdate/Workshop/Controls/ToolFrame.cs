using System;
using System.Numerics;

/// <summary>A way back, a title, and a column of controls: beside the picture in a wide window, below it in a narrow one.</summary>
public class ToolFrame : Behaviour
{
    const float Top = 96, Beside = 700, Widest = 1200, BelowPart = 0.4f, Edge = 20;

    /// <summary>Above the panels of the features, below messages over everything.</summary>
    const int Order = 20000;

    RectTransform sheet, divided;
    Vector2 fitted;
    bool fillsWindow;

    public ToolPanel Panel { get; private set; }

    /// <summary>There is no picture: the controls take all of it.</summary>
    public bool FillsWindow
    {
        get => fillsWindow;
        set
        {
            fillsWindow = value;
            Fit();
        }
    }

    /// <summary>What is left for the picture, in parts of the window from the lower left.</summary>
    public Rect Free { get; private set; }

    /// <param name="title">Null for no head at all, as over another frame.</param>
    public static ToolFrame Create(string title, Transform parent, Action back)
    {
        var canvas = new SceneObject((title ?? "Tool") + " controls", parent, ui: true).Add<Canvas>();
        canvas.SceneObject.Add<CanvasScaler>();
        canvas.SortingOrder = title == null ? Order + 1 : Order;
        var frame = canvas.SceneObject.Add<ToolFrame>();
        frame.Build(title, back);
        return frame;
    }

    void Build(string title, Action back)
    {
        var paper = ToolLook.Box("Sheet", Transform, ToolLook.Paper, 32);
        sheet = paper.Rect;
        divided = Part(0, 0);
        Panel = new ToolPanel(divided);
        if (title != null)
            AddHead(title, back);
        Fit();
    }

    void AddHead(string title, Action back)
    {
        var way = ToolLook.Box("Back", Transform, ToolLook.White, 32);
        AtTop(way.Rect, Edge, 64);
        way.SceneObject.Add<Button>().OnClick.Add(back);
        ToolLook.Word("‹", way.Transform, 44, TextAlign.Center);
        var name = ToolLook.Word(title, Transform, 34);
        name.Weight = 600;
        AtTop(name.Rect, Edge + 84, 600);
    }

    static void AtTop(RectTransform rect, float left, float width)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
        (rect.AnchoredPosition, rect.SizeDelta) = (new(left, -Top), new(width, 64));
    }

    RectTransform Part(float above, float below)
    {
        var part = (RectTransform)new SceneObject("Part", sheet, ui: true).Transform;
        part.Stretch(ToolPanel.Gap, ToolPanel.Gap + below, ToolPanel.Gap, ToolPanel.Gap + above);
        return part;
    }

    /// <summary>Keeps the controls to the upper part of the sheet, and answers the rest.</summary>
    public RectTransform Divide(float height)
    {
        (divided.AnchorMin, divided.AnchorMax) = (new(0, 1), new(1, 1));
        (divided.OffsetMin, divided.OffsetMax) = (new(ToolPanel.Gap, -height), new(-ToolPanel.Gap, -ToolPanel.Gap));
        return Part(height, 0);
    }

    void Update()
    {
        if (fitted != new Vector2(Screen.Width, Screen.Height))
            Fit();
    }

    void Fit()
    {
        fitted = new(Screen.Width, Screen.Height);
        float height = SceneObject.Get<CanvasScaler>().ReferenceSize.Y, width = height * fitted.X / fitted.Y;
        bool isWide = fitted.X > fitted.Y;
        if (fillsWindow)
        {
            float aside = MathF.Max(Edge, (width - Widest) / 2);
            sheet.Stretch(aside, Edge, aside, Top + 64 + Edge);
        }
        else if (isWide)
            sheet.Stretch(width - Beside - Edge, Edge, Edge, Top);
        else
            sheet.Stretch(Edge, Edge, Edge, height * (1 - BelowPart));
        float header = (Top + 64) / height;
        Free = isWide ? new(0, 0, 1 - (Beside + Edge) / width, 1 - header) : new(0, BelowPart, 1, 1 - BelowPart - header);
    }
}
