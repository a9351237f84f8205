/*
 * Tells the server that the invitation with the given round id is accepted; the answer serves to
 * log an error, and no game state changes here.
 */
using Accept = Kivoro.Im.Protobuf.IMRockPaperScissorsInviteAccept;

public partial class PrivateChatNet
{
    /// <summary>The result comes to both as a message.</summary>
    public void RequestServerFingerGuessAccept(string roundId) =>
        new Lifetime().Ask<Accept.Response>(FingerGuessAcceptUrl, new Accept.Request { RoundId = roundId }, static answer =>
        {
            if (!answer.IsGood)
                PrivateChatUtilities.LogError($"RequestServerFingerGuessAccept failed, code: {answer.Error.code} {answer.Error.msg} {answer.Error.tips}");
        });
}
