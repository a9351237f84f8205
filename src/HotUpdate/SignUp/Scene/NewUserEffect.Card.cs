/*
 * Turns a pointer press into name and gender events, and writes the texts, marks and wheels of the
 * card. Update casts a ray from the main camera, calls ClickName or ClickNameOutside during the
 * name step, and hands a touched gender to OnGenderObjectClicked, which keeps the choice in
 * currentIndex. PrepareWheels sets the date, hooks up the listener and lets Arrange put the wheels
 * in the wanted order. OnBirthdaySelectionChanged has to be assigned before PrepareWheels, because
 * the wheels get the delegate it holds at that moment. The last methods project the name's corners
 * to the screen.
 */
using System;
using System.Numerics;

namespace KivoroFramework;

// What is written on the stage, and what fingers do to the card.
public partial class NewUserEffect
{
    const string NameTouch = "NAME_Collider";
    const float Reach = 999;

    /// <summary>
    /// The order the wheels and titles stand in now, which Arrange compares with the wanted one.
    /// Both false is the template's order.
    /// </summary>
    [Runtime] bool isMonthFirst, isYearFirst;
    [Runtime] public NumberWheelController numberWheelController;
    /// <summary>
    /// -1 while no gender is chosen, otherwise an index into GenderRoot.
    /// </summary>
    [Runtime] public int currentIndex = -1;
    [Runtime] public NewUserBasicInfoPanel.EProgress _CurrentProgress = NewUserBasicInfoPanel.EProgress.Name;
    [Runtime] public Action<int, SceneObject> OnGenderSelectionChanged;
    [Runtime] public Action ClickName, ClickNameOutside;
    [Runtime] public Action<int, int, int> OnBirthdaySelectionChanged;

    void Update()
    {
        // A press on the user interface is dropped here, so it counts neither as a gender nor as a
        // press outside the name.
        if (!Input.IsPointerPressed || Camera.Main is not { } camera || RaycastUtility.IsPointerOverUIObjectAll())
            return;
        var hit = Physics.Raycast(camera.ScreenRay(Input.PointerPosition), out var place, Reach) ? place.Collider.SceneObject : null;
        bool isName = hit != null && hit.Name == NameTouch;
        // A press that hits nothing counts as outside the name too.
        if (_CurrentProgress == NewUserBasicInfoPanel.EProgress.Name)
            (isName ? ClickName : ClickNameOutside)?.Invoke();
        int gender = hit == null ? -1 : Array.FindIndex(GenderRoot, root => hit.Transform.IsBelow(root.Transform));
        if (gender < 0)
            return;
        // Stopped first, since OnGenderObjectClicked starts the click sound and a later stop would
        // cut it off. A press on the gender already chosen still gets this far.
        AudioPlay.Instance.StopSFX();
        OnGenderObjectClicked(gender);
        Play(starteff, "gender_idle");
    }

    /// <summary>
    /// Does nothing for the gender already chosen, so listeners hear of real changes only.
    /// currentIndex is set before they are called.
    /// </summary>
    public void OnGenderObjectClicked(int index)
    {
        if (index < 0 || index >= GenderRoot.Length || index == currentIndex)
            return;
        currentIndex = index;
        Sound(click);
        for (int i = 0; i < GenderRoot.Length; i++)
            Mark(i).SetActive(i == index);
        OnGenderSelectionChanged?.Invoke(index, GenderRoot[index]);
    }

    /// <summary>
    /// The mark of a gender has to be the first child of its root.
    /// </summary>
    SceneObject Mark(int gender) => GenderRoot[gender].Transform.GetChild(0).SceneObject;

    public void HideAllGenderObjects()
    {
        for (int i = 0; i < GenderRoot.Length; i++)
            Mark(i).SetActive(false);
        // Without this a tap on the gender chosen last would be taken for no change, and its mark
        // would stay hidden.
        currentIndex = -1;
    }

    void EnableGenderInteraction(bool on)
    {
        foreach (var gender in GenderRoot)
            foreach (var touch in gender.GetAllInChildren<Collider>(true))
                touch.Enabled = on;
    }

    void PrepareWheels(NewUserOnboardingModel.EBirthdayOrder order, DateTime? born)
    {
        if (numberWheelController == null)
            return;
        var shown = born ?? Time.Local;
        // Only a person's turn chooses.
        numberWheelController.OnBirthdaySelectionChanged = null;
        numberWheelController.SetDateWithEnterAnim(shown.Year, shown.Month, shown.Day);
        numberWheelController.OnBirthdaySelectionChanged = OnBirthdaySelectionChanged;
        numberWheelController.SetupSFX(() => Sound(number));
        Arrange(order);
        numberWheelController.SetCanTouch(true);
    }

