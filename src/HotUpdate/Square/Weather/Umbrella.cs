using System;
using System.Numerics;

/// <summary>Somebody's umbrella, in a hand that has nothing to do. Who needs both puts it down beside them.</summary>
[UpdateOrder(110), Requires(typeof(MeshRenderer))]
public class Umbrella : Behaviour
{
    enum Spot { Nowhere, Right, Left, Ground }

    const float Seconds = .25f;

    /// <summary>How long a hand rests before it takes one, and is busy before it lets go.</summary>
    const float Pause = .5f, Slack = .15f;

    /// <summary>How idle a hand is that takes it, and one that keeps it.</summary>
    const float Rests = .9f, Keeps = .4f;

    /// <summary>Of the head over the feet, and how far beside them it is: nobody holds one lying down.</summary>
    const float Upright = 1.3f, Aside = .4f;

    /// <summary>How far it leans over the head, and away from whoever looks.</summary>
    const float Lean = .5f, Away = .26f;

    /// <summary>Two who stand so near have room under one, which is so much wider then.</summary>
    const float Near = 1.1f, Wide = 1.3f;

    /// <summary>Who goes farther from where it lies takes it along.</summary>
    const float Far = 1.6f;

    /// <summary>On the ground it is smaller, or it would hide the flowers.</summary>
    const float Lying = .8f;

    /// <summary>Where its handle lies, and where it points: to one side for some, to the other for the rest.</summary>
    static readonly Vector3 handle = new(.26f, .16f, .67f), way = Vector3.Normalize(new(.6f, .5f, -.62f));

    /// <summary>How the arm is held, as clothes tell it.</summary>
    public string hold;

    public Mesh[] kinds = [];

    SquareSky sky;
    AvatarHandController hands;
    MeshRenderer drawn;
    Transform head, left, right;
    Umbrella company;
    Spot spot, wanted;
    Vector3 ground, side;
    bool isGuest;
    float open, wide, since;

    public bool IsHeld { get; private set; }

    Vector3 Feet => Transform.Parent.Position;

    bool IsTogether => company.Alive() is { } other && Vector3.Distance(Feet, other.Feet) < Near;

    public void Begin(SquareSky sky, AvatarSkeletonController body)
    {
        (this.sky, hands, drawn) = (sky, body.avatarHandController, Get<MeshRenderer>());
        (head, left, right) = (body.GetBone("Head_M_point"), body.GetBone("Wrist_L"), body.GetBone("Wrist_R"));
        int number = sky.Given++;
        drawn.Mesh = kinds[number % kinds.Length];
        side = new(number / 2 % 2 * 2 - 1, 1, 1);
        SceneObject.SetActive(true);
    }

    /// <param name="other">Null when they part.</param>
    /// <param name="isGuest">Comes under the other one's.</param>
    public void Share(Umbrella other, bool isGuest) => (company, this.isGuest) = (other, isGuest);

    void LateUpdate()
    {
        bool rains = sky.Alive() is { IsLeaving: false } && sky.SceneObject.IsActive;
        var next = rains ? Choose() : Spot.Nowhere;
        (since, wanted) = (next == wanted ? since + Time.Delta : 0, next);
        bool stays = wanted == spot || rains && since < (IsHeld ? Slack : spot is Spot.Nowhere or Spot.Ground ? Pause : 0);
        if (!stays && open == 0)
        {
            (spot, stays) = (wanted, true);
            ground = Feet;
            // Nobody's face is hidden who lies there.
            if (MathF.Abs(head.Position.X - Feet.X) > Aside)
                side.X = head.Position.X < Feet.X ? 1 : -1;
        }
        bool holds = stays && spot is Spot.Left or Spot.Right;
        if (holds != IsHeld)
        {
            IsHeld = holds;
            if (holds)
                hands.SetData(spot == Spot.Left, hold);
            else if (hands.Holds(spot == Spot.Left, hold))
                hands.RecoverData(spot == Spot.Left);
        }
        open = Math.Clamp(open + (stays && spot != Spot.Nowhere ? Time.Delta : -Time.Delta) / Seconds, 0, 1);
        wide = Math.Clamp(wide + (IsHeld && !isGuest && IsTogether ? Time.Delta : -Time.Delta) / Seconds, 0, 1);
        drawn.Enabled = open > 0;
        if (open > 0)
            Place();
        else if (!rains)
            Destroy(SceneObject);
    }

    Spot Choose()
    {
        if (isGuest && IsTogether && company.IsHeld || spot == Spot.Ground && Vector3.Distance(Feet, ground) > Far)
            return Spot.Nowhere;
        // A guest finds it on their side.
        bool isLeft = company.Alive() is { } other && !isGuest ? Vector3.Dot(other.Feet - Feet, Transform.Parent.Right) < 0 : spot == Spot.Left;
        var first = isLeft ? Spot.Left : Spot.Right;
        var second = first == Spot.Left ? Spot.Right : Spot.Left;
        return IsFree(first) ? first : IsFree(second) ? second : Spot.Ground;
    }

    bool IsFree(Spot hand)
    {
        bool isLeft = hand == Spot.Left, isIts = IsHeld && hand == spot;
        return head.Position.Y - Feet.Y > Upright && (isIts ? hands.Holds(isLeft, hold) : !hands.Holds(isLeft)) && hands.Idle(isLeft) > (isIts ? Keeps : Rests);
    }

    void Place()
    {
        var (place, up, size) = (ground + handle * side, way * side, open * Lying);
        if (spot != Spot.Ground)
        {
            place = (spot == Spot.Left ? left : right).Position;
            var over = (head.Position - place) * (Lean * (1 - wide));
            up = Vector3.Normalize(new(over.X, 1, over.Z + Away));
            size = open;
        }
        Transform.Position = place;
        Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, up)), MathF.Acos(up.Y));
        float across = size * float.Lerp(1, Wide, wide);
        Transform.LocalScale = new(across, size, across);
    }
}
