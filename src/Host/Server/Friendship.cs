namespace Host.Server;

/// <summary>Two are friends once each has asked for it. Only a first start and whoever greets newcomers make friends of two who haven't.</summary>
public static class Friendship
{
    public static void Make(ServerTools tools, string one, string other)
    {
        foreach (var (user, friend) in new[] { (one, other), (other, one) })
            tools.Store.Run($"insert into friend(user, friend, since) values({user}, {friend}, {tools.NowMs}) on conflict do nothing");
    }
}
