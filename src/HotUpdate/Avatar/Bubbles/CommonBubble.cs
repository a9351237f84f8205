/*
 * Gives BubbleHolder the two things that depend on this avatar: the point where bubbles stand and
 * the kinds it can make.
 */
using System.Numerics;
using App.Modules.Common.Player.Bubble;

namespace App.Modules.Common.Player;

/// <summary>The few bubbles of an avatar that is one among others.</summary>
public class CommonBubble(SceneObject root, SceneObject pivotNode) : BubbleHolder(root)
{
    const float Height = 1.2f;

    /// <summary>
    /// Read anew at each call, so it follows a moving node.
    /// </summary>
    public override Vector3 GetBubblePivot() =>
        pivotNode != null ? pivotNode.Transform.Position : m_GameObjet.Transform.Position + Vector3.UnitY * Height;

    /// <summary>
    /// Null for a kind not listed, such as Picture.
    /// </summary>
    protected override BaseBubble CreateBubbleByType(BubbleType type) => type switch
    {
        BubbleType.PlayerName => new BubblePlayerName(),
        BubbleType.SmallInteraction => new BubbleSmallInteraction(),
        BubbleType.FieldTheme => new BubbleFieldTheme(),
        _ => null,
    };
}
