/*
 * Holds the data of the finger-guessing game and of the quick greeting as they come in JSON. Only
 * InviteData works anything out: it measures its age against the server's clock, so both players
 * count from the same time.
 */
using System;
using Newtonsoft.Json;

public partial class PrivateChatMgr
{
    public class InviteData
    {
        public string round_id;

        /// <summary>Seconds that it stays open.</summary>
        public long timeout;

        /// <summary>When it was made, in milliseconds of the server's clock.</summary>
        public long timestamp;

        public string inviter_uid, invitee_uid;

        /// <summary>
        /// Milliseconds are cut to whole seconds, and a stamp ahead of the clock counts as 0. With
        /// timestamp 1000500, timeout 30 and server time 1012, 12 seconds have passed and 18 are
        /// left.
        /// </summary>
        long Elapsed => Math.Max(0, ServerTimeTool.GetServerTime() - timestamp / 1000);

        /// <summary>
        /// Computed at each read and kept out of the JSON. It turns true in the same second in
        /// which LeftSeconds reaches 0.
        /// </summary>
        [JsonIgnore] public bool IsTimeout => Elapsed >= timeout;
        [JsonIgnore] public long LeftSeconds => Math.Max(0, timeout - Elapsed);
    }

    public class ResultData
    {
        public enum RockPaperScissorsResultType
        {
            ROCK_PAPER_SCISSORS_RESULT_TYPE_DEFAULT, ROCK_PAPER_SCISSORS_RESULT_TYPE_WIN, ROCK_PAPER_SCISSORS_RESULT_TYPE_DRAW, ROCK_PAPER_SCISSORS_RESULT_TYPE_LOSE,
        }

        public enum RockPaperScissorsPlayType
        {
            ROCK_PAPER_SCISSORS_PLAY_TYPE_DEFAULT, ROCK_PAPER_SCISSORS_PLAY_TYPE_ROCK, ROCK_PAPER_SCISSORS_PLAY_TYPE_PAPER, ROCK_PAPER_SCISSORS_PLAY_TYPE_SCISSORS,
        }

        public string round_id;
        public RockPaperScissorsResultType my_result;
        public RockPaperScissorsPlayType my_play, peer_play;

        [JsonIgnore] public bool IsWon => my_result == RockPaperScissorsResultType.ROCK_PAPER_SCISSORS_RESULT_TYPE_WIN;
    }

    public class QuickGreetData
    {
        public int greet_type;
    }
}
