/*
 * Shows the interaction prefab, whose view gets Unfold as its callback in Init and the current
 * folded state at each update, so Init must come first.
 */
namespace App.Modules.Common.Player.Bubble;

public class BubbleInteraction : BaseBubble
{
    BubbleInteractionMono view;

    protected override void Init()
    {
        Make(BubbleConfig.InteractionPath);
        view = m_GameObjet.GetOrAdd<BubbleInteractionMono>();
        view.Init(Unfold);
    }

    public override void UpdateContent(BubbleInfo bubbleInfo)
    {
        base.UpdateContent(bubbleInfo);
        view.SetTheFoldedShow(IsCurFolded());
    }

    public void ClickCurrCtr() { }
}
