// Where the pictures of the decoration menus lie, from their replies.
public partial class RoomNet
{
    public static string ImageDomain { get => ImageDomains.Room; set => ImageDomains.Room = value; }
    public static string UserSpaceImageDomain { get => ImageDomains.UserSpace; set => ImageDomains.UserSpace = value; }
    public static string VipImageDomain { get => ImageDomains.Vip; set => ImageDomains.Vip = value; }
}
