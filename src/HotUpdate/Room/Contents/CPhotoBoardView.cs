/*
 * Extends CPictureView with a draft and with patience towards the server. ShowDraft shows a local
 * picture and remembers its path; PublishContent uploads it, and OnPublishPhotoBoard also asks for
 * the examination if an audit id came back. An empty answer from the server is asked again through
 * a timer, which Destroy cancels.
 */
using System;

/// <summary>A board that stands in the room. Its pictures are reviewed.</summary>
public class CPhotoBoardView(string uid) : CPictureView(uid)
{
    const float RetryAfter = 1.5f, ExamineAfter = .5f;

    string _draftImagePath;
    int timerHandle, requestTimes;

    /// <summary>One that was just put up may not be known at once.</summary>
    public override void GetImageFromServer()
    {
        // Counts the repeats, not the first question: with 2, empty answers lead to three
        // questions, 1.5 seconds apart, before the default picture returns.
        requestTimes = DataManager.Instance.RoomDataModule.RoomType == App.RoomType.POI ? 2 : 1;
        Ask(AskAgain);
    }

    bool AskAgain()
    {
        if (requestTimes-- <= 0)
            return false;
        timerHandle = Timers.After(RetryAfter, () => Ask(AskAgain));
        return true;
    }

    public void ShowDraft(string path)
    {
        _draftImagePath = path;
        UpdatePhotoWithLocalImage(path);
    }

    public void OnPublishPhotoBoard(Action back) => PublishContent((isDone, auditId) =>
    {
        if (isDone && !string.IsNullOrEmpty(auditId))
            Timers.After(ExamineAfter, () => RoomReportMgr.Instance.DoExamine(InnerSnapshotMgr.SnapshotType.ExamineDisplayBoard, auditId));
        // Runs after a failure too, and doesn't wait for the examination.
        back?.Invoke();
    });

    /// <summary>Nothing to do without a draft.</summary>
    public void PublishContent(Action<bool, string> onFinish)
    {
        if (_draftImagePath is not { } draft)
        {
            onFinish?.Invoke(true, null);
            return;
        }
        // Cleared before the upload, so a second call without a new draft finishes at once with
        // true and no id.
        _draftImagePath = null;
        Publish(draft, onFinish, ContainerEditCacheHelper.GetContainerCache<ContainerCachePhoto>(ContainerType.Photo, BussinessId).IsPure);
    }

    public override void Destroy()
    {
        Timers.Cancel(timerHandle);
        base.Destroy();
    }
}
