namespace Host.Server.Play.Boats;

// Nobody came, and one has left the water: a little later somebody does row out.
sealed partial class Meetings
{
    /// <summary>In seconds: who waited this long hears when somebody comes, so much later.</summary>
    const double Patience = 12, Earliest = 30, Longest = 60;

    public void StopLooking(string user)
    {
        if (searches.Remove(user, out var search) && tools.NowMs - search.Since > Patience * 1000) tools.Store.AfterCommit(() => tools.Loop.Within(() => Call(user, search)));
    }

    async void Call(string user, Search search)
    {
        await tools.Delay(Earliest + (Longest - Earliest) * tools.Random.NextDouble());
        if (Of(user) == null && SearchOf(user) == null && begun[user] == search.Number && Left(user, search.Route) > 0) tools.Push(user, new Push.Boat((int)search.Route, search.Gender));
    }
}
