public class RoomCell
{
    public class CellData
    {
        public string ZWall, XWall;
    }
}
