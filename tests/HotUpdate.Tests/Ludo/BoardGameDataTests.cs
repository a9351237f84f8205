using Kivoro.Base.Protobuf;
using KivoroGame;

namespace HotUpdate.Tests;

public sealed class BoardGameDataTests
{
    [Theory]
    [InlineData("", "")]
    [InlineData("abcdefghijklmnopqrstuvwxyz012345", "abcdefghijklmnopqrstuvwxyz012345")]
    [InlineData("abcdefghijklmnopqrstuvwxyz0123456", "abcdefghijklmnopqrstuvwxyz01234...")]
    [InlineData("一二三四五六七八", "一二三四五六七八")]
    [InlineData("一二三四五六七八九", "一二三四五六七...")]
    public void Long_names_leave_room_for_others(string name, string shown) => Assert.Equal(shown, LdRoomUserInfo.SplitNickName(name));

    [Fact]
    public void Frost_on_somebodys_clothes_shows_on_the_board_only_while_it_lasts()
    {
        static LdRoomUserInfo Card(int state) => new(new UserInfo { EffectStacks = { new Kivoro.Base.Protobuf.EffectStack { Name = "frozen", State = state } } });
        Assert.True(Card(1).isFrozen);
        Assert.False(Card(0).isFrozen);
    }
}
