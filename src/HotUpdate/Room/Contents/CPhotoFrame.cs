/// <summary>
/// Adds only the names of four default pictures to CFurniture, which gets the uid.
/// </summary>
public class CPhotoFrame(string uid) : CFurniture(uid)
{
    public const string Picture_Default_Name_1_1 = "RoomPicture_default_1_1", Picture_Default_Name_5_7 = "RoomPicture_default_5_7",
        Picture_Default_Name_4_3 = "RoomPicture_default_4_3", Picture_Default_Name_3_4 = "RoomPicture_default_3_4";
}
