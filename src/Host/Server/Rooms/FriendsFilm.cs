using System;
using System.IO;
using System.Linq;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>What is on the televisions of simulated people: their photos with a tune. It is made when somebody looks.</summary>
static class FriendsFilm
{
    const string Name = "the film of all friends";
    const int Most = 4;

    /// <summary>Where it can be had; null where no film plays.</summary>
    public static string Promise(ServerTools tools)
    {
        string[] photos = [.. (tools.Catalogue.Read("rooms")["photos"] as JArray ?? []).Select(photo => tools.Files.Find(photo.ToString())).Where(file => file != null).Take(Most)];
        if (!Film.CanPlay || photos.Length == 0 || tools.Files.Find("content/server/records/film.wav") is not { } tune) return null;
        tools.Files.Promise(Name, "jpg", () => File.ReadAllBytes(photos[0]));
        return tools.Files.Promise(Name, "mp4", () =>
        {
            var file = Path.Combine(Path.GetTempPath(), Guid.NewGuid() + ".mp4");
            try
            {
                Film.Make(file, tune, photos).GetAwaiter().GetResult();
                return File.ReadAllBytes(file);
            }
            finally { File.Delete(file); }
        });
    }
}
