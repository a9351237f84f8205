/*
 * Builds the displays of a square, one for each kind of item, and passes Init, pause, resume and
 * Dispose on to them in a fixed order. On a map square it also starts loading a few assets ahead
 * of need and holds their handles until Dispose. The shared base class gives every display the
 * square it belongs to, through which it can reach its siblings.
 */
using System.Collections.Generic;

/// <summary>All views of one square.</summary>
public class SquareDisplayGroup : SquareDisplayBaseGroup
{
    public readonly SquareDisplay SquareDisplay;
    public readonly SquareShowOffDisplay SquareShowOffDisplay;
    public readonly SquareUserDisplay SquareUserDisplay;
    public readonly SquareFloatingDisplay SquareFloatingDisplay;
    public readonly SquarePlimmoDisplay SquarePlimmoDisplay;
    public readonly SquareStatePostDisplay SquareStatePostDisplay;

    /// <summary>Read while people are still on their way, so that neither their names nor the first look at somebody hold up a frame.</summary>
    static readonly string[] soonNeeded =
    [
        SquareShowOffName.Template,
        UITypeConst.Folder + UITypeConst.UIUrl[UIType.SquareFocusPanel] + ".prefab",
        UITypeConst.Folder + UITypeConst.UIUrl[UIType.SquareUserFocusPanel] + ".prefab",
    ];

    /// <summary>
    /// The same objects as in the fields above. A display missing here would never be initialised,
    /// paused or disposed by the group.
    /// </summary>
    readonly SquareDisplayBaseGroup[] all;
    readonly List<AssetHandleWrapper> templates = [];

    /// <summary>
    /// Each field is assigned inside the list, so field and list can't differ. The order written
    /// here is the order of all later calls.
    /// </summary>
    public SquareDisplayGroup(SquareMdu squareMdu) : base(squareMdu) => all =
    [
        SquareDisplay = new(squareMdu), SquareShowOffDisplay = new(squareMdu), SquareUserDisplay = new(squareMdu),
        SquareFloatingDisplay = new(squareMdu), SquarePlimmoDisplay = new(squareMdu), SquareStatePostDisplay = new(squareMdu),
    ];

    public override void Init()
    {
        foreach (var display in all)
            display.Init();
        // Other kinds of square load nothing ahead, and their list of handles stays empty.
        if (SquareMdu.MduType == SquareMduType.MapSquare)
            foreach (string path in soonNeeded)
                templates.Add(ResourcesMgr.LoadAssetAsyncByHandle<SceneObject>(path));
    }

    public override void OnPause()
    {
        foreach (var display in all)
            display.OnPause();
    }

    public override void OnResume()
    {
        foreach (var display in all)
            display.OnResume();
    }

    public override void Dispose()
    {
        foreach (var display in all)
            display.Dispose();
        // Handles go back only after the displays have ended their views.
        foreach (var template in templates)
            ResourcesMgr.ReleaseAssetHandle(template, nameof(SquareDisplayGroup));
        // Emptied so that a second Dispose doesn't release the same handles again.
        templates.Clear();
    }

    public void OnUpdate() { }
}

public abstract class SquareDisplayBaseGroup(SquareMdu squareMdu) : IGroup
{
    public readonly SquareMdu SquareMdu = squareMdu;

    /// <summary>
    /// Empty by default, so that a display with nothing to pause needs no override.
    /// </summary>
    public virtual void OnPause() { }
    public virtual void OnResume() { }
}

public class SquareDisplay(SquareMdu squareMdu) : SquareDisplayBaseGroup(squareMdu)
{
    /// <summary>
    /// Looked up on each call and not stored, because this display is made before its sibling in
    /// the group's constructor.
    /// </summary>
    public SquareShowOffDisplay SquareShowOffDisplay => SquareMdu.SquareDisplayGroup.SquareShowOffDisplay;

    public override void Init() { }
    public override void Dispose() { }
    public void Reset() { }
}
