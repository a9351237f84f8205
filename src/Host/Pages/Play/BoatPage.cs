/*
 * Hosts the FloatingScene and turns its settlement announcement into a picture in the album. Hear
 * picks out the photo details, Take has a snapshot made from them, and OnWater paints sky and
 * water around the people on a worker thread before the result is kept. Offer stands apart: it
 * asks whether to join a boat and pushes the scene's page on a yes.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Server;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The boats. Two who know each other when they part get a picture of the two of them.</summary>
sealed class BoatPage : ScenePage
{
    /// <summary>From the picture's upper edge.</summary>
    const float Horizon = 0.37f, Surface = 0.69f, Depth = 0.75f;

    public BoatPage(JToken data) : base(Titles.Of("FloatingScene"), "FloatingScene", data) => ClosesItself = true;

    public override void Shown()
    {
        base.Shown();
        Screen.Announced -= Hear;
        Screen.Announced += Hear;
    }

    public override void Hidden()
    {
        base.Hidden();
        // Being covered by another page isn't leaving: while this page is still in the stack it
        // goes on listening, so a settlement announced meanwhile still yields a picture.
        if (!Screen.Stack.Contains(this)) Screen.Announced -= Hear;
    }

    /// <summary>Who does something else in the 3D part, or answers another question, isn't disturbed.</summary>
    public static async void Offer(PhoneScreen screen, Push.Boat boat)
    {
        if (screen.Top is ScenePage || screen.HasPopup) return;
        var answer = await screen.Dialog(new JObject
        {
            ["title"] = Say.Of("phone_boats_call"), ["content"] = Say.Of("phone_boats_call_line"), ["positive"] = Say.Of("phone_boats_call_go"), ["negative"] = Say.Of("phone_boats_call_later"),
            ["showCancel"] = false,
        });
        if (answer == "positive") screen.Display.Post(() => screen.Push(RouteTable.Around("FloatingScene", new JObject { ["enterType"] = 1, ["routeType"] = boat.Route, ["gender"] = boat.Gender })));
    }

    void Hear(string name, JToken meeting)
    {
        // A settlement without a photoInfo object is passed over.
        if (name == "kFloatingSettlementPublicIdentity" && meeting?["photoInfo"] is JObject photo) Take(photo);
    }

    async void Take(JObject photo)
    {
        // The tuple is evaluated from left to right, so the hour is read after the snapshot call
        // has answered, and by the clock in Options.
        var (reply, hour) = (await Screen.Guest.Call("SnapshotService", "CreateFloatingSnapshot", photo), Screen.Options.Clock.GetLocalNow().Hour);
        if (Json.Object(reply?["result"]).Get("floating_image", "") is not { Length: > 0 } file) return;
        // Drawing and encoding stay off the display's thread; keeping the picture and the toast
        // are posted back to it.
        var picture = await Task.Run(() => OnWater(file, hour));
        Screen.Display.Post(() =>
        {
            if (picture != null && Album.Keep(Screen.Options, picture)) Screen.Toast(Say.Of("phone_boats_picture"));
        });
    }

    /// <summary>With the sky of the hour behind them.</summary>
    static byte[] OnWater(string file, int hour)
    {
        using var people = SKImage.FromEncodedData(file);
        // Null stands for a file that can't be decoded; Take then keeps nothing and shows no
        // toast.
        if (people == null) return null;
        // The first matching case wins, so the order matters: hour 3 is also below 8 but takes the
        // night colours. Hour 6 or 18 gets the second set, hour 12 the last.
        var (sky, horizon, near, far) = hour is < 5 or >= 20 ? ("#1F2A5C", "#6C6AA8", "#2E4A86", "#17306A") : hour is < 8 or >= 17 ? ("#F7B7A3", "#FFE3C4", "#E39AA0", "#8A7FB8") : ("#8CC7F2", "#EAF4F2", "#7CC4EA", "#2F86C4");
        using var surface = SKSurface.Create(new SKImageInfo(people.Width, people.Height));
        Fill(0, Horizon, sky, horizon);
        Fill(Horizon, 1, near, far);
        // The people go over sky and water, and the next two fills go over the people. The first
        // runs from far with alpha 00, "#0017306A" at night, to full far, so in a picture 1000
        // high they fade between 690 and 750 and are hidden below.
        surface.Canvas.DrawImage(people, 0, 0);
        // What is below the surface.
        Fill(Surface, Depth, "#00" + far[1..], far);
        Fill(Depth, 1, far, far);
        using var picture = surface.Snapshot();
        using var data = picture.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();

        // Takes top and bottom as fractions of the height and turns them into pixels.
        void Fill(float top, float bottom, string from, string to)
        {
            (top, bottom) = (top * people.Height, bottom * people.Height);
            // The gradient's points are canvas coordinates, so it must start at top, not at 0, to
            // span just this band.
            using var shade = SKShader.CreateLinearGradient(new SKPoint(0, top), new SKPoint(0, bottom), [SKColor.Parse(from), SKColor.Parse(to)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shade };
            surface.Canvas.DrawRect(SKRect.Create(0, top, people.Width, bottom - top), paint);
        }
    }
}