    /// <summary>The template's row runs day, month, year. Seen from its other end it is how dates run in East Asia.</summary>
    void Arrange(NewUserOnboardingModel.EBirthdayOrder order)
    {
        var wheels = numberWheelController;
        bool startsWithYear = BaiscService.BoopLanguage is { } language && (language.StartsWith("zh") || language.StartsWith("ja") || language.StartsWith("ko"));
        bool startsWithMonth = order == NewUserOnboardingModel.EBirthdayOrder.MonthDay && !startsWithYear;
        // SetBirthdayOrder(0) and the swap run both into month-first order and out of it, so they
        // may run only when the order changes. With day, month, year at x -1, 0, 1 the titles
        // become month, day, year; a second swap brings them back.
        if (startsWithMonth != isMonthFirst)
        {
            wheels.SetBirthdayOrder(0);
            (day.Transform.LocalPosition, month.Transform.LocalPosition) = (month.Transform.LocalPosition, day.Transform.LocalPosition);
        }
        // Mirrors about x = 0: day, month, year at -1, 0, 1 become 1, 0, -1, which reads year,
        // month, day. Month-first has been undone above by then, as startsWithMonth is false
        // whenever startsWithYear is true.
        if (startsWithYear != isYearFirst)
            foreach (var one in (ReadOnlySpan<Transform>)[wheels.wheelDay.Transform, wheels.wheelMonth.Transform, wheels.wheelYear.Transform, day.Transform, month.Transform, year.Transform])
                one.LocalPosition *= new Vector3(-1, 1, 1);
        (isMonthFirst, isYearFirst) = (startsWithMonth, startsWithYear);
    }

    /// <param name="colour">Empty to keep it.</param>
    public void SetNickName(string text, string colour)
    {
        Write(name, text);
        if (name != null && !string.IsNullOrEmpty(colour))
            name.Color = colour.HtmlStringToColor();
    }

    public void SetGender(string femaleText, string maleText, string preferText)
    {
        Write(female, femaleText);
        Write(male, maleText);
        Write(prefer, preferText);
    }

    public void SetBirthdayTitle(string dayText, string monthText, string yearText)
    {
        Write(day, dayText);
        Write(month, monthText);
        Write(year, yearText);
    }

    public void SetData(string text) => Write(data, text);

    public void SetTagList(string text1, string text2, string text3)
    {
        ReadOnlySpan<(SceneObject, string)> tags = [(bubbletext1, text1), (bubbletext2, text2), (bubbletext3, text3)];
        foreach (var (bubble, text) in tags)
        {
            // A tag without text loses its whole bubble.
            bubble.SetActive(!string.IsNullOrEmpty(text));
            foreach (var label in bubble.GetAllInChildren<Label>(true))
                label.Text = text;
        }
    }

    /// <summary>
    /// Leaves the date, the name's colour and the chosen gender as they are.
    /// </summary>
    public void ClearAllText()
    {
        SetNickName("", "");
        SetGender("", "", "");
        SetBirthdayTitle("", "", "");
        SetTagList("", "", "");
    }

    static void Write(WorldLabel label, string text)
    {
        if (label != null)
            label.Text = text;
    }

    // Where the name stands, for the phone app's text field that lies over it.

    /// <param name="corner">0 to 3: lower left, upper left, upper right, lower right.</param>
    public Vector3 GetNameWorldPos(int corner)
    {
        if (corner is < 0 or > 3)
            return default;
        Span<Vector3> corners = stackalloc Vector3[4];
        name.Rect.GetWorldCorners(corners);
        return corners[corner];
    }

    public float Get3DNameScreenWidth() => NameOnScreen().Length();

    /// <returns>Degrees, clockwise.</returns>
    public float GetNameScreenRot() => NameOnScreen() is var top && new Vector2(top.X, top.Y).Length() > 1e-5f
        ? -float.RadiansToDegrees(MathF.Atan2(top.Y, top.X)) : 0;

    /// <summary>
    /// Runs along the upper edge, from upper left to upper right. An edge of (100, -100) gives a
    /// rotation of 45. Without a main camera it is zero, which makes width and rotation 0 too.
    /// </summary>
    Vector3 NameOnScreen() => Camera.Main is { } camera ? camera.WorldToScreen(GetNameWorldPos(2)) - camera.WorldToScreen(GetNameWorldPos(1)) : default;
}
