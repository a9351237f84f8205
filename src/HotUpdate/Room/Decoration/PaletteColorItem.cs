/*
 * Keeps one colour as a hue plus a point on the square, and derives Color32 from them.
 * RefreshColor goes from a colour to the knobs, UpdateColor goes back from the knobs to a colour
 * and tells callBack; a press or drag moves a knob and then takes the second way. A change of hue
 * also redraws the square. The rows of used and kept colours are read from RoomDataModule, and
 * their changes are sent out as messages. Awake must have run before a colour is set, since it
 * creates the square's texture.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace KivoroFramework;

/// <summary>Chooses a colour: a square of shades, a bar of hues, and rows of colours used and kept.</summary>
public class PaletteColorItem : UIItemViewRef<APP.PaletteColorItemRef>
{
    /// <summary>
    /// The square holds saturation 0 to 0.65 from bottom to top and brightness 0.15 to 1 from left
    /// to right, so its middle is saturation 0.325 and brightness 0.575.
    /// </summary>
    const float colorHSVrH_Max_S = 0.65f, colorHSVrH_Max_V = 0.15f, Brightness = 1 - colorHSVrH_Max_V;

    // Shades change evenly, so a few points do, drawn softly.
    const int sWidth = 24, sHeight = 24, HueHeight = 60;

    /// <summary>
    /// Kept apart from Color32, because a grey has no hue to read back: after a drag to the bottom
    /// edge and up again the hue is still there.
    /// </summary>
    float hue;

    /// <summary>On the square, from its middle.</summary>
    Vector2 clickPoint;
    Action<ColorParam> callBack;
    Texture2D square;
    (int, int) curWaitDelColorIndex;
    Lifetime colorsAsked;

    public int HistoryMaxCount => RoomConst.HistoryMaxCount;

    /// <summary>As it shows.</summary>
    public ColorParam Color32 { get; private set; }

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    public override void Awake()
    {
        base.Awake();
        square = Draw(viewRef.Saturation, sWidth, sHeight);
        var hues = Draw(viewRef.Hue, 1, HueHeight);
        // Row 0 is the bottom of the bar and gets hue 59.5 / 60, the top row gets 0.5 / 60. This
        // must run the same way as OnHueClick and RefreshColor, where the top is hue 0.
        for (int row = 0; row < HueHeight; row++)
            hues.Pixels[row] = FromHsv((HueHeight - row - 0.5f) / HueHeight, 1, 1).Pack();
        hues.Apply();
        viewRef.Saturation.SceneObject.GetOrAdd<ColorPickClick>().ClickPoint = OnStaurationClick;
        viewRef.Hue.SceneObject.GetOrAdd<ColorPickClick>().ClickPoint = OnHueClick;
        viewRef.BtnAddCollectColor.OnClick.Add(() => Messenger.Broadcast(MsgType.UICollectColor, Color32));
        viewRef.DeleteTip.OnClick.Add(() => viewRef.DeleteTip.SceneObject.SetActive(false));
        viewRef.BtnDel.OnClick.Add(Delete);
        // The lists are read at the time of the tap, so a cell always answers for what is at its
        // index then; beyond the end, or without a list, it gets null and does nothing.
        AddCells(viewRef.HistoryColorRoot, MsgType.UIHistoryColorDelete, index => Room.HistoryColors is { } colors && index < colors.Count ? colors[index] : null);
        AddCells(viewRef.CollectColorRoot, MsgType.UICollectColorDelete, index => Room.CollectColors is { } colors && index < colors.Count ? colors[index].Color : null);
    }

    static Texture2D Draw(Image image, int width, int height)
    {
        var texture = new Texture2D(width, height);
        image.Sprite = new Sprite(texture);
        return texture;
    }

    static IEnumerable<(Transform Cell, int Index)> CellsOf(RectTransform row)
    {
        // Cells are recognised by name: a child called 3 is index 2, and a child whose name isn't
        // a number is passed over. Names must therefore count from 1.
        for (int i = 0; i < row.ChildCount; i++)
            if (int.TryParse(row.GetChild(i).Name, out int number))
                yield return (row.GetChild(i), number - 1);
    }

    // A tap takes the colour, a long press offers to forget it.
    void AddCells(RectTransform row, int kind, Func<int, ColorRGBAMsg> colorAt)
    {
        foreach (var (cell, index) in CellsOf(row))
        {
            if (cell.Get<CustomButton>() is not { } button || button == null)
                continue;
            button.onClick = () =>
            {
                // While the delete tip is open a tap on a cell chooses nothing.
                if (!viewRef.DeleteTip.SceneObject.ActiveSelf && colorAt(index) is { } color)
                    RefreshColor(Read(color));
            };
            button.onLongPress = () =>
            {
                if (colorAt(index) == null)
                    return;
                // Remembers row and index for Delete, which sends the pair on; kind is the message
                // type that tells the two rows apart.
                curWaitDelColorIndex = (kind, index);
                viewRef.DeleteTip.SceneObject.SetActive(true);
                viewRef.BtnDel.Transform.Position = cell.Position;
            };
        }
    }

    static ColorParam Read(ColorRGBAMsg color) => new() { r = color.r, g = color.g, b = color.b, a = color.a };

    void Delete()
    {
        viewRef.DeleteTip.SceneObject.SetActive(false);
        Messenger.Broadcast(MsgType.UIColorDelete, curWaitDelColorIndex);
        InitUI();
    }

    void OnEnable() => Messenger.AddListener(MsgType.UpdateUICollectColor, SetCollectColor);

    void OnDisable()
    {
        Messenger.RemoveListener(MsgType.UpdateUICollectColor, SetCollectColor);
        // A tip left open would block taps on the cells the next time the palette shows.
        viewRef.DeleteTip.SceneObject.SetActive(false);
    }

    /// <param name="changed">Told every colour that is chosen.</param>
    public void SetDataInfo(ColorParam color, Action<ColorParam> changed, string furnitureId)
    {
        // Silent while the starting colour is set, so that the caller isn't told of it as if it
        // were chosen.
        callBack = null;
        RefreshColor(color);
        callBack = changed;
        InitUI();
    }

    public void InitUI()
    {
        SetHistoryColor();
        SetCollectColor();
        // Null means not fetched yet, unlike an empty list. The row is drawn empty at first, and
        // SetCollectColor is handed over to fill it.
        if (Room.CollectColors == null)
            NetManager.Instance.RoomNet.GetPaletteColorMsg(this.Life.Instead(ref colorsAsked), SetCollectColor);
    }

    void SetHistoryColor()
    {
        var colors = Room.HistoryColors;
        viewRef.HistoryColorRoot.SceneObject.SetActive(colors is { Count: > 0 });
        foreach (var (cell, index) in CellsOf(viewRef.HistoryColorRoot))
        {
            bool isShown = index < Math.Min(colors?.Count ?? 0, HistoryMaxCount);
            cell.SceneObject.SetActive(isShown);
            if (isShown)
                cell.GetChild(0).Get<Image>().Color = Read(colors[index]).ToUnityColor();
        }
    }

    void SetCollectColor()
    {
        int count = Room.CollectColors?.Count ?? 0;
        foreach (var (cell, index) in CellsOf(viewRef.CollectColorRoot))
        {
            var kept = cell.GetChild(1);
            // Child 0 stands for an empty cell and child 1 for a kept colour; exactly one of them
            // shows.
            cell.GetChild(0).SceneObject.SetActive(index >= count);
            kept.SceneObject.SetActive(index < count);
            if (index < count)
                kept.Get<Image>().Color = Read(Room.CollectColors[index].Color).ToUnityColor();
        }
    }

    static Vector2 SizeOf(Component part) => ((RectTransform)part.Transform).Size;

    /// <summary>The nearest one that the palette has.</summary>
    public void RefreshColor(ColorParam color)
    {
        var (h, s, v) = ToHsv(color.ToUnityColor());
        hue = h;
        // What lies outside the square moves to its edge, so black becomes brightness 0.15 and
        // full red becomes saturation 0.65.
        s = Math.Clamp(s, 0, colorHSVrH_Max_S);
        v = Math.Clamp(v, colorHSVrH_Max_V, 1);
        var size = SizeOf(viewRef.Saturation);
        // Measured from the right and top edges, where v is 1 and s is 0.65. On a square 240 wide,
        // v 0.575 gives 120 - 0.5 * 240 = 0, the middle. UpdateColor undoes exactly this, so both
        // must change together.
        clickPoint = new(size.X / 2 - (1 - v) / Brightness * size.X, size.Y / 2 - (colorHSVrH_Max_S - s) / colorHSVrH_Max_S * size.Y);
        viewRef.PointStauration.AnchoredPosition = clickPoint;
        float bar = SizeOf(viewRef.Hue).Y;
        viewRef.PointHue.AnchoredPosition = new(0, bar / 2 - hue * bar);
        UpdateStauration();
        UpdateColor();
    }

    void UpdateColor()
    {
        var size = SizeOf(viewRef.Saturation);
        float s = (1 - (size.Y / 2 - clickPoint.Y) / size.Y) * colorHSVrH_Max_S, v = 1 - Brightness * (size.X / 2 - clickPoint.X) / size.X;
        var color = FromHsv(hue, s, v);
        Color32 = new(color);
        viewRef.SaturationColor.Color = color;
        callBack?.Invoke(Color32);
    }

    void OnStaurationClick(Vector2 place)
    {
        var half = SizeOf(viewRef.Saturation) / 2;
        // A drag can go on beyond the square; the knob then stays at the edge.
        clickPoint = viewRef.PointStauration.AnchoredPosition = Vector2.Clamp(place, -half, half);
        UpdateColor();
    }

    void OnHueClick(Vector2 place)
    {
        float bar = SizeOf(viewRef.Hue).Y, y = Math.Clamp(place.Y, -bar / 2, bar / 2);
        viewRef.PointHue.AnchoredPosition = new(0, y);
        // With a bar of 60 and y at 15 the hue is 1 - 45 / 60 = 0.25, and RefreshColor puts 0.25
        // back at 30 - 15 = 15. The point on the square stays, so saturation and brightness are
        // kept.
        hue = 1 - (bar / 2 + y) / bar;
        UpdateStauration();
        UpdateColor();
    }

    void UpdateStauration()
    {
        for (int row = 0; row < sHeight; row++)
            for (int column = 0; column < sWidth; column++)
                square.Pixels[row * sWidth + column] =
                    FromHsv(hue, row / (sHeight - 1f) * colorHSVrH_Max_S, colorHSVrH_Max_V + Brightness * column / (sWidth - 1f)).Pack();
        square.Apply();
    }

    // All from 0 to 1.
    static Color FromHsv(float h, float s, float v)
    {
        return new(Channel(5), Channel(3), Channel(1));

        float Channel(float n)
        {
            // k is the place on a colour wheel of six parts, turned for each channel. For h = 0
            // red has k = 5 and loses nothing, while green with 3 and blue with 1 lose v * s,
            // which gives red.
            float k = (n + h * 6) % 6;
            return v - v * s * Math.Max(0, Math.Min(Math.Min(k, 4 - k), 1));
        }
    }

    static (float H, float S, float V) ToHsv(Color c)
    {
        float most = Math.Max(c.R, Math.Max(c.G, c.B)), span = most - Math.Min(c.R, Math.Min(c.G, c.B));
        // Greys and black have no span to divide by; they get hue 0.
        if (span <= 0)
            return (0, 0, most);
        float h = most == c.R ? (c.G - c.B) / span : most == c.G ? 2 + (c.B - c.R) / span : 4 + (c.R - c.G) / span;
        // Adding 6 keeps the hue positive: (1, 0, 0.5) gives -0.5, then 5.5 / 6, about 0.917.
        return ((h + 6) % 6 / 6, span / most, most);
    }

    void OnDestroy() => callBack = null;
}
