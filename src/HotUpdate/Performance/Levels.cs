/// <summary>What the device can do; rated once.</summary>
public enum DeviceLevel : byte { None, Low, Medium, High, Super }

/// <summary>How the program draws now.</summary>
public enum QualityLevel : byte { None, Low, Medium, High, Super }

/// <summary>What the user chose; none until then.</summary>
public enum UserSettingQualityLevel : byte { None, Low, Medium, High, Super, Auto }

public enum RemoteAssetLevel : byte { SuperLowLevel, LowLevel, NormalLevel }

/// <summary>The feature on screen; tuning keys begin with its name.</summary>
public enum LogicMoudleType
{
    none, fitting_room, personal_space, showoff, personal_page, im_page, square_page, square_particulars_page, echo_page, userTutorial,
    personal_page_space, floating_main, rumbalo_prepare, rumbalo_gaming, kivkivshow, ktv, IntimateSquare, LocalBuddy, BlindBox, NewUserOnboarding,
    general_voice_room,
}
