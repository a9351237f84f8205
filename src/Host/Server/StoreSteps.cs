using System;

namespace Host.Server;

/// <summary>
/// What has changed in stored data, in order. An area makes its tables in their first form and leaves that statement alone;
/// whatever they get later is a step at the end of this list, and a step never changes. New and old stores go through the same steps.
/// They add and fill, and take nothing away: an older program may open the store again.
/// </summary>
static class StoreSteps
{
    static readonly Action<Store>[] all =
    [
        static store =>
        {
            store.AddColumn("user", "pictures", "text not null default ''");
            store.AddColumn("message", "sender_content", "text");
        },
        static store => store.AddColumn("user", "is_private", "integer not null default 0"),
        static store =>
        {
            store.AddColumn("prop_content", "client", "text not null default '{}'");
            store.AddColumn("prop_content", "at", "integer not null default 0");
        },
        static store =>
        {
            store.AddColumn("post", "acted", "text not null default ''");
            store.AddColumn("post", "privacy", "integer not null default 0");
            store.AddColumn("post", "attempt", "text not null default ''");
        },
        static store => store.AddColumn("post", "featured", "integer not null default 0"),
        static store =>
        {
            // The number of a deleted post may come again.
            store.Run($"delete from echo where post not in (select id from post)");
            store.Run($"delete from echo_read where post not in (select id from post)");
            store.Run($"create trigger post_gone after delete on post begin delete from echo where post = old.id; delete from echo_read where post = old.id; end");
        },
        static store => store.AddColumn("post_like", "at", "integer not null default 0"),
        static store =>
        {
            // Cards in chats keep the numbers of posts and answers, so none is given twice.
            store.Run($"create table last_number(post integer not null, echo integer not null)");
            store.Run($"insert into last_number values((select coalesce(max(id), 0) from post), (select coalesce(max(id), 0) from echo))");
            store.Run($"""
                create trigger post_number after delete on post begin
                    update last_number set post = max(post, old.id); delete from prop_content where space = cast(old.id as text); end
                """);
            store.Run($"create trigger echo_number after delete on echo begin update last_number set echo = max(echo, old.id); end");
        },
        static store => store.AddColumn("murmur", "scale", "real not null default 1"),
        static store => store.AddColumn("follow", "at", "integer not null default 0"),
        static store => store.AddColumn("murmur", "asset", "text not null default 'shell_murmur'"),
        static store =>
        {
            // Murmurs, weather and flowers keep the number of what was used up for them, so none is given twice.
            store.Run($"create table last_thing(object integer not null)");
            store.Run($"insert into last_thing values(max((select coalesce(max(object_id), 0) from owned), (select coalesce(max(cast(object as integer)), 0) from murmur)))");
            store.Run($"create trigger thing_number after delete on owned begin update last_thing set object = max(object, old.object_id); end");
        },
    ];

    /// <summary>Each step is there whole or not at all.</summary>
    public static void Run(Store store)
    {
        while (store.Transaction(() =>
        {
            var done = store.Version;
            if (done >= all.Length) return false;
            all[done](store);
            store.Version = done + 1;
            return true;
        }))
        {
        }
    }
}
