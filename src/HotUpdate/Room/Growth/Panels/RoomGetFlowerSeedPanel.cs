/*
 * Shows a seed reward after a short delay and merges further seeds that arrive while it is open.
 * SetData adds up the counts in _seedItems, broadcasts them and lets ShowSeeds draw either one
 * large flower or a list of cells. A filled _seedItems is the sign that the panel is already open,
 * so OnClose has to empty it. The first opening pauses the guide's current step; Dismiss resumes
 * it or, at the right count of completed steps, leads the guide on through GoOn, and then closes.
 */
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework;

/// <summary>Seeds that somebody has just got: from flowers, or out of pollen. After a moment of suspense.</summary>
public class RoomGetFlowerSeedPanel : GrowthSheet<APP.RoomGetFlowerSeedPanelRef>
{
    const string EffectAssetId = "26010903414710010000440", EffectAudioAssetId = "26011910172210010000120";
    const float DelaySeconds = 1.2f;

    /// <summary>Steps of the garden's guide after which it goes on from here.</summary>
    const int UntilHere = 7, FirstHere = 2;

    [Runtime] readonly Dictionary<string, SeedItem> _seedItems = [];
    [Runtime] string _titleKey = "";

    static BaseOnboardingProcess Guide => OnboardingManager.Instance.GetRoomFLowerOnboardingProcess();

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        var look = SceneObject.GetOrAdd<CanvasGroup>();
        // Outside the room module nothing is merged or shown: the panel turns transparent and
        // closes a frame later.
        if (NAModuleMgr.Instance.CurrentModule<RoomModuleEntry>() == null)
        {
            look.Alpha = 0;
            Life.AfterFrames(1, () => Close(true));
            return;
        }
        // Has to be read before the merge, which fills the dictionary.
        bool isOpen = _seedItems.Count > 0;
        // A missing or different first argument counts as an empty list. Seeds are joined by
        // NameKey, so 2 and 3 of one name show as 5; the entry is a new object, which keeps the
        // caller's counts unchanged.
        foreach (var seed in args.ElementAtOrDefault(0) as List<SeedItem> ?? [])
            if (_seedItems.TryGetValue(seed.NameKey ?? "", out var known))
                known.Count += seed.Count;
            else
                _seedItems[seed.NameKey ?? ""] = new() { AssetId = seed.AssetId, Image = seed.Image, NameKey = seed.NameKey,
                    Count = seed.Count };
        // Without a title in the arguments, the earlier one stays.
        if (args.ElementAtOrDefault(1) is string title)
            _titleKey = title;
        if (!isOpen)
        {
            look.Alpha = 0;
            RoomAudioMgr.Instance.PlayAudioByAssetId(EffectAudioAssetId, EffectAudioAssetId, false, false, .6f, -1, 1, 50,
                AudioRolloff.Logarithmic);
            Guide?.GetCurrentStep()?.PauseStep();
            viewRef.BtnGetFlower.onClick = OnClickGetFlower;
        }
        if (_titleKey != "")
            viewRef.TxtTitle.Text = Text(_titleKey);
        Show(!Room.IsMeRoom, viewRef.TxtTitle2);
        // With no guide the comparison with null is false, so the tip stays hidden.
        Show(Room.IsMeRoom && Guide?.GetCompletedStepCount() > FirstHere, viewRef.TxtTip);
        // Listeners get the live dictionary, which OnClose empties; one that needs the seeds later
        // has to copy them.
        Messenger.Broadcast(MsgType.GetFlowerSeed, _seedItems);
        // Seeds that arrive within the delay are drawn at once, though still at alpha 0; the
        // waiting callback then draws everything again and fades it in.
        if (isOpen)
            ShowSeeds();
        else
            Life.After(DelaySeconds, () =>
            {
                ShowSeeds();
                look.TweenAlpha(1, 0.2f);
            });
    }

    void ShowSeeds()
    {
        StarEffect.Put(EffectAssetId, viewRef.ImgStar, 1);
        bool isOne = _seedItems.Count < 2;
        Show(isOne, viewRef.PanelFlower);
        Show(!isOne, viewRef.FlowLayout);
        Show(!Room.IsMeRoom, viewRef.TogSendMsg);
        if (!isOne)
        {
            var place = viewRef.FlowLayout.Transform;
            // ShowSeeds can run several times per opening, so the cells of the last run have to go
            // first.
            foreach (var old in place.GetAllInChildren<FlowerGetSeedItem>())
                SceneObject.Destroy(old.SceneObject);
            foreach (var seed in _seedItems.Values)
            {
                var cell = Instantiate(viewRef.GetSeedItem, place);
                cell.SceneObject.SetActive(true);
                cell.SetData(seed);
            }
        }
        else if (_seedItems.Values.FirstOrDefault() is { } seed)
        {
            Pictures.SetRawImage(viewRef.ImgFlower, seed.Image);
            viewRef.ATxtCount.text = "+" + Number(seed.Count);
            viewRef.TxtName.Text = Text(seed.NameKey);
        }
        Layout.Rebuild(SceneObject.Rect);
    }

    void OnClickGetFlower()
    {
        // The toggle is hidden in one's own room but may still be on, hence the check that it is
        // active.
        if (viewRef.TogSendMsg.SceneObject.ActiveSelf && viewRef.TogSendMsg.IsOn)
            foreach (string owner in Room.GetRoomInfo<RoomInfoNew>()?.UserIdsList ?? [])
                if (!DataManager.IsMe(owner))
                    NativeUtil.SendFlowerPowderToSpaceId(owner, Room.SpaceId, "private");
        Dismiss();
    }

    /// <summary>The guide has waited below.</summary>
    internal override void Dismiss()
    {
        // Read before anything moves the guide, since NextStep and ResumeStep are alternatives
        // here.
        if (Guide is { } guide && guide.GetCompletedStepCount() == UntilHere)
            GoOn(guide);
        else
            Guide?.GetCurrentStep()?.ResumeStep();
        Close();
    }

    static void GoOn(BaseOnboardingProcess guide)
    {
        guide.NextStep();
        // Missing extra data ends this as well, not just a NoNeedFlowerTips510 that is true;
        // without the bubble view there is nothing to look at either.
        if (Room.RoomExtraData is not { NoNeedFlowerTips510: false }
            || RoomMgr.Instance.ECSRoomWorld?.GetCRoomEnergyBubbleView(Room.SpaceId) is not { } bubbles)
            return;
        var panel = UIManager.Instance.GetUI<RoomOperateStatePanel>(UIType.RoomOperateStatePanel);
        // A bubble that is counting down gets step 8 explained. Without one, the second NextStep
        // below passes over that step and 9 is shown.
        if (bubbles.GetFirstCountdownBubble() != null)
        {
            panel?.ShowFlowerOnboarding8();
            return;
        }
        guide.NextStep();
        panel?.ShowFlowerOnboarding9();
    }

    public override void OnClose()
    {
        base.OnClose();
        Messenger.Broadcast(MsgType.ShowGetFlowerSeedEnd);
        // Makes the next SetData start as a fresh opening, with sound, delay and counts from zero.
        _seedItems.Clear();
    }
}
