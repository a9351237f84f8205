using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What people put into things of a room: texts on boards, pictures in frames.</summary>
sealed class PropArea : IServerArea
{
    const string Contents = "api/proxy/order-api/orvane/merrow/assets/props_content_";
    readonly ServerTools tools;

    public PropArea(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"""
            create table if not exists prop_content(
                space text not null, object text not null, user text not null, content text not null, extra text not null, type integer not null, primary key(space, object)) without rowid
            """);
    }

    public void Map(Routes routes)
    {
        routes.Json(Contents + "list", List);
        routes.Json(Contents + "update", Update);
        routes.Json(Contents + "clean", Clean);
    }

    JToken List(ServerRequest request)
    {
        var thing = request.TextOr("object_id", "", 64);
        return new JObject
        {
            ["list"] = new JArray(tools.Store.Rows($"select object, content, extra from prop_content where space = {request.TextOr("space_id", "", 64)} and ({thing} = '' or object = {thing})")
                .Select(row => new JObject
                {
                    ["object_id"] = row.Text(0),
                    ["content"] = row.Text(1),
                    ["content_extra"] = Json.Object(row.Text(2)),
                    ["content_title"] = "",
                    ["audit_business_id"] = "",
                    ["content_client"] = new JObject(),
                })),
        };
    }

    /// <summary>Things belong to who wrote on them, and to whose room it is.</summary>
    JToken Update(ServerRequest request)
    {
        var (space, thing) = (request.TextOr("space_id", request.User, 64), request.Id("object_id"));
        var (content, extra) = (request.TextOr("content", ""), request.TextOr("content_extra", ""));
        var changed = tools.Store.Run($"""
            insert into prop_content values({space}, {thing}, {request.User}, {content}, {extra}, {request.Number("object_type")})
            on conflict do update set user = excluded.user, content = excluded.content, extra = excluded.extra, type = excluded.type
                where user = excluded.user or space = excluded.user
            """);
        return changed == 1 ? new JObject { ["code"] = 0, ["status"] = "success", ["reason"] = "", ["result"] = "" } : throw NotYours();
    }

    JToken Clean(ServerRequest request) =>
        tools.Store.Run($"delete from prop_content where space = {request.TextOr("space_id", request.User, 64)} and object = {request.Id("object_id")} and (user = {request.User} or space = {request.User})") == 1
            ? new JObject { ["object_id"] = request.Id("object_id") }
            : throw NotYours();

    static ServerError NotYours() => new(ServerError.NotFound, "nothing of yours there");
}
