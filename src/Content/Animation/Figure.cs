/*
 * Solves one pose of the avatar's skeleton from a flat array of control values. Set works outwards
 * from the pelvis: spine, neck and head are turned directly, each arm and leg is then solved as a
 * two-bone limb ending at an asked place, and joints left over ride along with their parents. The
 * steps share the arrays of world turns, world places and done marks, so a parent has to be solved
 * before its child is. Aim runs the same solve but also stores the wrist values it works out in
 * the caller's array, where later calls of Set read them.
 */
using System;
using System.Numerics;
using Content.Avatar;
using Content.Modelling;

namespace Content.Animation;

/// <summary>
/// Puts the skeleton into the pose that control values describe: the trunk bends by angles, hands and feet are led to their places
/// and elbows and knees follow. Turns are about the world's axes: x nods forward, y turns to the right, z tilts.
/// </summary>
public sealed class Figure
{
    static readonly Rig rig = AvatarRig.Rig;
    /// <summary>
    /// World turn of each joint at rest, by joint index. Static fields start in the order they are
    /// written, so rig has to stand above this one.
    /// </summary>
    static readonly Quaternion[] rest = [.. Array.ConvertAll([.. rig.Joints], j => Turned(j.World))];

    /// <summary>
    /// World turns with the rest turn already included; the bare turn away from rest is turned *
    /// Conjugate(rest).
    /// </summary>
    readonly Quaternion[] turned = new Quaternion[rig.Joints.Count];
    readonly Vector3[] places = new Vector3[rig.Joints.Count];
    /// <summary>
    /// Marks what the current Set has solved. Its closing loop places the unmarked joints, so code
    /// that writes turned directly must set the mark too, or its result is overwritten.
    /// </summary>
    readonly bool[] done = new bool[rig.Joints.Count];
    float[] pose;
    bool aims;

