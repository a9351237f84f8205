/*
 * Takes the energy of a cube's bubble and plays what follows. PostCollectRoomEnergy, reached by a
 * tap or by the CollectRoomEnergyBubble message, checks the cooldown and the guide, then asks the
 * server. Success is broadcast and comes back to OnPostRoomReceiveEnergyDone, which pops the
 * bubble and plans the later effects through After. The last of these broadcasts
 * OnShowGetSeedPanel, whose handler here refreshes the bubbles and shows the seeds. Planned
 * effects wait in steps until they run or EndSteps drops them.
 */
using System;
using System.Collections.Generic;
using static BusinessTrackHelper;
using static VibrateNativeService;

// A tap on a full bubble: what the server gives for it, and how it pops.
public partial class SRoomEnergyBubble
{
    const float POST_COLLECT_COOLDOWN = 1.0f;
    const string Popped = "broken_bubble_audio", Gained = "add_energy_audio";
    const string Sounds = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/";
    /// <summary>
    /// Fixed steps, 50 to the second and all counted from the pop: 0.6, 2.6 and 3.2 seconds.
    /// </summary>
    const int UntilFlight = 30, UntilCounted = 130, UntilSeeds = 160;

    readonly List<IFrameActionIndex> steps = [];

    public class OnPostRoomReceiveEnergyDoneEventData
    {
        public string spaceId;
        public int spaceIndex;
        public bool success;
        public List<SeedItem> seedItems;
    }

    void OnCollectRoomEnergyBubble(int spaceIndex) => PostCollectRoomEnergy(spaceIndex);

    void PostCollectRoomEnergy(int spaceIndex)
    {
        float now = (float)Time.Now;
        if (_lastPostCollectTimeDict.TryGetValue(spaceIndex, out float last) && now - last < POST_COLLECT_COOLDOWN)
        {
            // A guide that waits for this energy has come too late for it.
            if (Guide?.GetCurrentStep() is { Status: OnboardingStepStatus.Ready })
                GoOn(hasSeeds: false);
            return;
        }
        // Noted before the answer comes, so another tap within the second sends no request, even
        // if this one fails.
        _lastPostCollectTimeDict[spaceIndex] = now;
        // Kept for the answer, since another room may be current by then.
        string space = Room.SpaceId;
        var tap = new Builder().SetPage(Room.IsMeRoom ? "PageMySpace" : "PageFriendSpace").SetCard("energy_bubble_card");
        ClickWidget(Room.IsMeRoom ? tap : tap.SetParam("space_id", space));
        bool isGuided = Room.RoomExtraData is { NoNeedFlowerTips510: false };
        if (isGuided && View?.Bubbles.GetValueOrDefault(spaceIndex) is { } bubble && !CanPop(bubble))
        {
            // A guide can't lead on from here.
            Guide?.SkipProcess();
            return;
        }
        // In the player's own room the growth value is held from here on. A failed request lets it
        // go below, and OnPostRoomReceiveEnergyDone does so when no bubble can pop.
        bool isMine = Room.IsMeRoom;
        if (isMine)
            Panel?.HoldGrowthValue(true);
        NetManager.Instance.RoomNet.OnPostRoomReceiveEnergy(space, spaceIndex, isGuided && Guide != null, (success, seeds) =>
        {
            if (!success)
            {
                if (isMine)
                    Panel?.HoldGrowthValue(false);
                Guide?.SkipProcess();
                // It may be gone: somebody else was here.
                LookAgain(spaceIndex);
                return;
            }
            Messenger.Broadcast(MsgType.OnPostRoomReceiveEnergyDone, new OnPostRoomReceiveEnergyDoneEventData
            {
                spaceId = space, spaceIndex = spaceIndex, success = true, seedItems = seeds,
            });
            if (isGuided)
                GoOn(seeds is { Count: > 0 });
        });
    }

    static BaseOnboardingProcess Guide => OnboardingManager.Instance.GetRoomFLowerOnboardingProcess();

    /// <summary>
    /// With seeds the guide's step stays where it is; without them it moves on by two at once.
    /// </summary>
    static void GoOn(bool hasSeeds)
    {
        if (hasSeeds)
            Panel?.ShowFlowerOnboarding7();
        else if (Guide is { } guide)
        {
            guide.NextStep();
            guide.NextStep();
            Panel?.ShowFlowerOnboarding9();
        }
    }

    /// <summary>
    /// RefreshBubble sets the normal part active only while there is energy, so this is false for a
    /// grey bubble and for one whose template hasn't arrived.
    /// </summary>
    static bool CanPop(EnergyBubble bubble) => bubble.NormalAnimator != null && bubble.NormalObj != null && bubble.NormalObj.ActiveSelf;

    void OnPostRoomReceiveEnergyDone(OnPostRoomReceiveEnergyDoneEventData done)
    {
        if (!done.success)
        {
            OnRefreshRoomEnergyBubble();
            return;
        }
        int index = done.spaceIndex;
        if (Shown?.GetCRoomEnergyBubbleView(done.spaceId)?.Bubbles.GetValueOrDefault(index) is not { } bubble || !CanPop(bubble))
        {
            if (Room.IsMeRoom)
                Panel?.HoldGrowthValue(false);
            return;
        }
        Play(Popped + index, "broke_bubble.wav");
        bubble.NormalAnimator.Play(Pop);
        Show(false, null, bubble.TipTxt, bubble.EnergyTxt);
        RequestVibrateService(VibrateStrength.StrengthOneForSlight);
        if (Room.IsMeRoom)
        {
            After(UntilFlight, () =>
            {
                // Looked up again, as a refresh may have removed the bubble in the meantime.
                if (View?.Bubbles.GetValueOrDefault(index) is { } popped)
                    Messenger.Broadcast(MsgType.PlayEnergyBubbleExplosion, popped.Position);
            });
            After(UntilCounted, () =>
            {
                Messenger.Broadcast(MsgType.PlayEnergyAndExpUpEffect);
                Play(Gained + index, "add_energy.wav");
            });
        }
        After(UntilSeeds, () => Messenger.Broadcast(MsgType.OnShowGetSeedPanel, done.seedItems));
    }

    static void Play(string id, string sound) =>
        RoomAudioMgr.Instance.PlayAudioByAssetId(id, Sounds + sound, false, false, .6f, -1, 1, 50, AudioRolloff.Logarithmic);

    void After(int fixedSteps, Action action)
    {
        // Declared first so that the callback can take its own entry out of steps before it acts.
        // EndSteps then meets only what is still to come.
        IFrameActionIndex step = null;
        step = FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, () =>
        {
            steps.Remove(step);
            action();
        }, fixedSteps, 0, true);
        steps.Add(step);
    }

    void EndSteps()
    {
        foreach (var step in steps)
            step.Remove();
        steps.Clear();
    }

    void OnShowGetFlowerSeedPanel(List<SeedItem> seeds)
    {
        // Comes before the test for seeds, so that the popped bubble gives way to what the data
        // now says even when there are none.
        OnRefreshRoomEnergyBubble();
        if (seeds is not { Count: > 0 })
            return;
        Messenger.Broadcast(MsgType.ShowGetFlowerSeed);
        UIManager.Instance.ShowUI(UIType.RoomGetFlowerSeedPanel, seeds);
    }
}
