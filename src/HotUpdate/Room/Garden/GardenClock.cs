/// <summary>Asks the server how flowers are when one of them is due, also after this computer has slept.</summary>
public sealed class GardenClock
{
    const double Rest = 1, AfterFailure = 10;

    /// <summary>Seconds by the phone's clock, by which flowers grow.</summary>
    public static double Now => TimeUtils.GetUtcTimeStamp() / 1000.0;

    double next;
    FlowerDetail asked;

    public void Update(RoomDataModule store)
    {
        if (Time.UnscaledNow < next)
            return;
        next = Time.UnscaledNow + Rest;
        if (store.PersonalRoomData is not { FlowerInfos.flower_detail_new: { Count: > 0 } details } room
            || room.RoomInfo?.Flowers is not { } flowers)
            return;
        foreach (var flower in flowers)
            if (flower.spaceIndex >= 0 && details.TryGetValue(flower.object_id, out var detail) && IsDue(detail))
            {
                // The same one again: no answer has changed it.
                bool isInVain = asked == detail;
                (asked, next) = (detail, Time.UnscaledNow + AfterFailure);
                NetManager.Instance.RoomNet.OnPostFlowerBatchGet(store.SpaceId, flower.spaceIndex, success =>
                {
                    if (success && !isInVain)
                        next = Time.UnscaledNow + Rest;
                });
                return;
            }
    }

    static bool IsDue(FlowerDetail flower)
    {
        double passed = (Now - flower.init_time) * 1000;
        return Has(flower.count_down_to_bud) || Has(flower.count_down_to_mature) || Has(flower.count_down_to_wither)
            || Has(flower.count_down_to_next_energy);

        bool Has(long countdown) => countdown > 0 && countdown <= passed;
    }
}
