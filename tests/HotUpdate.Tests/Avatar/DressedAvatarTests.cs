namespace HotUpdate.Tests.Avatar;

public class DressedAvatarTests : AvatarTest
{
    [Fact]
    public void An_outfit_record_becomes_a_dressed_avatar()
    {
        var avatar = Dressed(Looks[1]);
        for (int turn = 0; turn < 360; turn += 90)
            Save(Picture(new(0, 1.1f, 0), 7, turn), "mia" + turn);
        Assert.Empty(Errors);
    }
}
