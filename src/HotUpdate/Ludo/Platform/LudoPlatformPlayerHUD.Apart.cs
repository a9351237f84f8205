using System;
using System.Collections.Generic;
using System.Linq;

// Who speak at once can all be read, side by side.
public partial class LudoPlatformPlayerHUD
{
    const float Gap = 10, Haste = 12;

    /// <summary>Whoever has spoken last is the last one.</summary>
    static readonly List<LudoPlatformPlayerHUD> speaking = [];

    /// <summary>Over the head, and how far the others push it from there.</summary>
    float place, aside;

    float Width => chatBubble.SceneObject.ActiveSelf ? chatBubble.rectTransform.Size.X : nameBgImage.Rect.Size.X;

    void OnDisable() => speaking.Remove(this);

    float Beside(float room)
    {
        room -= 2 * Edge;
        int index = speaking.IndexOf(this);
        // There is room for the latest ones.
        while (index > 0 && speaking.Sum(one => one.Width + Gap) - Gap > room)
        {
            speaking[0].HideMessage();
            index--;
        }
        float pushed = 0;
        if (index >= 0)
        {
            LudoPlatformPlayerHUD[] row = [.. speaking.OrderBy(one => one.place)];
            pushed = Apart([.. row.Select(one => (one.place, one.Width))], room)[Array.IndexOf(row, this)] - place;
        }
        aside += (pushed - aside) * Math.Min(1, Haste * Time.Delta);
        return place + aside;
    }

    /// <summary>As close to their places as they can stand without touching.</summary>
    /// <param name="row">From left to right: the middle of each, and how wide it is.</param>
    /// <param name="room">Around 0.</param>
    public static float[] Apart((float At, float Wide)[] row, float room)
    {
        float[] fromLeft = Push(Push([.. row.Select(one => one.At)], 1), -1), fromRight = Push(Push([.. row.Select(one => one.At)], -1), 1);
        return [.. fromLeft.Zip(fromRight, static (one, other) => (one + other) / 2)];

        float[] Push(float[] at, int way)
        {
            float free = -room / 2;
            for (int k = 0; k < at.Length; k++)
            {
                int i = way > 0 ? k : at.Length - 1 - k;
                float middle = Math.Max(at[i] * way, free + row[i].Wide / 2);
                at[i] = middle * way;
                free = middle + row[i].Wide / 2 + Gap;
            }
            return at;
        }
    }
}
