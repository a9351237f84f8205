/*
 * Shows the text of a post in a view that can be unfolded. Each update passes on the folded state,
 * then the text, then the position.
 */
using System.Numerics;

namespace App.Modules.Common.Player.Bubble;

public class BubbleText : BaseBubble
{
    BubbleTextMono view;

    protected override void Init()
    {
        Make(BubbleConfig.TextPath);
        view = m_GameObjet.GetOrAdd<BubbleTextMono>();
        view.Init(Unfold);
    }

    public override void UpdateContent(BubbleInfo bubbleInfo)
    {
        base.UpdateContent(bubbleInfo);
        view.SetTheFoldedShow(IsCurFolded());
        var provider = bubbleInfo.contentProvider;
        // Other types, or a post without data, leave the view's text untouched.
        if (provider?.GetContentType() == PostDataType.Text && provider.GetContentData() != null)
            view.SetText(PostContent.Read<PostIdeaModel>(provider)?.ContentText);
        view.SetLocalPositionY(0);
        if (bubbleInfo.OriginModule == BubbleModuleEnum.AR)
            view.Transform.LocalScale = new(1.5f);
    }

    /// <summary>
    /// Before Init there is no view to measure.
    /// </summary>
    public override Vector2 GetSize() => view == null ? base.GetSize() : view.GetSize();
}
