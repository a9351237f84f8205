using System;
using System.Numerics;

/// <summary>Keeps a small sign at the end of a text in the scene: there is a voice to hear.</summary>
public class KeyWordPlayIcon : Behaviour
{
    public SceneObject icon, iconShadow;
    public Vector3 iconOffset, iconOffsetTruncated, shadowOffset;
    public WorldLabel tmp;

    /// <summary>At the last letter, not at the corner of all of them.</summary>
    public bool needRightBottom;

    void LateUpdate() => SetIconPos(tmp);

    void SetIconPos(WorldLabel text)
    {
        if (icon == null || text == null)
            return;
        var place = Vector3.Zero;
        var letters = text.Layout.Characters;
        if (letters.Length > 0)
        {
            float right = float.MinValue, top = float.MinValue, bottom = float.MaxValue;
            foreach (ref readonly var letter in letters)
                (right, top, bottom) = (MathF.Max(right, letter.TopRight.X), MathF.Max(top, letter.TopRight.Y), MathF.Min(bottom, letter.BottomRight.Y));
            var last = letters[^1];
            bool isCut = last.Index + last.Length < text.Text.Length;
            place = !needRightBottom ? new(right, top, 0) : isCut ? new Vector3(right, bottom, 0) + iconOffsetTruncated : last.TopRight;
        }
        icon.Transform.LocalPosition = place + iconOffset;
    }
}
