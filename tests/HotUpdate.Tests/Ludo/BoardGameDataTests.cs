/*
 * Checks the data of the board game without opening a page: shortened names, the frost on a
 * player, the game's description in the disk cache, and the board the client has of its own. The
 * tests call the classes directly and compare whole values. The cache test expects an empty cache
 * at its start, so nothing may have stored a description before it.
 */
using System.Linq;
using Kivoro.Base.Protobuf;
using Kivoro.Ludogame.Protobuf.APIGameResourcesConfig;
using Kivoro.Ludogame.Protobuf.GameResourcesConfig;
using KivoroGame;

namespace HotUpdate.Tests;

public sealed class BoardGameDataTests
{
    /// <summary>
    /// The rows fit a limit of 32 where a Latin letter counts 1 and a Chinese character 4. Eight of
    /// the latter make 32 and stay; with a ninth the name is cut to seven, 28, and dots. Of 33
    /// letters 31 are kept. An emoji is dropped whole and not split between its two halves.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("abcdefghijklmnopqrstuvwxyz012345", "abcdefghijklmnopqrstuvwxyz012345")]
    [InlineData("abcdefghijklmnopqrstuvwxyz0123456", "abcdefghijklmnopqrstuvwxyz01234...")]
    [InlineData("abcdefghijklmnopqrstuvwxyz0123😀😀", "abcdefghijklmnopqrstuvwxyz0123...")]
    [InlineData("一二三四五六七八", "一二三四五六七八")]
    [InlineData("一二三四五六七八九", "一二三四五六七...")]
    public void Long_names_leave_room_for_others(string name, string shown) => Assert.Equal(shown, LdRoomUserInfo.SplitNickName(name));

    [Fact]
    public void Frost_on_somebodys_clothes_shows_on_the_board_only_while_it_lasts()
    {
        // The entry is there in both cases; only its State tells whether the frost lasts.
        static LdRoomUserInfo Card(int state) => new(new UserInfo { EffectStacks = { new Kivoro.Base.Protobuf.EffectStack { Name = "frozen", State = state } } });
        Assert.True(Card(1).isFrozen);
        Assert.False(Card(0).isFrozen);
    }

    [Fact]
    public void What_the_game_is_made_of_reads_back_as_it_was_kept()
    {
        Assert.Null(LudoDiskCacheHelper.GetLudoEnvironmentInfo());
        // Values that suffer easily in a text: long.MaxValue would lose digits as a double, the
        // address has a query and curly quotes, and one colour is negative.
        var told = new Response
        {
            GameResourcesVersion = long.MaxValue, AppSssetVersion = 2, Logic = new() { TurnCountDown = 20 }, LogicShow = new() { NewRoundAssetMills = 2500 },
            GameBoard = new() { LogicBoardSpaces = { new LogicBoardSpace { SpaceId = 5, TurnColor = -1 }, new LogicBoardSpace { SpaceId = 6 } } },
            Prop = new() { Item = { new PropItem { PropId = 1001, IconUrl = "http://a/b.png?c=“d”" } }, Skill = { new PropSkill { SkillId = 1, TargetNum = 2 } } },
            EpicMoments = { new EpicMoment { Type = 3 } }, GameAssetInfos = { new GameAssetInfo { AssetKey = "a", AssetPath = "b" } }, GameSoundInfos = { new GameSoundInfo { SoundKey = "s" } },
        };
        LudoDiskCacheHelper.SetLudoEnvironmentInfo(LudoEnvironmentInfo.Of(told));
        var kept = LudoDiskCacheHelper.GetLudoEnvironmentInfo();
        // The kept parts are put back into a Response, because protobuf messages compare field by
        // field. A part added to LudoEnvironmentInfo has to be filled in above and copied here, or
        // its loss goes unnoticed.
        Assert.Equal(told, new()
        {
            GameResourcesVersion = kept.GameResourcesVersion, AppSssetVersion = kept.AppSssetVersion, Logic = kept.Logic, LogicShow = kept.GameLogicShow, GameBoard = kept.GameBoard, Prop = kept.Prop,
            EpicMoments = { kept.EpicMoments }, GameAssetInfos = { kept.GameAssetInfos }, GameSoundInfos = { kept.GameSoundInfos }, LoadIngTags = { kept.LoadingTags }, Events = { kept.Events },
        });

        // Of an older program, say.
        LocalStorage.SetString("CacheLudoEnvironmentInfo", "{");
        // A text that can't be parsed counts as nothing kept and must not throw.
        Assert.Null(LudoDiskCacheHelper.GetLudoEnvironmentInfo());
    }

    /// <summary>What the workshop plays on, and whoever gets none from the server.</summary>
    [Fact]
    public void The_usual_board_is_the_one_by_whose_rules_the_server_plays() =>
        Assert.Equal(Host.Server.Play.Boards.Board.Describe().OrderBy(s => s.SpaceId), LdNetMgr.Spaces().OrderBy(s => s.SpaceId));
}
