/*
 * Switches a bubble's part between its folded and its normal object, exactly one of them active
 * when both are set. Subclasses add their content and wire their buttons through SetClick.
 */
using System;

namespace App.Modules.Common.Player.Bubble;

/// <summary>The part of a bubble's template that has a folded and an open look.</summary>
public abstract class FoldingView : Behaviour
{
    public SceneObject theFoldGo, theNormalGo;

    public void SetTheFoldedShow(bool isFolded)
    {
        if (theFoldGo != null)
            theFoldGo.SetActive(isFolded);
        if (theNormalGo != null)
            theNormalGo.SetActive(!isFolded);
    }

    protected static void SetClick(Button button, Action click)
    {
        if (button == null)
            return;
        // Init may run again on the same button, so the former action goes first; a null click
        // leaves none.
        button.OnClick.RemoveAll();
        if (click != null)
            button.OnClick.Add(click);
    }
}

public class BubbleSmallEventMono : FoldingView;

public class BubbleSmallTextMono : FoldingView;

public class BubbleSmallInteractionMono : FoldingView;

public class BubbleInteractionMono : FoldingView
{
    public Button theShowBtn;

    public void Init(Action showBtnClick) => SetClick(theShowBtn, showBtnClick);
}
