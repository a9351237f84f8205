/*
 * Keeps one participant's state for the local referee: score and match count last for the whole
 * game, while RefreshState clears what belongs to a single turn.
 */
namespace VoiceRooms;

/// <summary>Somebody at the quiz without the real server.</summary>
public class MedRole(string uid, int seat, string name, bool isRobot)
{
    public const int None = -1;

    public string uid { get; } = uid;
    public int m_seatId => seat;
    public string m_name => name;
    public bool m_isRobot => isRobot;

    public int m_nScore = 100, m_nNum = None, m_curAddScore, m_matchCount;
    public bool m_isReady, m_isAnswer, m_isDisconnect, m_isDead;

    public void Answer(int n) => (m_nNum, m_isAnswer) = (n, true);

    public void RefreshState() => (m_isReady, m_isAnswer, m_curAddScore, m_nNum) = (false, false, 0, None);

    public void AddMatchCount() => m_matchCount++;

    public void Disconnect()
    {
        YLog.Error($"MedRole Disconnect:{m_name} {m_seatId} {uid}");
        m_isDisconnect = true;
    }

    public void AddScore(int n)
    {
        m_curAddScore = n;
        m_nScore += n;
        // Once set, it stays through later gains. From 100, five losses of 20 reach 0 and set it.
        m_isDead |= m_nScore < 1;
    }
}
