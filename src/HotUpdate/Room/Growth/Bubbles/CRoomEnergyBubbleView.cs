using System.Collections.Generic;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>What the flowers of one cube give.</summary>
public class EnergyBubbleData
{
    public int spaceIndex;

    /// <summary>Ready to be taken.</summary>
    public int energy;

    /// <summary>Milliseconds until there is more; 0 when none is on its way. Runs down here.</summary>
    public long CollectEnergyTime;
    public bool isReady;

    /// <summary>Milliseconds until a flower changes; 0 when none will.</summary>
    public long StateChangedTime;
}

/// <summary>Floats above a cube: full, or grey with the time that is left.</summary>
public class EnergyBubble
{
    public int spaceIndex;
    public EnergyBubbleData Data;

    /// <summary>Null until its template has arrived.</summary>
    public SceneObject View;
    public SceneObject NormalObj, GrayObj;
    public Animator NormalAnimator, GrayAnimator;
    public Label EnergyTxt, NextTimeTxt, TipTxt;
    public Vector3 Position;

    /// <summary>The minutes that its text says; text is only written anew when they change.</summary>
    internal long ShownMinutes = -1;
}

/// <summary>The bubbles of a room by the index of their cube, in the order in which they came.</summary>
public class CRoomEnergyBubbleView(string uid) : RoomBaseComponent(uid)
{
    public readonly Dictionary<int, EnergyBubble> Bubbles = [];

    public EnergyBubble GetFirstReadyBubble()
    {
        foreach (var bubble in Bubbles.Values)
            if (bubble.Data?.energy > 0)
                return bubble;
        return null;
    }

    public EnergyBubble GetFirstCountdownBubble()
    {
        foreach (var bubble in Bubbles.Values)
            if (bubble.Data?.energy == 0)
                return bubble;
        return null;
    }

    public override void Destroy()
    {
        foreach (var bubble in Bubbles.Values)
            if (bubble.View != null)
                SceneObject.Destroy(bubble.View);
        Bubbles.Clear();
    }
}
