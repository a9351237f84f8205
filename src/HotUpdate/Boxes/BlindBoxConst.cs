/*
 * Holds the category ids, localization keys and image flags that the box screens share, and turns
 * keys into text. The three _ overloads ask LanguageManager for a key with no, one or two values
 * to fill in, and the helpers below build on them or on FormatUtil. GetDiscountTip works in tenths
 * still to pay: 8 becomes "20" in the text, and anything outside 1 to 9 gives null. Nothing here
 * keeps state, so a label holds its text until its owner sets it again.
 */
using System;
using System.Globalization;
using App.Common.Localization;

/// <summary>What the surprise boxes call things, and the texts they show.</summary>
public static class BlindBoxConst
{
    /// <summary>
    /// These are compared with the CategoryId in the series data, so the numbers have to agree with
    /// that data. The album shows dates only for 2, and lays 3 out in pairs without a series
    /// background.
    /// </summary>
    public const ulong CATEGORY_CLASSIC = 1, CATEGORY_LIMIT = 2, CATEGORY_BONUS = 3;

    /// <summary>
    /// Not all of these are keys for the _ methods. URL_HISTORY is a route, and the two
    /// KEY_WEB_IMAGE flags travel with an image request and come back in WebImageLoadCompleted,
    /// where an album cell uses them to tell its background from its outfit.
    /// </summary>
    public const string
        KEY_LOADING = "global_content_general_loading",
        KEY_GET_ONE_FREE_TIP = "store_blindbox_gacha_button_tips",
        KEY_GET_ONE_AWARD_TIP = "store_blindbox_gacha_button_tag_open1",
        KEY_END_WEEK = "store_blindbox_countdown_week",
        KEY_END_DAY = "store_blindbox_countdown_day",
        KEY_PAY_ACC_TIP = "store_blindbox_gacha_pay_countdown",
        KEY_PAY_NEED_ACC_TIP = "store_blindbox_gacha_pay_content_useqbeans",
        KEY_PROGRESS_MINUTES = "store_blindbox_gacha_guide_tips_countdown",
        KEY_GACHA_RESULT_TITLE = "store_blindbox_gacha_result_open10",
        KEY_GACHA_RESULT_SINGLE_NEW_TITLE = "store_blindbox_gacha_result_new",
        KEY_GACHA_RESULT_SINGLE_REPEAT_TITLE = "store_blindbox_gacha_result_same",
        KEY_GACHA_RESULT_SINGLE_EASTEREGG_TITLE = "store_blindbox_gacha_result_bonus",
        KEY_PAY_TITLE = "purchase_double_check_popup_title",
        KEY_PAY_CANCEL = "purchase_double_check_popup_notnow",
        KEY_PAY_OK = "purchase_double_check_popup_confirm",
        KEY_PAY_FIRST_COUNTDOWN = "store_blindbox_promo_countdown",
        KEY_EXCHANGE_TITLE_ONE = "store_blindbox_gacha_result_popup_exchange_title",
        KEY_EXCHANGE_TITLE_Ten = "store_blindbox_asset_popup_exchange_title",
        KEY_EXCHANGE_CANCEL = "global_popupbutton_general_center_think",
        KEY_EXCHANGE_CONFIRM = "store_blindbox_asset_popup_exchange_button",
        KEY_EXCHANGE_SUCCESS = "store_blindbox_gacha_result_toast_exchange",
        KEY_GENERAL_CONFIRM = "global_popupbutton_general_center_known",
        KEY_BONUS_TIP1 = "store_blindbox_gacha_bonus_tips1",
        KEY_BONUS_TIP2 = "store_blindbox_gacha_bonus_tips2",
        KEY_BONUS_TIP3 = "store_blindbox_gacha_bonus_tips3",
        KEY_BONUS_ENOUGH = "store_blindbox_bonus_button_enough",
        KEY_BONUS_NOT_ENOUGH = "store_blindbox_bonus_button_unenough",
        URL_HISTORY = "#/gift-box-history",
        KEY_ALBUM_COLLECTION_FULL = "store_blindbox_gacha_collection_status",
        KEY_WEB_IMAGE_AVATAR_FLAG = "blind_box_avatar",
        KEY_WEB_IMAGE_SERIES_FLAG = "blind_box_series",
        KEY_TIP_BLINDBOX_SERIES_DULICATE = "store_blindbox_gacha_popup_title_repeat",
        KEY_SAVE_DRESSUP = "store_blindbox_gacha_button_dress",
        KEY_SKIP_FITTINGROOM = "map_showoff_button_clothing",
        KEY_SAVE_DRESSUP_SUCCESS = "store_blindbox_change_success_toast",
        KEY_SAVE_DRESSUP_FAIL = "store_blindbox_change_fail_toast";

    public static string _(string key) => LanguageManager.Instance.GetStringForKey(key);

    public static string _(string key, string value) => LanguageManager.Instance.StringFormat(key, value);

    public static string _(string key, string value1, string value2) => LanguageManager.Instance.StringFormat(key, value1, value2);

    /// <summary>
    /// Rounds to two decimals before formatting, and a tie goes to the even digit: 0.125 is passed
    /// on as "0.12". The invariant culture keeps the decimal point a dot on every device, so
    /// FormatUtil gets the same form everywhere.
    /// </summary>
    public static string GetI18Num(float count) =>
        FormatUtil.Instance.GetNumberFormat(MathF.Round(count, 2).ToString(CultureInfo.InvariantCulture), full: false, limitSuffix: "+");

    /// <summary>Null when there is none.</summary>
    /// <param name="discount">Tenths that remain to pay.</param>
    public static string GetDiscountTip(int discount) =>
        discount is >= 1 and <= 9 ? _("global_store_discount_{0}off", (100 - 10 * discount).ToString(CultureInfo.InvariantCulture)) : null;

    public static string GetOOTDString(string name) => _("purchase_ootd_exclusive_state_content", name);

    /// <summary>
    /// Puts the name in as it stands, so a caller that has only a key must look it up first, as
    /// SeriesLine does.
    /// </summary>
    public static string GetOOTDString2(string name) => _("store_blindbox_gacha_collection_series", name);

    /// <summary>A series and what it is about, on one line.</summary>
    public static string SeriesLine(string nameKey, string descKey) =>
        $"{GetOOTDString2(_(nameKey))}  <color=#3B2A3A30><size=23>|</size></color>  <size=23>{_(descKey)}</size>";
}
