using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Which page answers to which route of the 3D part.</summary>
public sealed class RouteTable
{
    readonly Dictionary<string, Func<JObject, Task<JToken>>> routes = new(StringComparer.Ordinal);
    readonly PhoneScreen screen;

    public RouteTable(PhoneScreen screen)
    {
        this.screen = screen;
        On("unityContainerPage", p =>
        {
            var scene = p.Get<string>("sceneName") ?? "";
            screen.Push(scene == "UserAvatarSettings" ? new WardrobePage() : new ScenePage(Titles.Of(scene), scene, p["sceneData"]));
            return Task.FromResult<JToken>(null);
        });
        On("virtual_image_edit_page", _ =>
        {
            screen.Push(new WardrobePage());
            return Task.FromResult<JToken>(null);
        });
        OnPage("open_html_page", p => new WebPage(p.Get<string>("url") ?? "", p.Get<string>("centerTitle") ?? ""), waits: false);
        OnPage("graphics_setting", _ => Places.Quality(), waits: false);
        OnPage("callSystemPhotoAbility", p => new PhotoPicker(1, p.Get<int?>("albumType") == 4));
        OnPage("multiple_all_albums_picker_page", p => new PhotoPicker(Math.Clamp(p.Get<int?>("maxAllSelectCount") ?? 9, 1, 99), false));
        OnPage("picture_preview", p => new PicturePage(p), waits: false);
        OnPage("preview_media_page", p => new PicturePage(p), waits: false);
        On("open_conversation", p =>
        {
            screen.Push(new ChatPage(new Friend(p.Get<string>("targetId") ?? "", p.Get<string>("name") ?? "", p.Get<string>("profile"))));
            return Task.FromResult<JToken>(null);
        });
        On("shopping_cart_page", p => CartSheet.Show(screen, p));
        On("profile_page", p => ProfileSheet.Show(screen, p.Get<string>("userid")));
        On("share", p => ShareSheet.Show(screen, p));
        On("report", p => ReportSheet.Show(screen, p));
        On("multi_report", p => ReportSheet.Choose(screen, p));
    }

    public void On(string route, Func<JObject, Task<JToken>> open) => routes[route] = open;

    /// <param name="waits">Whether the caller waits for what the page returns when it closes.</param>
    public void OnPage(string route, Func<JObject, Page> make, bool waits = true) => On(route, parameters =>
    {
        var page = make(parameters);
        screen.Push(page);
        return waits ? page.Ended.Task : Task.FromResult<JToken>(null);
    });

    public Task<JToken> Open(string route, JObject parameters)
    {
        if (routes.TryGetValue(route, out var open)) return open(parameters);
        screen.Toast(Say.Of("phone_no_page"));
        return Task.FromException<JToken>(new Bridge.ServiceError(1, "no such page: " + route));
    }
}
