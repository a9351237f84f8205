/*
 * Holds the bubbles above one avatar and decides which kinds it can have. BubbleHolder keeps the
 * list, while this class supplies the factory, the pivot and the final setup of a new bubble.
 * Alpha and clickability go through one canvas group and so affect the whole canvas at once.
 */
using System.Numerics;
using App.Modules.Common.Player.Bubble;

namespace App.Modules.Common.Player;

/// <summary>All that a user's avatar shows of its posts.</summary>
public class PlayerBubble : BubbleHolder
{
    const string Page = "PageAR";
    const float Height = 2.4f;

    readonly CanvasGroup _canvasGroup;

    public PlayerBubble(SceneObject parent) : base(parent)
    {
        m_GameObjet.Transform.LocalScale = Vector3.One;
        m_GameObjet.Transform.LocalPosition = Vector3.Zero;
        m_BubbleCanvas.Transform.LocalPosition = Vector3.Zero;
        _canvasGroup = m_BubbleCanvas.Get<CanvasGroup>();
    }

    public void SetCamera(Camera ca) => CurrCamera = ca;

    public void SetBubbleActive(bool active)
    {
        if (m_GameObjet != null)
            m_GameObjet.SetActive(active);
    }

    public void SetBubblesAlpha(float alpha) => _canvasGroup.Alpha = alpha;
    /// <summary>
    /// When false, taps go through to whatever lies behind.
    /// </summary>
    public void SetBubblesClickable(bool bubbleClickable) => _canvasGroup.BlocksRaycasts = bubbleClickable;

    public void UpdatePlayerName(BubbleInfo bubbleInfo)
    {
        // Updates a plate that is already there; without one, nothing is created.
        if (_bubbles.Find(b => b.BubbleType == BubbleType.PlayerName) is not BubblePlayerName plate)
            return;
        plate.UpdateContent(bubbleInfo);
        plate.Show(true);
    }

    /// <summary>
    /// A point 2.4 units up in the root's own space, so it follows the avatar's turn and scale.
    /// </summary>
    public override Vector3 GetBubblePivot() => Vector3.Transform(Vector3.UnitY * Height, GetRoot().Transform.LocalToWorld);

    protected override bool Stays(IBubble bubble) => bubble.BubbleType == BubbleType.Arrow;

    /// <summary>
    /// Gives null for a type not listed, Arrow among them.
    /// </summary>
    protected override BaseBubble CreateBubbleByType(BubbleType type) => type switch
    {
        BubbleType.PlayerName => new BubblePlayerName(),
        BubbleType.SmallInteraction => new BubbleSmallInteraction(),
        BubbleType.Text => new BubbleText(),
        BubbleType.Picture => new BubblePicture(),
        BubbleType.Interaction => new BubbleInteraction(),
        BubbleType.Event => new BubbleEvent(),
        _ => null,
    };

    protected override void Made(BaseBubble bubble)
    {
        // Replaces the 1.2 that BubbleEvent sets in its Init.
        if (bubble is BubbleEvent)
            bubble.SetBubbleScale(Vector3.One);
        bubble.SetFromPage(Page);
    }
}
