using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Photos that two in boats show each other. Each is covered until the other one has shown one, too.</summary>
static class BoatPhotos
{
    /// <returns>Where the photo lies on this phone; null for none.</returns>
    public static async Task<JToken> Send(PhoneScreen screen, JObject wanted)
    {
        var picker = new PhotoPicker(1, false);
        screen.Push(picker);
        if ((await picker.Ended.Task as JArray)?.FirstOrDefault() is not JObject chosen || chosen.Get("imagePath", "") is not { Length: > 0 } path) return null;
        if (screen.KeepFile(path) is not { } kept)
        {
            screen.Toast(Say.Of("phone_failed"));
            return null;
        }
        screen.Ask("phone/group/send", new JObject
        {
            ["group"] = wanted["groupId"], ["kind"] = MessageKind.Picture, ["content"] = new JObject { [ChatLine.Address] = screen.AddressOf(kept) },
        }, answer =>
        {
            if (answer == null) screen.Toast(Say.Of("phone_not_sent"));
        });
        return new JObject { ["imagePath"] = path };
    }

    /// <summary>Shows the photo at full size once it isn't covered; before that, one's own is due.</summary>
    public static Task<JToken> Answer(PhoneScreen screen, JObject photo)
    {
        if (photo.Get("isShowPixel", false)) return Send(screen, photo);
        screen.Push(new PicturePage(new JObject { ["url"] = photo["originImgUrl"] }));
        return Task.FromResult<JToken>(null);
    }
}
