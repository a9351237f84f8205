namespace KivoroGame;

/// <summary>What somebody's large avatar says from now on, or that it has stopped.</summary>
/// <param name="index">The seat.</param>
/// <param name="content">The words; null for a voice.</param>
/// <param name="isNeedFinishAnim">It has had its time; else something else takes its place at once.</param>
public record RefreshContent(bool isShow, int index, string content, string name, bool isMessage, bool isNeedFinishAnim);
