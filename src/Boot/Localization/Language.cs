/*
 * Names the host's language; en, being zero, is CurLanguage before a tag arrives.
 */
namespace App.Common.Localization;

public enum Language { en, ko, ja, zh_hans, zh_hant, ms_MY, fil_PH, th_TH, id, zh, vi }
