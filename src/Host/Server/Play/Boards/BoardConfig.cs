using System;
using System.Linq;
using System.Security.Cryptography;
using Google.Protobuf;
using Host.Bridge;
using Kivoro.Ludogame.Protobuf.APIGameResourcesConfig;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;

namespace Host.Server.Play.Boards;

/// <summary>What the stage of the board game is told before it opens: the board by the rules, everything that one sees and hears by the content's list.</summary>
static class BoardConfig
{
    public static Response Read(ServerTools tools)
    {
        var listed = tools.Catalogue.Read("boardgame");
        var config = listed.Count == 0 ? new Response() : new JsonParser(JsonParser.Settings.Default.WithIgnoreUnknownFields(true)).Parse<Response>(Json.Text(listed));
        config.Logic = new Logic { TurnCountDown = BoardArea.TurnTime };
        config.LogicShow = new GameLogicShow { NewRoundAssetMills = BoardArea.Opening * 1000, ChosePropCountDown = BoardArea.ChooseTime };
        config.GameBoard = new GameBoard { LogicBoardSpaces = { Board.Describe() } };
        // The phone reads pictures from the web only.
        foreach (var item in config.Prop?.Item ?? [])
            (item.IconUrl, item.TipsUrl) = (tools.Files.Absolute(item.IconUrl) ?? "", tools.Files.Absolute(item.TipsUrl) ?? "");
        config.GameResourcesVersion = config.LatestGameResourcesVersion = Version(tools.Store, config.ToByteArray(), tools.NowMs);
        return config;
    }

    /// <summary>Phones keep what they were told, until there is something newer: when it changed last.</summary>
    static long Version(Store store, byte[] config, long now)
    {
        var (stamp, kept) = (Convert.ToHexStringLower(SHA256.HashData(config)), store.First($"select stamp, version from board_config"));
        if (kept?.Text(0) == stamp) return kept.Value.Number(1);
        var version = Math.Max(now, (kept?.Number(1) ?? 0) + 1);
        store.Run($"insert into board_config values(0, {stamp}, {version}) on conflict do update set stamp = excluded.stamp, version = excluded.version");
        return version;
    }
}
