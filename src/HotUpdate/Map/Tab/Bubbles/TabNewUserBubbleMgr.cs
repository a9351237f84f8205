using System;
using System.Threading.Tasks;

/// <summary>Three lines for somebody who sees the map for the first time, one after the other. Each goes by itself, or with a tap.</summary>
public class TabNewUserBubbleMgr : Behaviour
{
    const int Each = 5000, ForAsLongAsItTakes = int.MaxValue;
    const float Between = 1;
    const string Shown = "NewUserBubble_";

    public TabCommonBubble tabCommonBubble;

    bool _bubbleClicked, _oneSquareAvatarShowed;

    public bool Finished { get; private set; }

    /// <summary>They were said now, not some other day.</summary>
    public bool Showed { get; private set; }

    public static bool GetNewUserBubbleShowed(string userId) => SharePreference.GetBoolean(Shown + userId);

    public static void SetNewUserBubbleShowed(string userId) => SharePreference.SaveBoolean(Shown + userId, true);

    public void StartWork()
    {
        string me = DataManager.GetMyUid();
        if (!string.IsNullOrEmpty(me) && GetNewUserBubbleShowed(me))
        {
            Finished = true;
            return;
        }
        if (!string.IsNullOrEmpty(me))
            SetNewUserBubbleShowed(me);
        this.Life.Play(async () =>
        {
            await Say("map_welcometo_kivoro_bubble_firsttime", 0);
            await this.Life.Until(() => _oneSquareAvatarShowed, ForAsLongAsItTakes);
            await Say("map_others_showoff_bubble_firsttime", 1);
            await Say("map_boop_longpress_bubble_firsttime", -1);
            (Finished, Showed) = (true, true);
        });
    }

    /// <summary>Somebody else stands on the map.</summary>
    public void OneSquareAvatarShowed() => _oneSquareAvatarShowed = true;

    void OnBubbleOrCloseImageClicked() => _bubbleClicked = true;

    /// <param name="pointing">1 up to the others, -1 down to oneself, 0 nowhere.</param>
    async Task Say(string key, int pointing)
    {
        // Whoever looks at a neighbour just then would never read it.
        float left = Between;
        await this.Life.Until(() => (left -= SceneObject.IsActive ? Time.Delta : 0) <= 0, ForAsLongAsItTakes);
        _bubbleClicked = false;
        tabCommonBubble.ReInit("", OnBubbleOrCloseImageClicked, OnBubbleOrCloseImageClicked);
        tabCommonBubble.SetIconAnim(pointing);
        tabCommonBubble.ShowBubble(key);
        await this.Life.Until(() => _bubbleClicked || !SceneObject.IsActive, Each);
        // The map may be left just then.
        tabCommonBubble.Alive()?.HideBubble(false);
    }
}
