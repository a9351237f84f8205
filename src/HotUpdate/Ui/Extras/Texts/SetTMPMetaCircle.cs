/*
 * Lays a name along a circle and carries the rest over to a second and third label where
 * neighbouring circles overlap. LateUpdate compares text and distances with those of the last
 * layout and rebuilds only on a change: Bend sets up a label's circle, and GoOn finds the cut and
 * fills the next label. The order matters, as the second label must have its text before it can be
 * cut for the third. The icons are placed anew every frame from the finished layouts.
 */
using System;
using System.Numerics;

/// <summary>
/// A name on the ground around its owner. Where it would run into the next circle it goes on there, and once more on a third one.
/// </summary>
public class SetTMPMetaCircle : Behaviour
{
    const int Queue = 2800;
    const float QuarterTurn = 1.57f;

    public Transform icon, eventIcon;
    public WorldLabel tmp, tmp1, tmp2;
    public float iconOffset = 0.04f, singleCharacterOffset, spaceCoff = 1, rotOffset;

    /// <summary>Negative for a text that is read from outside.</summary>
    public float radius;
    public bool enableCircle = true, enableIntersect = true, enableNameIconPos, isCrowd;
    public Color fontColor = Color.White;

    /// <summary>
    /// The text and the distances of the last layout. Circles that move together keep their
    /// distances and cost no new layout; a change of radius, spacing or fontColor alone waits for
    /// the next one.
    /// </summary>
    string laidOut;
    Vector3 second, third;

    void Awake()
    {
        foreach (var layer in new[] { tmp, tmp1, tmp2 })
            if (layer != null)
                layer.OwnMaterial.RenderQueue = Queue;
    }

    void LateUpdate()
    {
        if (tmp == null || tmp1 == null || tmp2 == null || tmp.Text == "")
            return;
        Vector3 toSecond = tmp1.Transform.Position - tmp.Transform.Position, toThird = tmp2.Transform.Position - tmp1.Transform.Position;
        if (laidOut != tmp.Text || second != toSecond || third != toThird)
        {
            (laidOut, second, third) = (tmp.Text, toSecond, toThird);
            Bend(tmp, enableNameIconPos ? rotOffset + singleCharacterOffset * 0.5f : rotOffset);
            GoOn(tmp, tmp1, isCrowd);
            GoOn(tmp1, tmp2, false);
            tmp.Color = tmp1.Color = tmp2.Color = fontColor;
        }
        foreach (var layer in new[] { tmp, tmp1, tmp2 })
            PlaceIcons(layer);
    }

    void Bend(WorldLabel layer, float turn)
    {
        var circle = layer.Circle;
        circle.On = enableCircle;
        circle.Radius = radius;
        circle.Spacing = spaceCoff;
        circle.Turn = turn;
        circle.IconPlaces = !enableNameIconPos;
        circle.NameIconPlace = enableNameIconPos;
        circle.IconOffset = iconOffset;
        // Lifts the cut of the last layout, so that FindCut sees the whole text again.
        circle.Cuts = false;
        layer.Rearrange();
    }

    /// <summary>
    /// Moves the part of the text from the cut onwards into the next label. The first label keeps
    /// its full text and only gets a cut, which is why tmp.Text can still be compared with laidOut.
    /// </summary>
    void GoOn(WorldLabel from, WorldLabel to, bool crowd)
    {
        int cut = enableIntersect ? FindCut(from, to.Transform.Position) : -1;
        // A name that holds the '#' mark is cut one character earlier.
        if (cut > 0 && tmp.Text.Contains('#'))
            cut--;
        // In a crowd a single character is not left behind alone: the whole text goes to the next
        // circle.
        if (crowd && cut == 1)
            cut = 0;
        if (cut < 0)
        {
            // No overlap, so the next label is emptied. An empty label has no characters to cut,
            // and so the third one is emptied too.
            to.Text = "";
            return;
        }
        cut = WordStart(from, cut);
        // Characters are counted in the layout, which may differ from positions in the string;
        // Index leads back to the string.
        to.Text = from.Text[from.Layout.Characters[cut].Index..];
        from.Circle.Cuts = true;
        from.Circle.CutAt = cut;
        from.Rearrange();
        Bend(to, TurnOf(from.Transform, to.Transform));
    }

    // The first character inside the next circle.
    int FindCut(WorldLabel from, Vector3 next)
    {
        var all = from.Layout.Characters;
        // The radius is negative for a text read from outside, so -radius is the circle's real
        // size. With a positive radius no distance is small enough and no cut is found.
        for (int i = 0; i < all.Length; i++)
            if (Vector3.Distance(from.Transform.ToWorldPoint(all[i].Center), next) < -radius)
                return i;
        return -1;
    }

    // Marks stay with their letters, and words in one piece.
    static int WordStart(WorldLabel label, int cut)
    {
        var all = label.Layout.Characters;
        while (cut > 0 && all[cut].IsMark)
            cut--;
        int before = -1;
        // Looks for the two spaces around the cut. In "ab cd ef" a cut at 4 lies between the
        // spaces at 2 and 5, and 'd' is a letter, so the cut moves to 2 and "cd" goes over whole.
        // Without a space on both sides, or an ASCII letter at the word's end, the cut stays.
        for (int i = 0; i < all.Length; i++)
        {
            if (all[i].Code != ' ')
                continue;
            if (before >= 0 && before < cut && cut < i && char.IsAsciiLetter((char)all[i - 1].Code))
                return before;
            before = i;
        }
        return cut;
    }

    /// <summary>Where the second circle leaves the first.</summary>
    float TurnOf(Transform from, Transform to)
    {
        var way = to.Position - from.Position;
        float length = way.Length();
        var direction = length > 1e-5f ? way / length : Vector3.Zero;
        var right = from.Right;
        float side = MathF.Acos(Math.Clamp(Vector3.Dot(direction, right), -1, 1));
        // Acos gives only angles from 0 to half a turn; the cross product on the ground plane
        // tells on which side of right the other circle lies.
        if (direction.Z * right.X - direction.X * right.Z < 0)
            side = -side;
        // Circles of equal size meet at an angle from the line between their centres whose cosine
        // is half the distance over the radius. With a radius of -1, a distance of 1 and the next
        // circle straight to the right, this is 1.57 - 2.09 + 0, about -0.52, less
        // singleCharacterOffset. Clamping keeps Acos defined for circles too far apart to meet.
        return QuarterTurn - MathF.Acos(Math.Clamp(length / 2 / radius, -1, 1)) + side - singleCharacterOffset;
    }

    void PlaceIcons(WorldLabel layer)
    {
        foreach (ref readonly var character in layer.Layout.Characters)
        {
            var held = character.Code switch
            {
                '@' when enableNameIconPos => icon,
                '#' when !enableNameIconPos => icon,
                '&' when !enableNameIconPos => eventIcon,
                _ => null,
            };
            // The layout's X and Y become X and Z, as the text lies on the ground; the height is
            // the label's own.
            if (held != null)
                held.Position = layer.Transform.Position + new Vector3(character.Center.X, 0, character.Center.Y);
        }
    }
}
