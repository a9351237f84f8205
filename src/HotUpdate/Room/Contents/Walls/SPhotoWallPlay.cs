/*
 * Decides at each update whether a wall moves on to its next photo. The view loads that photo
 * ahead of time, and Play turns to it once it is ready and the interval has passed. A new record
 * restarts the count, and when as many photos in a row have failed as the list holds, the default
 * image shows until it is time to try again.
 */
using System;
using KivoroFramework.RoomECS;

/// <summary>Turns walls through their photos. One that can't be had is passed over.</summary>
public class SPhotoWallPlay : RoomSystemBase
{
    const double Interval = 3, TryAgainAfter = 30;

    readonly Action<string, CPhotoWallPlay, CPhotoWallView, CPhotoWallData> play;

    public SPhotoWallPlay(WorldBase world) : base(world) => play = Play;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CPhotoWallPlay), nameof(CPhotoWallView), nameof(CPhotoWallData)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, play);

    void Play(string uid, CPhotoWallPlay clock, CPhotoWallView view, CPhotoWallData data)
    {
        if (!view.IsComplete() || data.photoWallInfo is not { } info)
            return;
        if (clock.Shown != info)
        {
            (clock.Shown, clock.CurrentIndex, clock.LastTime, clock.Failures) = (info, -1, 0, 0);
            view.Forget();
        }
        int count = info.image_list?.Count ?? 0;
        // Covers an empty or missing list too, since 0 >= 0; past this point count is at least 1.
        if (clock.Failures >= count)
        {
            view.SetDefaultImage();
            if (count > 0 && Time.Now - clock.FailedAt > TryAgainAfter)
                (clock.Failures, clock.CurrentIndex) = (0, -1);
            return;
        }
        if (count == 1 && clock.CurrentIndex == 0)
            return;
        // Starts at 0 from -1 and wraps: with three photos, 2 leads to 0.
        int next = (clock.CurrentIndex + 1) % count;
        switch (view.Prepare(info.image_list[next]))
        {
            // A failure doesn't lengthen the wait. At time 100, a last turn at 99 is kept, while
            // one at 90 becomes 97, so the next photo may show as soon as it is ready.
            case CPhotoWallView.Coming.Failed:
                (clock.CurrentIndex, clock.LastTime) = (next, Math.Max(clock.LastTime, Time.Now - Interval));
                clock.Failures++;
                clock.FailedAt = Time.Now;
                view.Forget();
                break;
            case CPhotoWallView.Coming.Ready when clock.LastTime == 0 || Time.Now - clock.LastTime >= Interval:
                (clock.CurrentIndex, clock.LastTime) = (next, Time.Now);
                clock.Failures = 0;
                view.Turn();
                break;
        }
    }
}
