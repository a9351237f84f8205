using System.Linq;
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
        (config.GameResourcesVersion, config.LatestGameResourcesVersion, config.AppSssetVersion) = (PartyRecords.ResourcesVersion, PartyRecords.ResourcesVersion, 0);
        config.Logic = new Logic { TurnCountDown = BoardArea.TurnTime };
        config.LogicShow = new GameLogicShow { NewRoundAssetMills = BoardArea.Opening * 1000, ChosePropCountDown = BoardArea.ChooseTime };
        config.GameBoard = new GameBoard { LogicBoardSpaces = { Board.Describe() } };
        // The phone reads pictures from the web only.
        foreach (var item in config.Prop?.Item ?? [])
            (item.IconUrl, item.TipsUrl) = (tools.Files.Absolute(item.IconUrl) ?? "", tools.Files.Absolute(item.TipsUrl) ?? "");
        return config;
    }
}
