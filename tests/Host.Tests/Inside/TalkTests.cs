using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Host.People;
using Xunit;

namespace Host.Tests.Inside;

public class TalkTests
{
    static SmallTalk Friend(string name = "Mina", int seed = 1) => new(Profiles.All.First(p => p.Name == name), new Random(seed));

    [Theory]
    [InlineData("I'm so sad today", "hug")]
    [InlineData("heyyyyy", "hello")]
    [InlineData("want to dance?", "with dance")]
    [InlineData("haha what", "laugh")]
    [InlineData("ok thank you", "shy")]
    [InlineData("you are boring", "sad")]
    [InlineData("my cat is sick", "hug")]
    [InlineData("can’t sleep", "sleepy")]
    [InlineData("🎉", "cheer")]
    [InlineData("asdkjfhaskdjf", "wow")]
    [InlineData("我今天好累", "sleepy")]
    [InlineData("วันนี้เหนื่อยมาก", "shrug")]
    [InlineData("[nudge]", "nudge")]
    [InlineData("[photo]", "love")]
    public void Friends_feel_what_was_said(string said, string mood)
    {
        for (var seed = 0; seed < 5; seed++) Assert.Equal(mood, Friend(seed: seed).Answer(said, []).Mood);
    }

    [Theory]
    [InlineData("cats or dogs? choose wisely", "cats of course", "correct.")]
    [InlineData("cats or dogs? choose wisely", "a snail", "that wasn't even on the list")]
    [InlineData("is somebody looking after your cat?", "should I call the vet?", "yes. better once")]
    [InlineData("oh no. what happened?", "my train was late and it rained", "that's a lot for one day")]
    [InlineData("", "do you like cats?", "very much|all of them|quiet company|sleeps in the sun")]
    [InlineData("", "do you have a dog?", "plant|neighbours|dust bunny|one day")]
    [InlineData("", "do you like noodles?", "^noodles")]
    [InlineData("", "what is 12 * 3", "36")]
    [InlineData("", "谢谢", "小事小事|不客气啦")]
    public void They_know_what_the_talk_is_about(string asked, string said, string answer)
    {
        var reply = Friend().Answer(said, asked == "" ? [] : [asked]);
        Assert.Matches(answer, string.Join(' ', reply.Texts));
    }

    [Fact]
    public void They_never_say_the_same_twice()
    {
        string[] said = ["hi", "haha", "yes", "how are you?", "I'm tired", "tell me a joke", "pizza", "what do you think?", "I went home and then I read a little", "😂"];
        var friend = Friend("Theo");
        var mine = new List<string>();
        for (var i = 0; i < 400; i++)
        {
            var reply = i % 7 == 6 ? friend.Begin(mine) : friend.Answer(said[i % said.Length], mine);
            if (i < 60) Assert.NotEmpty(reply.Texts);
            foreach (var text in reply.Texts) mine.Insert(0, text);
        }
        Assert.Equal(mine.Count, mine.Distinct().Count());
    }

    [Fact]
    public void Every_mood_has_a_movement()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder.FullName, "content", "talk"))) folder = folder.Parent;
        string[] sources = [.. Directory.GetFiles(Path.Combine(folder.FullName, "content", "skills"), "*.txt"), Path.Combine(folder.FullName, "content", "chat", "together.txt")];
        var moves = sources.SelectMany(File.ReadLines).Select(line => Regex.Match(line, @"\| (\w+) [\d.]+ \w+")).Where(m => m.Success).Select(m => m.Groups[1].Value).Append("play").Append("poke").Append("nudge").Append("visit").Append("movein").ToHashSet();
        var moods = new[] { "english", "chinese", "thai", "people" }.SelectMany(name => Talk.Read(name).Topics).SelectMany(topic => topic.Lines.Concat(topic.Next.Select(n => n.Line))).Select(line => line.Mood);
        Assert.Empty(moods.Where(mood => mood != null && !moves.Contains(mood.StartsWith(ChattyFriend.With) ? mood[ChattyFriend.With.Length..] : mood)).Distinct());
    }
}
