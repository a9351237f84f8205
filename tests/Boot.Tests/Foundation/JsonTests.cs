/*
 * Holds the JSON helper to exact text: records are written under a German culture, and awkward
 * strings go through writing, parsing and writing again.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Threading;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Boot.Tests.Foundation;

public class JsonTests
{
    sealed class Record
    {
        public string zeta;
        public int alpha;
        public float part;
        public List<string> names;
    }

    [Fact]
    public void Records_keep_their_order_and_any_culture_writes_alike()
    {
        var culture = Thread.CurrentThread.CurrentCulture;
        // German formats 1.5 as 1,5, so a writer or reader that followed the thread's culture
        // would fail the comparisons below.
        Thread.CurrentThread.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        try
        {
            Assert.Equal("""{"zeta":null,"alpha":0,"part":1.5,"names":null}""", Json.Write(new Record { part = 1.5f }));
            Assert.Equal("""{"part":1.5}""", Json.WriteBrief(new Record { part = 1.5f }));
            Assert.Equal(1.5f, Json.Read<Record>("""{"PART":"1.5"}""").part);
        }
        finally
        {
            Thread.CurrentThread.CurrentCulture = culture;
        }
    }

    [Fact]
    public void Texts_pass_unchanged()
    {
        // A reader that turns date-like text into a date value could lose the +02:00 form, and the
        // lone high surrogate in half has no valid UTF-8 encoding.
        const string date = "2024-03-05T07:08:09+02:00", half = "a\uD83D";
        var token = Json.Parse(Json.Write(new { date, half, @null = (string)null }));
        Assert.Equal((date, half), ((string)token["date"], (string)token["half"]));
        Assert.Equal(date, Json.Read<Dictionary<string, object>>(Json.Write(token))["date"]);
        // A written null comes back as a token of type Null, while a key that was not written
        // yields a plain C# null.
        Assert.Equal((JTokenType.Null, null), (token["null"].Type, token["absent"]));
        Assert.ThrowsAny<JsonException>(() => Json.Parse("{} {}"));
    }
}
