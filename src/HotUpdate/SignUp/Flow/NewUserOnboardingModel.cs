/*
 * Keeps what one sign-up knows: user and region from the phone app, the basic data entered, the
 * answers and the age. The constructor asks the phone app at once, and the region comes through a
 * callback. Until then IsGetRegionFinish is false and the age rules use the usual limit.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>What the sign-up has learned so far.</summary>
public class NewUserOnboardingModel
{
    public enum EBirthdayOrder { MonthDay, DayMonth }

    const int UsualAge = 16, AgeInUs = 13;

    NewUserBasicUserModel basicUserModel;

    public readonly NewUserOnboardingMdu SquareMdu;
    public readonly NewUserOnboardingParams EnterIntimateSquareParams;

    /// <summary>
    /// MonthDay until GetBirthdayOrder has been called, which works it out and stores it here.
    /// </summary>
    public EBirthdayOrder BirthdayOrder { get; private set; }
    public List<(string ThumbPath, Color_info Color)> SkinToneColorInfoList;

    /// <summary>Options by question, in the order in which they were first answered.</summary>
    public OrderedDictionary<string, string> AnswerDic { get; } = [];

    public bool IsGetRegionFinish { get; private set; }
    public string Region { get; private set; } = "";

    /// <summary>In whole years, by the birthday that was entered.</summary>
    public int RegisterAge;

    public NewUserOnboardingModel(NewUserOnboardingMdu mdu, NewUserOnboardingParams parameters)
    {
        (SquareMdu, EnterIntimateSquareParams) = (mdu, parameters);
        QueryLocalUserInfo();
    }

    public void QueryLocalUserInfo() => NativeServiceUtil.QueryLocalUserInfo(user =>
    {
        // Set even when there is no user, so that waiting for the region ends; Region then keeps
        // its value.
        IsGetRegionFinish = true;
        if (user == null)
            return;
        DataManager.GetMyModel().SetLocalUserInfoMsg(user);
        if (!string.IsNullOrEmpty(user.region))
            Region = user.region;
        YLog.Debug("region of the new user: " + Region);
    });

    /// <summary>How people write a date in the phone app's language.</summary>
    public EBirthdayOrder GetBirthdayOrder() => BirthdayOrder =
        BaiscService.BoopLanguage is "vi-VN" or "ms-MY" or "id-ID" or "th-TH" ? EBirthdayOrder.DayMonth : EBirthdayOrder.MonthDay;

    /// <summary>
    /// An unknown region is empty and gives 16.
    /// </summary>
    public int GetMinRegisterAge() => Region.Contains("us", StringComparison.Ordinal) ? AgeInUs : UsualAge;

    /// <summary>
    /// True for 13, 14 and 15 where the limit is 13. Elsewhere both bounds are 16, and no age fits.
    /// </summary>
    public bool IsTeenager() => RegisterAge >= GetMinRegisterAge() && RegisterAge < UsualAge;

    /// <summary>
    /// The empty one isn't kept, so changes to it are lost unless SetBasicUserModel gets it.
    /// </summary>
    public NewUserBasicUserModel GetBasicUserModel() => basicUserModel ?? new();

    public void SetBasicUserModel(NewUserBasicUserModel model) => basicUserModel = model;

    public void ClearAnswerDic() => AnswerDic.Clear();
}

/// <summary>
/// The server's answer to an update is read into this as well, so renaming a field changes what is
/// read.
/// </summary>
public class NewUserBasicUserModel
{
    public string Name;
    public int Gender;
    public string Birthday;
}
