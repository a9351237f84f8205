/*
 * Shows the avatar of a status post without making bubbles or a sequence for it: LoadStatePost has
 * the base class make the avatar and then shows it. The overrides hand over the post's user,
 * outfit and effects, and the couple view takes all of this on unchanged.
 */
using System;

/// <summary>Somebody with a status.</summary>
public class SquareStatePostView : SquareAvatarView
{
    public SquareStatePostView(SquareStatePostInfo item, Transform parent, SquareMdu squareMdu) : base(item, parent, squareMdu, "StatePost-")
    {
        SquareStatePostInfo = item;
        _avatarRoot = Below(RootObject.Transform, "Avatar-" + item.UniqueId);
    }

    public SquareStatePostInfo SquareStatePostInfo { get; }

    protected override string UserId => SquareStatePostInfo.UserId;
    protected override Equipments Outfit => SquareStatePostInfo.DressData;
    protected override EffectStack[] EffectStacks => SquareStatePostInfo.EffectStacks;
    protected override bool IsBot => false;
    protected override string FocusNode => "";
    protected override bool KnowsPlace => false;

    public void LoadStatePost(Action<bool> onComplete)
    {
        bool Stand()
        {
            // The avatar may be gone by the time the callback comes; the caller then gets false.
            if (AvatarObject == null)
                return false;
            ShowAvatar();
            return true;
        }
        // Where MakeAvatar returns false, the caller hears of the failure from here.
        if (!MakeAvatar(() => onComplete(Stand()), () => onComplete(false)))
            onComplete(false);
    }
}

/// <summary>Two people with a status. The partner isn't shown yet.</summary>
public class SquareCoupleView(SquareStatePostInfo item, Transform parent, SquareMdu squareMdu) : SquareStatePostView(item, parent, squareMdu)
{
    /// <summary>They have no plate.</summary>
    public void SetNameBubbleActive(bool isShow) { }
}
