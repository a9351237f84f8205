public partial class DataManager
{
    /// <summary>The data of the room being shown has arrived.</summary>
    public static bool IsRoomReady
    {
        get
        {
            bool isReady = false;
            Instance.AskRoomIfReady(ref isReady);
            return isReady;
        }
    }

    // Written where the rooms' data is.
    partial void AskRoomIfReady(ref bool isReady);
}
