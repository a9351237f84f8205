using System;
using System.Numerics;

/// <summary>A way back, a title, and a column of controls: beside the picture in a wide window, below it in a narrow one.</summary>
public class ToolFrame : Behaviour
{
    const float Top = 96, Beside = 700, BelowPart = 0.4f, Edge = 20;

    /// <summary>Above the panels of the features, below messages over everything.</summary>
    const int Order = 20000;

    RectTransform sheet;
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

    public static ToolFrame Create(string title, Transform parent, Action back)
    {
        var canvas = new SceneObject(title + " controls", parent, ui: true).Add<Canvas>();
        canvas.SceneObject.Add<CanvasScaler>();
        canvas.SortingOrder = Order;
        var frame = canvas.SceneObject.Add<ToolFrame>();
        frame.Build(title, back);
        return frame;
    }

    void Build(string title, Action back)
    {
        var paper = ToolLook.Box("Sheet", Transform, ToolLook.Paper, 32);
        sheet = paper.Rect;
        Panel = new ToolPanel(sheet);
        var way = ToolLook.Box("Back", Transform, ToolLook.White, 32);
        (way.Rect.AnchorMin, way.Rect.AnchorMax, way.Rect.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
        (way.Rect.AnchoredPosition, way.Rect.SizeDelta) = (new(Edge, -Top), new(64, 64));
        way.SceneObject.Add<Button>().OnClick.Add(back);
        ToolLook.Word("‹", way.Transform, 44, TextAlign.Center);
        var name = ToolLook.Word(title, Transform, 34);
        name.Weight = 600;
        (name.Rect.AnchorMin, name.Rect.AnchorMax, name.Rect.Pivot) = (new(0, 1), new(0, 1), new(0, 1));
        (name.Rect.AnchoredPosition, name.Rect.SizeDelta) = (new(Edge + 84, -Top), new(600, 64));
        Fit();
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
            sheet.Stretch(Edge, Edge, Edge, Top + 64 + Edge);
        else if (isWide)
            sheet.Stretch(width - Beside - Edge, Edge, Edge, Top);
        else
            sheet.Stretch(Edge, Edge, Edge, height * (1 - BelowPart));
        float header = (Top + 64) / height;
        Free = isWide ? new(0, 0, 1 - (Beside + Edge) / width, 1 - header) : new(0, BelowPart, 1, 1 - BelowPart - header);
    }
}
