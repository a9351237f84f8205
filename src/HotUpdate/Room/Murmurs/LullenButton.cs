/*
 * Lays a button over the room for the murmur that is held, and lets presses beside it through. The
 * derived class says in Act what the button does. Any other press first makes the manager forget
 * the held murmur, then goes to whichever one a raycast finds beneath.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>Offers something for the murmur that was held. A press beside it closes it, and goes on to the murmur that lies there.</summary>
public abstract class LullenButton : Behaviour, IPointerDown, IPointerUp
{
    /// <summary>
    /// Shared by all such buttons and emptied after each search, so that it keeps no hold on scene
    /// objects.
    /// </summary>
    static readonly List<PointerHit> hits = [];

    public Button BtnAction;

    protected static RoomLullenMgr Manager => RoomLullenMgr.Instance;

    void Awake() => BtnAction.OnClick.Add(Act);

    protected abstract void Act();

    /// <param name="position">Of the screen.</param>
    public void SetBtnActionPos(Vector2 position)
    {
        // If the point can't be converted, the button stays where it was.
        if (((RectTransform)Transform).ScreenToLocal(position, out var local))
            BtnAction.Transform.LocalPosition = new(local, 0);
    }

    public void OnPointerDown(PointerEvent e)
    {
        Manager.Forget();
        MurmurAt(e)?.OnPointerDown(e);
    }

    /// <summary>
    /// Passed on like the press, since a murmur needs both to tell a tap from a hold.
    /// </summary>
    public void OnPointerUp(PointerEvent e) => MurmurAt(e)?.OnPointerUp(e);

    static LullenMonoItem MurmurAt(PointerEvent e)
    {
        EventSystem.RaycastAll(e.Position, hits);
        int layer = Layers.Index("LullenBubbles");
        var found = hits.FirstOrDefault(hit => hit.SceneObject.Layer == layer).SceneObject;
        hits.Clear();
        return found?.GetInParents<LullenMonoItem>();
    }
}

public class LullenReportButton : LullenButton
{
    protected override void Act()
    {
        // The murmur is read before Forget ends the hold.
        Manager.ReportMutter(Manager.HittedMutterData);
        Manager.Forget();
    }
}
