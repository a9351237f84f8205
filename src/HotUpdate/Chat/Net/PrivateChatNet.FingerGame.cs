using DovFramework;
using Accept = Kivoro.Im.Protobuf.IMRockPaperScissorsInviteAccept;

public partial class PrivateChatNet
{
    /// <summary>The result comes to both as a message.</summary>
    public void RequestServerFingerGuessAccept(string roundId)
    {
        var call = HttpUtility.CommonHttpPbRequestWithResult<Accept.Response>(FingerGuessAcceptUrl, new Accept.Request { RoundId = roundId });
        call.completed += () =>
        {
            if (!call.IsValid)
                PrivateChatUtilities.LogError($"RequestServerFingerGuessAccept failed, code: {call.Error?.Code} {call.Error?.Msg} {call.Error?.Reason}");
        };
    }
}
