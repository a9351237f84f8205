/*
 * Turns a seat's cells into places on the canvas, inside other UI rectangles and in the world of
 * the camera. Init takes the size of the grid from the template and fits the grid to the canvas,
 * which sets cellW and cellH. The calculations build on these two, so Init or AdjustCharacterArea
 * has to run first, and again when the canvas changes.
 */
using System;
using System.Numerics;
using Kivoro.Kivchat.Protobuf.GameResourcesConfig;

namespace VoiceRooms;

/// <summary>The cells that seats are placed on: from there to the screen, and to the scene behind it.</summary>
public class GeneralRoomMap : Behaviour
{
    public Vector2 baselineResolution = new(722, 912);
    public int rows = 24, cols = 19;

    [Runtime] public Vector2 showArea;
    [Runtime] public float cellW, cellH;
    [Runtime] public RectTransform gridMap;
    [Runtime] public CanvasScaler cs;
    [Runtime] public Canvas canvas;

    static Camera worldCamera => Camera.Main;

    /// <summary>
    /// AdjustCharacterArea uses all three without a check, so Init must not come before this.
    /// </summary>
    void Awake() => (cs, canvas, gridMap) = (GetInParents<CanvasScaler>(true), GetInParents<Canvas>(true), SceneObject.Rect);

    public void Init(TemplatePlayerSeat seats)
    {
        if (seats == null)
            return;
        (rows, cols) = ((int)seats.LengthTotal, (int)seats.WidthTotal);
        AdjustCharacterArea();
    }

    /// <summary>As large as the canvas allows.</summary>
    public void AdjustCharacterArea()
    {
        // The smaller ratio wins, so the area keeps its shape and fits both ways. A canvas as wide
        // as the reference but 1.2 times as high gives 1, and the area stays 722 by 912.
        var whole = canvas.SceneObject.Rect.Size / cs.ReferenceSize;
        showArea = baselineResolution * Math.Min(whole.X, whole.Y);
        gridMap.SetSize(0, showArea.X);
        gridMap.SetSize(1, showArea.Y);
        (cellW, cellH) = (showArea.X / Math.Max(cols, 1), showArea.Y / Math.Max(rows, 1));
    }

    // One of the two may be missing.
    static float Across(TemplatePlayerSeatItem seat) => seat.Length == 0 ? seat.Width : seat.Length;
    static float Down(TemplatePlayerSeatItem seat) => seat.Width == 0 ? seat.Length : seat.Width;

    /// <summary>
    /// The smaller side, so that a circle fits into the seat: 3 by 3 cells of 38 give 114.
    /// </summary>
    float Size(TemplatePlayerSeatItem seat) => Math.Min(cellW * seat.Length, cellH * seat.Width);

    /// <summary>
    /// The orthographic size is half the visible height: 1920 pixels and a size of 5 make 192
    /// pixels per unit.
    /// </summary>
    static float PixelsPerUnit => Screen.Height / (2 * worldCamera.OrthographicSize);

    /// <summary>
    /// The middle of the seat, measured from the pivot. Rows count from the top while y grows
    /// upwards, hence the subtraction from rows. With cells of 38, 24 rows, 19 columns and a
    /// centred pivot, a 3 by 3 seat at (1, 2) lies at (-266, 323).
    /// </summary>
    public Vector3 CalculateSeatLocalPos(TemplatePlayerSeatItem seat) => new(
        cellW * (seat.X + Across(seat) / 2) - gridMap.Size.X * gridMap.Pivot.X, cellH * (rows - seat.Y - Down(seat) / 2) - gridMap.Size.Y * gridMap.Pivot.Y, 0);

    public Vector3 CalculateSeatWorldPos(TemplatePlayerSeatItem seat) => worldCamera.ScreenToWorld(new(ToScreen(CalculateSeatLocalPos(seat)), 0));

    /// <param name="initialScale">How wide the circle is when it isn't scaled.</param>
    public float CalculateSeatWorldScale(TemplatePlayerSeatItem seat, float initialScale) =>
        Size(seat) * (Screen.Height / cs.ReferenceSize.Y) / PixelsPerUnit / (initialScale == 0 ? 1 : initialScale);

    /// <summary>
    /// Half the seat's height downwards, from canvas units to pixels and then to world units.
    /// </summary>
    public Vector2 CalculateSeatNameOffset(TemplatePlayerSeatItem seat) => new(0, -0.5f * (Screen.Height / cs.ReferenceSize.Y) * cellH * Down(seat) / PixelsPerUnit);

    /// <summary>The middle of its lower edge.</summary>
    public Vector2 CalculateNameLocalPos(TemplatePlayerSeatItem seat, RectTransform target) => ToLocal(CalculateSeatLocalPos(seat) - new Vector3(0, cellH * Down(seat) / 2, 0), target);

    public Vector2 CalculateEmptyLocalPos(TemplatePlayerSeatItem seat, RectTransform target) => ToLocal(CalculateSeatLocalPos(seat), target);

    public float CalculateEmptyScale(TemplatePlayerSeatItem seat, float designWidth) => Size(seat) / designWidth;

    Vector2 ToScreen(Vector3 local) => gridMap.LocalToScreen(new(local.X, local.Y));

    /// <summary>
    /// If the point can't be projected onto the target, the result is (0, 0).
    /// </summary>
    Vector2 ToLocal(Vector3 local, RectTransform target) => target.ScreenToLocal(ToScreen(local), out var place) ? place : default;
}
