/*
 * Shows text plates that SquarePlate positions and scales, and that can fade through their
 * CanvasGroup. The creature's plate gets its name once, in Init. The floating plate also starts
 * there, then uses LateUpdate as its clock to go round a list of tips, with one index that
 * survives from tip to tip.
 */
using System.Numerics;
using App.Common.Localization;

/// <summary>A plate with words. It stands in front of its thing.</summary>
public abstract class SquareNamePlate<T> : SquarePlate<T> where T : IPrefabRef
{
    protected override Vector3 Scale => new(.0068f);

    protected abstract CanvasGroup Group { get; }

    public void SetAlpha(float alpha) => Group.Alpha = alpha;
}

/// <summary>What is known of a creature. No square makes one.</summary>
public class SquarePlimmoName : SquareNamePlate<APP.SquarePlimmoNameRef>
{
    public static SquarePlimmoName CreateSquarePlimmoName() => Create<SquarePlimmoName>("commonItem/Bubble/SquarePlimmoName");

    protected override CanvasGroup Group => viewRef.CanvasGroup;
    protected override Vector3 Place(Vector3 parent, float up) => parent + new Vector3(0, up, -2);

    public void Init(Transform parent, Camera camera, SquarePlimmoInfo creature)
    {
        Init(parent, camera);
        // Without a creature the text of the prefab stays.
        if (creature != null)
            viewRef.Name.Text = EchoSquarePlimmoHelper.NameOf(creature, EchoSquarePlimmoHelper.GetGlimpse(creature));
    }
}

/// <summary>Tells in turn why one might talk to strangers. No square makes one.</summary>
public class SquareFloatingName : SquareNamePlate<APP.SquareFloatingNameRef>
{
    /// <summary>
    /// Serves both as a text key and as the mark of the tip that needs a count of people.
    /// </summary>
    const string Number = "world_floating_homepage_content_chatnumber";
    const float TipSeconds = 4;

    static readonly string[] _introduceKeyArray =
        ["map_square_floating_entrance_guide_01", "map_square_floating_entrance_guide_02", "map_square_floating_entrance_guide_03", Number];

    /// <summary>
    /// The tip to show next, not the one on view; ShowTip moves it on after showing.
    /// </summary>
    int _tipIndex;
    float _intervalTime;

    public static SquareFloatingName CreateSquareFloatingName() => Create<SquareFloatingName>("commonItem/Bubble/SquareFloatingName");

    protected override CanvasGroup Group => viewRef.CanvasGroup;
    protected override Vector3 Place(Vector3 parent, float up) => parent + new Vector3(0, up - 1, -2);

    /// <summary>
    /// Hides the base method, which isn't virtual, so that the first tip is there at once and not
    /// after four seconds.
    /// </summary>
    public new void Init(Transform parent, Camera camera)
    {
        base.Init(parent, camera);
        ShowTip();
    }

    protected override void LateUpdate()
    {
        // Still needed, as the base does the placing.
        base.LateUpdate();
        _intervalTime += Time.Delta;
        if (_intervalTime <= TipSeconds)
            return;
        _intervalTime = 0;
        ShowTip();
    }

    void ShowTip()
    {
        // Nobody out there: that isn't told.
        if (_introduceKeyArray[_tipIndex] == Number && FloatingOnlineNumManager.Instance.CurrentOnlineNum < 1)
            Advance();
        // Read again because the index may have moved. With nobody online and index 3, Advance
        // wraps to 0, the first guide text shows and the index ends at 1. One skip is enough, as
        // the list has a single entry with a count.
        string key = _introduceKeyArray[_tipIndex];
        viewRef.Position.Text = key == Number ? FloatingOnlineNumManager.Instance.Tell(key) : LanguageManager.Instance.GetStringForKey(key);
        Advance();
    }

    void Advance() => _tipIndex = (_tipIndex + 1) % _introduceKeyArray.Length;
}
