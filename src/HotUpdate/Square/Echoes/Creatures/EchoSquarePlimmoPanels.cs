/*
 * Fills the views of a creature that came with the echoes: the panel beside it, its card and its
 * entry among those who answered. What each may reveal follows from a stage that
 * EchoSquarePlimmoHelper works out from the clock. The focus panel asks GetGlimpse, the card and
 * the entry ask GetStage, so they can differ at the same moment. The stage is read once in
 * SetData, so a view that stays open keeps it until SetData runs again.
 */
using static EchoSquarePlimmoHelper;

namespace KivoroFramework;

/// <summary>Beside the creature: whose echoes brought it, and what is known of it.</summary>
public class EchoSquarePlimmoFocusPanel : SquareBasePanel<APP.EchoSquarePlimmoFocusPanelRef, EchoSquarePlimmoFocusNode>
{
    public override void OnAwake()
    {
        base.OnAwake();
        // CurrentNode is looked up at the click and not now, and a click without a node does
        // nothing.
        viewRef.BtnReturn.OnClick.Add(() => CurrentNode?.PopToEchoSquareWaitInputNode());
        viewRef.BtnTitle.OnClick.Add(() => CurrentNode?.ShowEchoSquareDetailPanel());
        viewRef.BtnAvatarGroup.OnClick.Add(() => CurrentNode?.ShowEchoSquareDetailPanel());
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var header = new EchoHeader
        {
            Title = viewRef.TxtTitleName, Groups = viewRef.Groups, NumItem = viewRef.NumItem, AvatarGroup = viewRef.AvatarGroup, HeadShot = viewRef.HeadShot,
        };
        header.Hide();
        header.ShowTitle(SquareMdu.Model.EchoHostShowOffInfo?.NickName);
        header.ShowFaces(SquareMdu.Model.LatestProfileList, SquareMdu.Model.EchoTotalNum, SquareMdu.Model.EchoSquarePlimmoInfo);
        if (CurrentNode?.CurPlimmoInfo is { } creature)
            viewRef.TxtName.Text = NameOf(creature, GetGlimpse(creature));
        // Comes after the name is set, so that the layout is worked out with the new text.
        Layout.Rebuild(viewRef.NameArea);
    }
}

/// <summary>The creature on a card, for whose post it came. The button leads to all creatures.</summary>
public class EchoSquarePlimmoDetailPanel : UIPanelViewRef<APP.EchoSquarePlimmoDetailPanelRef>
{
    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnClose.onClick = () => Close();
        viewRef.BtnSee.OnClick.Add(() =>
        {
            EchoSquareBusinessTrackHelper.OnClickToSeeBtn();
            NativeUtil.OpenPlimmo(null);
            Close();
        });
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The first argument has to be a creature. With anything else, or with none, the card
        // isn't filled and its showing isn't tracked.
        if (args is not [SquarePlimmoInfo creature, ..])
            return;
        var stage = GetStage(creature);
        Show(creature, stage, viewRef.ImgPlimmoBg, viewRef.ImgPlimmo);
        // The watermark waits for Unlocked, while the grade shows from Unlocking on; a locked
        // creature has neither.
        viewRef.ImgWatermark.SceneObject.SetActive(stage == Stage.Unlocked);
        viewRef.ImgLevel.SceneObject.SetActive(stage != Stage.Locked);
        // The var pattern matches null as well and only names the result, so the null check after
        // it is what covers a missing label.
        if (viewRef.ImgLevel.SceneObject.GetInChildren<Label>(true) is var grade && grade != null)
            grade.Text = creature.Rarity;
        viewRef.ImgLoading.SetActive(false);
        EchoSquareBusinessTrackHelper.ShowEchoSquarePlimmoDetailPanel();
    }
}

/// <summary>The creature among those who answered.</summary>
public class EchoPlimmoDetailItem : UIItemViewRef<APP.EchoPlimmoDetailItemRef>
{
    public void SetData(SquarePlimmoInfo creature)
    {
        var stage = GetStage(creature);
        viewRef.TxtName.Text = NameOf(creature, stage);
        Show(creature, stage, viewRef.ImgBg, viewRef.ImgProfile);
        // The handler keeps the creature this entry was filled with. The card works out the stage
        // anew when it opens, so it may show more than the entry did.
        viewRef.BtnCheck.OnClick.Add(() =>
        {
            UIManager.Instance.ShowUI(UIType.EchoSquarePlimmoDetailPanel, creature);
            UIManager.Instance.CloseUI(UIType.EchoSquareDetailPanel);
        });
    }
}
