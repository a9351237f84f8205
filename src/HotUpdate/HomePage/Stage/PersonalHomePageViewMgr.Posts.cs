/*
 * Turns the avatar to suit the camera or its animation, and moves the page from post to post.
 * Turning needs a current post and goes through Turn, which passes the angle to the stage.
 * Changing posts works in two steps: the data module is set to the post, then the state machine
 * enters its load state. Deleting removes the post from the list first and either loads the
 * neighbour or, when none is left, leaves or reloads the page.
 */
using System;
using System.Numerics;
using App.Data.Models;
using static PersonalHomePageStateMachine;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

// Where the avatar looks, and which post it shows.
public partial class PersonalHomePageViewMgr
{
    const float Back = 180, Alone = 225;

    /// <summary>Off while the avatar answers a poke.</summary>
    public bool CanReadExcel = true;

    /// <summary>
    /// Written when the direction is read from an animation's data. LookAtCamera leaves it alone,
    /// so the avatar's own direction isn't lost when it turns to the camera.
    /// </summary>
    Vector3 _srcFaceDirection;

    public Vector3 SrcFaceDirection => _srcFaceDirection;

    ShowOffItem Current => PersonalHomePageDataModule.PersonalHomePagePlayer?.GetCurrentShowOff();

    public void CheckUnKnowStatus(ref float angle)
    {
        // Overrides whatever angle the caller found; for other posts the angle stays as it came.
        if (IsUnknownStatus)
            angle = Alone;
    }

    void Turn(float angle)
    {
        if (Independent3DCameraComponent != null)
            Independent3DCameraComponent.SetRotate(angle);
    }

    public void LookAtCamera()
    {
        if (Current == null)
            return;
        float angle = Back;
        CheckUnKnowStatus(ref angle);
        // Gives 180 + 180 = 360, a full turn, or 225 + 180 = 405, the same as 45, for an unknown
        // status.
        Turn(angle + Back);
    }

    /// <summary>As its animation wants it.</summary>
    public void ReadExcel()
    {
        if (!CanReadExcel || Current == null || PersonalHomePageResRetainPlayerMgr.Instance.EtPlayer.etAvatar is not { } avatar)
            return;
        var deciding = ShowOffAnimHelper.GetShowOffAvatarRotationIdInfo(avatar);
        float angle = PersonalHomePageExcel.GetRotationY(deciding.AssetId, deciding.NodeId);
        CheckUnKnowStatus(ref angle);
        // An angle of 30 from the table turns the avatar to 210. The replacement for an unknown
        // status has to come before this, as half a turn is added to it as well.
        Turn(angle + Back);
        _srcFaceDirection = new(0, angle + Back, 0);
    }

    public void ReadNormalAnimExcel(string assetId)
    {
        // Meant for statuses; a missing post fails this test too.
        if (Current?.IsStatus != true)
            return;
        var direction = StatePostConfigHelper.GetAnimDefaultDirection(assetId, "0", 1);
        Turn(direction.Y + Back);
        _srcFaceDirection = direction;
    }

    /// <summary>
    /// Arguments are evaluated from left to right, so item has been filled by the first when it is
    /// passed as the second.
    /// </summary>
    public bool PreviousShowOff(out ShowOffItem item, Action onFound) =>
        GoTo(PersonalHomePageDataModule.PreviousShowOff(out item), item, onFound);

    public bool NextShowOff(out ShowOffItem item, Action onFound) => GoTo(PersonalHomePageDataModule.NextShowOff(out item), item, onFound);

    bool GoTo(bool isFound, ShowOffItem item, Action onFound)
    {
        if (isFound)
        {
            // Runs before the reload, while the page still shows the former post. When nothing is
            // found neither happens, and the caller gets false.
            onFound?.Invoke();
            ReloadShowOff(item);
        }
        return isFound;
    }

    public bool SelectShowOff(string showOffId)
    {
        SquareVibrateHelper.PlayVibrate();
        return GoTo(PersonalHomePageDataModule.GetShowOff(showOffId) is { } item, PersonalHomePageDataModule.GetShowOff(showOffId), null);
    }

    /// <summary>
    /// Does nothing when there is no state machine.
    /// </summary>
    static void Go(StateType state) => PersonalHomePageMgr.Instance.PersonalHomePageStateMachine?.Enter(state);

    public void ReloadShowOff(ShowOffItem item)
    {
        // Comes before the state is entered, so that loading starts with the new post.
        PersonalHomePageDataModule.ReSetData(item);
        Go(StateType.PersonalHomePageLoadState);
    }

    public void ReloadHomePage() => Go(StateType.PersonalHomePageReloadState);

    /// <summary>A page that has said that it can't be shown begins anew when what it waited for is there.</summary>
    public bool ReloadAfterTrouble()
    {
        // A missing state machine also counts as no trouble, since null differs from the error
        // state.
        if (PersonalHomePageMgr.Instance.PersonalHomePageStateMachine?.CurrentStateType != StateType.PersonalHomePageErrorState)
            return false;
        ReloadHomePage();
        return true;
    }

    public void ShowUnknownStatus()
    {
        PersonalHomePageDataModule.ReSetData();
        Go(StateType.PersonalHomePageLoadState);
    }

    /// <summary>After the post has been deleted.</summary>
    /// <param name="onDone">Gets the post in its place, or null.</param>
    public void DeleteShowOff(string showOffId, Action<ShowOffItem> onDone) => Remove(showOffId, onDone, () =>
    {
        // Reached only when no post is left. A page opened from a list of posts closes after
        // marking that user's posts as read; other pages stay and load anew.
        if (Opened is not RecommendDetailEntryMsg list)
        {
            ReloadHomePage();
            return;
        }
        PersonalHomePageNet.Instance.SendReadAll24HoursShowOff(list.user_id, 0);
        NAModuleMgr.Instance.PopModule(null);
    });

    public void DeleteShowOffShowOffHistoryDetail(string showOffId, Action<ShowOffItem> onDone) =>
        Remove(showOffId, onDone, () => NAModuleMgr.Instance.PopModule(null));

    void Remove(string showOffId, Action<ShowOffItem> onDone, Action onEmpty)
    {
        if (string.IsNullOrEmpty(showOffId))
        {
            YLog.Debug("DeleteShowOff showOffId is null!");
            return;
        }
        // Three outcomes follow. A neighbour is loaded; with none left, onEmpty runs; and if the
        // post wasn't in a list that still exists, only onDone runs, with null. An empty id
        // returned earlier, without calling onDone.
        bool isFound = Posts.RemoveShowOff(showOffId, out var next);
        onDone?.Invoke(next);
        if (next != null)
            ReloadShowOff(next);
        else if (isFound || Posts.IsNull())
            onEmpty();
    }
}
