using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// The label of the record that plays in a room.
public sealed partial class PhoneScreen
{
    const float RecordCover = 40;

    TaskCompletionSource<JToken> recordTapped;
    View record;

    /// <summary>Answers when it is tapped, or with nothing as soon as another one takes its place. Without a record there is none.</summary>
    Task<JToken> Record(JObject request)
    {
        recordTapped?.TrySetResult(null);
        recordTapped = new();
        record?.RemoveSelf();
        record = null;
        if (request["disc"] is not JObject disc || Top is not RoomPage room) return Task.FromResult<JToken>(null);
        var tapped = recordTapped;
        var frame = request["frame"] as JObject ?? [];
        record = new Stack
        {
            Name = "RecordLabel", Sideways = true, Gap = 10, Height = RecordCover + 10, Corner = RecordCover / 2 + 5, Padding = (5, 5, 16, 5), Fill = SKColors.White, Shadow = Theme.Soft,
            Across = Align.End, Down = Align.Start, MaxWidth = frame.Get("width", 0f) / Display.PixelsPerPoint,
            Margin = (0, frame.Get("top", 0f) / Display.PixelsPerPoint, 12, 0), Tapped = () => tapped.TrySetResult("tap"),
        }.Add(
            new Picture(disc.Get("image", ""), RecordCover / 2) { Width = RecordCover, Height = RecordCover },
            new Label(Say.Of(disc.Get("title", "")), Theme.Small, lines: 1) { Down = Align.Centre },
            new Icon(request.Get("isPlaying", false) ? "pause" : "play", 18, Theme.Coral) { Full = true, Down = Align.Centre });
        room.ShowRecord(record);
        return tapped.Task;
    }
}
