/*
 * Keeps where a flower stands; a real move through Position raises IsRefreshPos, which nothing
 * here lowers again.
 */
using System.Numerics;

/// <summary>Where a flower stands.</summary>
public class CFlowerTransform(string uid) : RoomBaseComponent(uid)
{
    /// <summary>
    /// Nowhere is so far off that the first real position counts as a move. Same is a squared
    /// distance, so steps under 0.00001 are ignored.
    /// </summary>
    const float Nowhere = -1e7f, Same = 1e-10f;

    Vector3 position = new(Nowhere);

    /// <summary>The model must follow.</summary>
    public bool IsRefreshPos;

    /// <summary>It has been placed.</summary>
    public bool IsInit;

    public int PosIndex, SpaceIndex;

    public Vector3 Position
    {
        get => position;
        set
        {
            if (Vector3.DistanceSquared(value, position) < Same)
                return;
            position = value;
            IsRefreshPos = true;
        }
    }

    public override void InitParam() => IsInit = false;
}
