/*
 * Plays a round of rock, paper, scissors between two people in a private chat. StartRound stores a
 * row in finger_game and sends the invitation; Play, called by the invitee with the round's id,
 * closes the row, draws both hands, credits the winner and sends the result into the chat. That
 * row is all the two calls share, and its done flag only goes from 0 to 1.
 */
using System;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Kivoro.Base.Protobuf;
using Newtonsoft.Json.Linq;
using Accept = Kivoro.Im.Protobuf.IMRockPaperScissorsInviteAccept;
using Greetings = Kivoro.Im.Protobuf.IMGreetingKeysGet;
using Invite = Kivoro.Im.Protobuf.IMRockPaperScissorsInvite;

namespace Host.Server.Areas;

/// <summary>Rock, paper, scissors in a private chat, and greetings to start one. The server draws both hands, never the same.</summary>
sealed class FingerGameArea : IServerArea
{
    const string Hub = "kivoro-im-hub/api/v2/";
    /// <summary>
    /// Open is in seconds and is multiplied by 1000 where it meets the millisecond stamps. Win and
    /// Lose go out as my_result; a draw has no value because it can't happen.
    /// </summary>
    const int Open = 60, Win = 1, Lose = 3;
    readonly ServerTools tools;
    readonly Chats chats;
    readonly Purse purse;

    public FingerGameArea(ServerTools tools, Chats chats, Purse purse)
    {
        (this.tools, this.chats, this.purse) = (tools, chats, purse);
        tools.Store.Run($"create table if not exists finger_game(id text primary key, inviter text not null, invitee text not null, at integer not null, done integer not null default 0) without rowid");
    }

    public void Map(Routes routes)
    {
        routes.Protobuf(Hub + "rock_paper_scissors/invite", StartRound, once: true);
        routes.Protobuf(Hub + "rock_paper_scissors/invite_accept", Play, once: true);
        routes.Protobuf(Hub + "greeting_keys/get", _ => new Greetings.Response { Keys = { "greeting_hello", "greeting_nice_to_meet_you", "greeting_how_are_you" } });
    }

    IMessage StartRound(ServerRequest request)
    {
        var peer = request.Message<Invite.Request>().PeerUid;
        if (peer == request.User || tools.Store.First($"select 1 from user where id = {peer}") == null) throw new ServerError((int)Code.ScParameterInvalid, "no such person");
        var now = tools.NowMs;
        var since = now - Open * 1000;
        // Only an unfinished round of the last 60 seconds in the same direction blocks a new one,
        // so the peer may still invite back. A row stamped in the future, as after the clock was
        // set back, does not block.
        if (tools.Store.First($"select 1 from finger_game where inviter = {request.User} and invitee = {peer} and done = 0 and at > {since} and at <= {now}") != null)
            throw new ServerError((int)Code.ApiImRockPaperScissorInviteAlready, "already invited");
        var round = Guid.NewGuid().ToString("N");
        tools.Store.Run($"insert into finger_game(id, inviter, invitee, at) values({round}, {request.User}, {peer}, {now})");
        chats.Send(request.User, peer, MessageKind.Invitation, Json.Text(new JObject
        {
            ["round_id"] = round, ["timeout"] = Open, ["timestamp"] = now, ["inviter_uid"] = request.User, ["invitee_uid"] = peer,
        }));
        return new Invite.Response { RoundId = round, Timeout = Open, Timestamp = now };
    }

    IMessage Play(ServerRequest request)
    {
        var round = request.Message<Accept.Request>().RoundId;
        var game = tools.Store.First($"select inviter, invitee, at, done from finger_game where id = {round}") ?? throw new ServerError((int)Code.ApiImRockPaperScissorRoundIdNotExist, "no such round");
        if (game.Text(1) != request.User) throw new ServerError((int)Code.ApiImRockPaperScissorRoundIdNotBelongToUser, "not your round");
        // Math.Abs closes the round on both sides: a stamp 61,000 ms ago or 61,000 ms ahead is
        // over.
        if (game.Number(3) == 1 || Math.Abs(tools.NowMs - game.Number(2)) > Open * 1000) throw new ServerError((int)Code.ApiImRockPaperScissorRoundIdEnded, "the round is over");
        // Closed before anything is drawn or credited, so a later accept with the same id stops at
        // the check above.
        tools.Store.Run($"update finger_game set done = 1 where id = {round}");

        var mine = tools.Random.Next(3);
        var wins = tools.Random.Next(2) == 0;
        // With mine = 1 (paper) and a win, theirs is (1 + 2) % 3 = 0, rock; with a loss it is 2,
        // scissors. Adding 1 or 2 never gives mine again.
        var theirs = (mine + (wins ? 2 : 1)) % 3; // paper beats rock, scissors paper, rock scissors
        var coins = purse.ForWinning(wins ? request.User : game.Text(0));
        chats.Send(request.User, game.Text(0), MessageKind.GameResult, Result(theirs, mine, !wins), Result(mine, theirs, wins));
        return new Accept.Response();

        // Written from one side's view: hands 0 to 2 go out as 1 to 3, and the loser's text says 0
        // coins.
        string Result(int own, int other, bool won) => Json.Text(new JObject { ["round_id"] = round, ["my_result"] = won ? Win : Lose, ["my_play"] = own + 1, ["peer_play"] = other + 1, ["coins"] = won ? coins : 0 });
    }
}