    static Quaternion Turned(Matrix4x4 m) => Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(m));

    /// <summary>Each joint's turn below its parent.</summary>
    public Quaternion[] Turns { get; } = new Quaternion[rig.Joints.Count];

    /// <summary>Where "Root_M" stands.</summary>
    public Vector3 Root { get; private set; }

    /// <summary>
    /// Answers for the latest Set; before the first one the places are still zero.
    /// </summary>
    public Vector3 PlaceOf(string joint) => places[rig[joint]];

    /// <summary>
    /// The index counts within one control: Number("pelvis", 1) reads the second value of "pelvis".
    /// Needs the pose that Set has stored.
    /// </summary>
    float Number(string control, int index = 0) => pose[Controls.Find(control).At + index];

    Vector3 Three(string control)
    {
        int at = Controls.Find(control).At;
        return new(pose[at], pose[at + 1], pose[at + 2]);
    }

    /// <summary>
    /// The share lets one bend be spread over several joints. Z is negated, so a positive control
    /// value turns against Rig.Euler's positive Z.
    /// </summary>
    static Quaternion Bend(Vector3 angles, float share = 1) =>
        Rig.Euler(angles.X * share, angles.Y * share, -angles.Z * share);

    /// <summary>Finds out how far the wrists turn so that palms and fingers point where the pose asks, and writes that into the pose.</summary>
    public void Aim(float[] pose)
    {
        // While this is set, Hand works out swing and twist anew and overwrites them; otherwise it
        // only reads them.
        aims = true;
        Set(pose);
        aims = false;
    }

    public void Set(float[] pose)
    {
        // The caller's array itself is kept, not a copy, which is how Hand's results reach the
        // caller of Aim.
        this.pose = pose;
        Array.Clear(done);
        var spin = Rig.Euler(0, Number("spin"), 0);
        var lift = new Vector3(0, Number("lift"), 0);
        var root = rig.Joints[rig["Root_M"]];
        // Standing on the toes of both feet takes the body up.
        lift.Y += MathF.Min(Rise("L"), Rise("R"));
        // The hip offset turns with the spin, while the lift is added afterwards and stays
        // vertical.
        var hips = Vector3.Transform(root.World.Translation + Three("hips"), spin) + lift;
        // The rise from the toes belongs to the hips alone. Leg gets the plain lift, because the
        // foot's own roll already raises the ankle and would otherwise count twice.
        lift.Y = Number("lift");
        var pelvis = spin * Bend(Three("pelvis"));

        // Joints listed before "Root_M" keep their rest turn. They go first because later joints
        // may hang on them.
        for (int i = 0; i < rig["Root_M"]; i++)
            Place(i, Quaternion.Identity);
        int at = rig["Root_M"];
        places[at] = hips;
        turned[at] = pelvis * rest[at];
        done[at] = true;
        Root = hips;

        var waist = Three("waist");
        var chest = pelvis;
        // The shares add up to 1 and each bend is laid on the one before: a waist nod of 30 goes
        // in as 8.4, 10.2 and 11.4. Afterwards chest holds the whole turn, which head and arms
        // build on.
        foreach (var (joint, share) in new[] { ("Spine1_M", .28f), ("Spine2_M", .34f), ("Chest_M", .38f) })
            Place(rig[joint], chest *= Bend(waist, share));
        // The head keeps itself upright a little, as people do without thinking.
        var level = Quaternion.Slerp(chest, spin * Rig.Euler(0, Number("pelvis", 1), 0), Number("steady"));
        // With "steady" at 0 level is the chest's turn, at 1 it is upright and facing where the
        // pelvis faces. The neck goes 40 per cent of the way there and takes .35 of the head's
        // bend; the head itself takes all of both.
        Place(rig["Neck_M"], Quaternion.Slerp(chest, level, .4f) * Bend(Three("head"), .35f));
        Place(rig["Head_M"], level * Bend(Three("head")));

        // Comes after the trunk, since the limbs start from the places and turns of chest and
        // root.
        foreach (string side in new[] { "L", "R" })
        {
            Arm(side, side == "R" ? 1 : -1, chest, pelvis);
            Leg(side, side == "R" ? 1 : -1, spin, lift, pelvis);
        }
        for (int i = 0; i < done.Length; i++)
        {
            // An unsolved joint gets its parent's turn away from rest, so it moves as if fixed to
            // it. This relies on parents having lower indices than their children.
            if (!done[i])
                Place(i, Quaternion.Normalize(turned[rig.Joints[i].Parent] * Quaternion.Conjugate(rest[rig.Joints[i].Parent])));
            int parent = rig.Joints[i].Parent;
            // Both turns are in the world; taking the parent's off from the left leaves the local
            // one. It waits until here because Hand still changes the elbow after the wrist is
            // solved.
            Turns[i] = parent < 0 ? turned[i] : Quaternion.Normalize(Quaternion.Conjugate(turned[parent]) * turned[i]);
        }
    }

    /// <summary>Puts a joint where its parent carries it, turned from its rest by so much in the world.</summary>
    void Place(int joint, Quaternion turn)
    {
        var j = rig.Joints[joint];
        // The offset is in the parent's space, so the parent's place and turn must be final for
        // this pass.
        places[joint] = j.Parent < 0 ? j.Position : places[j.Parent] + Vector3.Transform(j.Position, turned[j.Parent]);
        turned[joint] = Quaternion.Normalize(turn * rest[joint]);
        done[joint] = true;
    }

    void Arm(string side, int sign, Quaternion chest, Quaternion pelvis)
    {
        // Control values are the same for both sides; mirroring X here makes them point outwards
        // on either.
        Vector3 Out(Vector3 v) => new(v.X * sign, v.Y, v.Z);
        int shoulder = rig["Shoulder_" + side], elbow = rig["Elbow_" + side], wrist = rig["Wrist_" + side], scapula = rig["Scapula_" + side];

        // What is asked for stands in the upright figure's measure and goes along with the chest, or with the hips.
        var asked = Out(Three("hand" + side));
        // The asked place is taken relative to the resting chest and carried along by the bent
        // one. The same is done with the hips, and "lap" blends from chest at 0 to hips at 1.
        var byChest = places[rig["Chest_M"]] + Vector3.Transform(asked - rig.PlaceOf("Chest_M"), chest);
        var byHips = places[rig["Root_M"]] + Vector3.Transform(asked - rig.PlaceOf("Root_M"), pelvis);
        float lap = Number("lap" + side);
        var goal = Vector3.Lerp(byChest, byHips, lap);
        var frame = Quaternion.Slerp(chest, pelvis, lap);

        // The shoulder goes up with a raised arm.
        float raised = Math.Clamp((asked.Y - 1.50f) / .42f, 0, 1), forward = Math.Clamp(asked.Z / .4f, 0, 1);
        // A hand asked for at height 1.71 gives raised = .21 / .42 = .5 and so adds 8.5 to the
        // shrug; from 1.92 upwards the full 17 is added.
        float up = Number("shrug" + side) + raised * 17, front = Number("shrug" + side, 1) + forward * 8;
        Place(scapula, chest * Rig.Euler(0, -front * sign, up * sign));

        // Reach needs the shoulder's place, which depends on the scapula placed just before.
        places[shoulder] = places[scapula] + Vector3.Transform(rig.Joints[shoulder].Position, turned[scapula]);
        float upper = rig.Joints[elbow].Position.Length(), fore = rig.Joints[wrist].Position.Length();
        // Elbows lean outwards, down and back unless "elbow" swivels them.
        var pole = Vector3.Transform(Out(new(.62f, -.62f, -.58f)), frame);
        var (bend, end) = Reach(places[shoulder], goal, upper, fore, pole, Number("elbow" + side) * sign, .035f);

        Lead(shoulder, bend - places[shoulder], elbow, end - bend, -1);
        places[elbow] = bend;
        places[wrist] = end;
        done[shoulder] = done[elbow] = done[wrist] = true;
        Hand(side, sign, frame, elbow, wrist);
    }

    /// <summary>
    /// Needs the arm already led, as it starts from the elbow's turn and the line from elbow to
    /// wrist. natural is the hand with an unbent wrist.
    /// </summary>
    void Hand(string side, int sign, Quaternion frame, int elbow, int wrist)
    {
        var natural = Quaternion.Normalize(turned[elbow] * rig.Joints[wrist].Rotation);
        var fore = Vector3.Normalize(places[wrist] - places[elbow]);
        int swing = Controls.Find("swing" + side).At, twist = Controls.Find("twist" + side).At;
        if (aims)
        {
            (pose[swing], pose[swing + 1]) = Swing(Asked("tip"), natural, fore, sign);
            // Twist is measured on the hand after its swing, so the swing has to be stored first.
            pose[twist] = Twist(Asked("palm"), Bent(natural, pose[swing], pose[swing + 1]), sign);
        }
        float angle = pose[twist] * sign;
        var hand = Bent(natural, pose[swing], pose[swing + 1]);
        // The local axis runs along the hand, so this rolls the palm without changing where the
        // hand points.
        turned[wrist] = Quaternion.Normalize(hand * Quaternion.CreateFromAxisAngle(new(-sign, 0, 0), angle));
        // Half of the turn happens in the forearm.
        turned[elbow] = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(fore, angle * .5f) * turned[elbow]);
        // Fingers hang on the finished wrist turn, so they come last.
        Fingers(side);

        Vector3 Asked(string control)
        {
            var v = Three(control + side);
            return Vector3.Transform(new(v.X * sign, v.Y, v.Z), frame);
        }
    }

    /// <summary>
    /// y and z form an axis scaled by its angle in radians: (0, .3, .4) turns by .5 about (0, .6,
    /// .8). Tiny angles are left out to avoid dividing by zero.
    /// </summary>
    static Quaternion Bent(Quaternion hand, float y, float z)
    {
        float angle = MathF.Sqrt(y * y + z * z);
        return angle < 1e-5f ? hand : hand * Quaternion.CreateFromAxisAngle(new Vector3(0, y, z) / angle, angle);
    }

    static (float, float) Swing(Vector3 tip, Quaternion natural, Vector3 fore, int sign)
    {
        // The length of the wish is its strength: zero leaves the wrist natural, 1 or more follows
        // it fully.
        float weight = MathF.Min(tip.Length(), 1);
        if (weight < .01f)
            return default;
        var along = Vector3.Transform(new(-sign, 0, 0), natural);
        // The limit is measured from the forearm, not from the natural hand, and holds for the
        // blended direction.
        var wanted = Limit(fore, Vector3.Normalize(Vector3.Lerp(along, Vector3.Normalize(tip), weight)), 78);
        var axis = Vector3.Cross(along, wanted);
        float sin = axis.Length();
        if (sin < 1e-5f)
            return default;
        // Moved into the hand's own space, the axis is square to the hand's X, so its X part is
        // zero and two numbers carry the whole swing.
        axis = Vector3.Transform(axis / sin, Quaternion.Conjugate(natural)) * MathF.Atan2(sin, Vector3.Dot(along, wanted));
        return (axis.Y, axis.Z);
    }

    static float Twist(Vector3 palm, Quaternion hand, int sign)
    {
        float weight = MathF.Min(palm.Length(), 1);
        Vector3 along = Vector3.Transform(new(-sign, 0, 0), hand), now = Vector3.Transform(new(0, 0, -sign), hand);
        // Only the part of the wish square to the hand can be met by rolling it. If almost nothing
        // is left, the palm has no defined angle and stays as it is.
        palm -= along * Vector3.Dot(palm, along);
        if (weight < .01f || palm.LengthSquared() < 1e-4f)
            return 0;
        // Signed angle about the hand's length, from -pi to pi. Above 2.35 the long way round is
        // taken: 3.0 becomes about -3.28.
        float angle = MathF.Atan2(Vector3.Dot(Vector3.Cross(now, palm), along), Vector3.Dot(now, palm)) * sign;
        // An arm turns further inwards than outwards.
        return (angle > 2.35f ? angle - MathF.Tau : angle) * weight;
    }

    void Fingers(string side)
    {
        int at = Controls.Find("fingers" + side).At;
        for (int finger = 0; finger < 5; finger++)
            for (int joint = 1; joint <= 3; joint++)
            {
                // Joints run from 1 to 3 because each reads its parent's turn. The place is simply
                // the parent's, as Turns is built from turned alone.
                int i = rig[AvatarRig.Fingers[finger] + "Finger" + joint + "_" + side];
                var curl = Curl(finger, joint, pose[at + finger], pose[at + 5]);
                places[i] = places[rig.Joints[i].Parent];
                turned[i] = Quaternion.Normalize(turned[rig.Joints[i].Parent] * rig.Joints[i].Rotation * curl);
                done[i] = true;
            }
    }

    static Quaternion Curl(int finger, int joint, float bent, float spread)
    {
        // Finger 0 has bends of its own about two axes; the others share one table by joint.
        if (finger == 0)
            return joint switch
            {
                1 => Rig.Euler(0, -24 * bent, 26 * bent - 12 * spread),
                2 => Rig.Euler(0, -18 * bent, 18 * bent),
                _ => Rig.Euler(0, -14 * MathF.Max(bent, 0), 10 * bent),
            };
        ReadOnlySpan<float> full = [62, 74, 52];
        // Only the first joint spreads. At spread 1 fingers 1 to 4 go aside by 9.8, 2.8, -4.2 and
        // -11.2, fanning out from a line between the second and third.
        float aside = joint == 1 ? (2.4f - finger) * 7 * spread : 0;
        return Rig.Euler(0, -full[joint - 1] * bent, -aside);
    }

    float Rise(string side)
    {
        // Runs from the same toe pivot that Leg rolls over to the ankle, so body and foot agree on
        // the height. Rolling on the heel gives no rise.
        var way = rig.PlaceOf("Ankle_" + side) - rig.PlaceOf("Toes_" + side) with { Y = .012f };
        return MathF.Max(Vector3.Transform(way, Rig.Euler(MathF.Max(Number("sole" + side), 0), 0, 0)).Y - way.Y, 0);
    }

    void Leg(string side, int sign, Quaternion spin, Vector3 lift, Quaternion pelvis)
    {
        int hip = rig["Hip_" + side], knee = rig["Knee_" + side], ankle = rig["Ankle_" + side], toes = rig["Toes_" + side];
        places[hip] = places[rig["Root_M"]] + Vector3.Transform(rig.Joints[hip].Position, turned[rig["Root_M"]]);

        Vector3 offset = Three("foot" + side), sole = Three("sole" + side);
        offset.X *= sign;
        var aside = Rig.Euler(0, sole.Y * sign, 0);
        var pitch = Rig.Euler(sole.X, 0, sole.Z * sign);
        // The foot rolls over its toes or over its heel.
        Vector3 flat = rig.PlaceOf("Ankle_" + side), pivot = sole.X > 0 ? rig.PlaceOf("Toes_" + side) with { Y = .012f } : new(flat.X, 0, flat.Z - .035f);
        // How far the ankle travels when the foot rolls about the pivot; zero without a roll.
        var rolled = pivot - flat + Vector3.Transform(flat - pivot, pitch);
        var goal = Vector3.Transform(flat + offset + Vector3.Transform(rolled, aside), spin) + lift;

        float upper = rig.Joints[knee].Position.Length(), lower = rig.Joints[ankle].Position.Length();
        var ahead = Quaternion.Slerp(spin * Rig.Euler(0, sole.Y * sign * .7f, 0), pelvis, .5f);
        var pole = Vector3.Transform(new(.10f * sign, 0, 1), ahead);
        // Once the pelvis leans more than 60 degrees from upright, forward alone is no good guide,
        // so the knees are also drawn upwards.
        if (Vector3.Transform(Vector3.UnitY, pelvis).Y < .5f)
            pole += Vector3.UnitY;
        var (bend, end) = Reach(places[hip], goal, upper, lower, pole, -Number("knee" + side) * sign, .008f);
        Lead(hip, bend - places[hip], knee, end - bend, 1);
        places[knee] = bend;
        places[ankle] = end;
        var foot = spin * aside * pitch;
        turned[ankle] = Quaternion.Normalize(foot * rest[ankle]);
        done[hip] = done[knee] = done[ankle] = true;

        // 1 on the ground and 0 from .05 up. A grounded foot bends its toes back by the roll, so
        // that they stay flat while the heel lifts.
        float ground = Math.Clamp(1 - (offset.Y + lift.Y) / .05f, 0, 1);
        Place(toes, foot * Rig.Euler(-MathF.Max(sole.X, 0) * ground, 0, 0));
    }

    /// <summary>Where the middle joint and the end go. Near its full length a limb gives way softly instead of snapping straight.</summary>
    static (Vector3 Middle, Vector3 End) Reach(Vector3 from, Vector3 to, float upper, float lower, Vector3 pole, float swivel, float give)
    {
        var way = to - from;
        float distance = way.Length(), whole = upper + lower, soft = whole * give;
        var along = distance > 1e-5f ? way / distance : -Vector3.UnitY;
        // The curve starts at whole - soft without a jump and only nears the full length. With
        // whole = .5 and give = .035, a goal .5 away puts the end at about .494.
        if (distance > whole - soft)
            distance = whole - soft * MathF.Exp(-(distance - whole + soft) / soft);
        // Two unequal bones can't fold to nothing; the floor keeps the triangle possible and the
        // division below away from zero.
        distance = MathF.Max(distance, MathF.Abs(upper - lower) + .02f);
        // Only the pole's part square to the limb decides where the middle joint bends to;
        // forwards is taken if there is none.
        var aside = pole - along * Vector3.Dot(pole, along);
        aside = aside.LengthSquared() > 1e-6f ? Vector3.Normalize(aside) : Vector3.UnitZ;
        aside = Vector3.Transform(aside, Quaternion.CreateFromAxisAngle(along, swivel * MathF.PI / 180));
        // Law of cosines: a is the way along the line to below the middle joint, h its distance
        // from the line. Two bones of .25 spanning .4 give a = .2 and h = .15.
        float a = (upper * upper - lower * lower + distance * distance) / (2 * distance);
        float h = MathF.Sqrt(MathF.Max(upper * upper - a * a, 0));
        return (from + along * a + aside * h, from + along * distance);
    }

    /// <summary>Turns two bones so that they point along the given ways, with the hinge between them square to both.</summary>
    void Lead(int first, Vector3 one, int second, Vector3 two, int hinge)
    {
        var normal = Vector3.Cross(one, two);
        // A straight limb has no bending plane, so the hinge keeps its direction from rest.
        normal = normal.LengthSquared() > 1e-9f ? Vector3.Normalize(normal) : Vector3.Transform(new(0, 0, hinge), rest[first]);
        // The second bone ends at the joint listed right after it, so the rig must keep wrist
        // after elbow and ankle after knee.
        int third = second + 1;
        turned[first] = Quaternion.Normalize(FromTo(RestWay(first, second), Vector3.Transform(new(0, 0, hinge), rest[first]), one, normal) * rest[first]);
        turned[second] = Quaternion.Normalize(FromTo(RestWay(second, third), Vector3.Transform(new(0, 0, hinge), rest[second]), two, normal) * rest[second]);
    }

    static Vector3 RestWay(int from, int to) => rig.Joints[to].World.Translation - rig.Joints[from].World.Translation;

    /// <summary>
    /// Undoes the first frame, then applies the second: the right-hand factor of a quaternion
    /// product acts first.
    /// </summary>
    static Quaternion FromTo(Vector3 a0, Vector3 n0, Vector3 a1, Vector3 n1) => Frame(a1, n1) * Quaternion.Conjugate(Frame(a0, n0));

    /// <summary>
    /// The turn that takes X onto along and Z as near to normal as it can be. The two must not be
    /// parallel, or Z has no length to normalize.
    /// </summary>
    static Quaternion Frame(Vector3 along, Vector3 normal)
    {
        var x = Vector3.Normalize(along);
        var z = Vector3.Normalize(normal - x * Vector3.Dot(normal, x));
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    static Quaternion Swing(Vector3 from, Vector3 to)
    {
        var axis = Vector3.Cross(from, to);
        float sin = axis.Length(), cos = Vector3.Dot(from, to);
        return sin < 1e-6f ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(axis / sin, MathF.Atan2(sin, cos));
    }

    /// <summary>No further from the axis than that many degrees.</summary>
    static Vector3 Limit(Vector3 axis, Vector3 wanted, float most)
    {
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(axis, wanted), -1, 1)) * 180 / MathF.PI;
        // Swings only part of the way: at 120 degrees with a limit of 78 the share is .65. Both
        // vectors must have length 1.
        return angle <= most ? wanted : Vector3.Transform(axis, Quaternion.Slerp(Quaternion.Identity, Swing(axis, wanted), most / angle));
    }
}
