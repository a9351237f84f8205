/*
 * Sends a filled sample of each message type in one assembly through the external protoc program
 * and compares what returns. The samples become fields of a single wrapper message, which protoc
 * decodes to text and encodes again by a schema written for this run. SchemaOfEverything, Join and
 * Split all follow the order of the same array and take field numbers from Number, so they must
 * change together.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Com.Kivoro.Quorvel.Proto.Base;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Xunit;

namespace Wire.Tests;

/// <summary>Every message against protoc, which reads the schema files by itself.</summary>
public class ProtocTests
{
    /// <summary>
    /// The two runs set the first and the second member of each oneof, as a message can hold only
    /// one at a time.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public async Task Every_field_of_every_message_passes_there_and_back(int oneofMember)
    {
        // These instances serve only to reach the descriptors; Sample.Of makes the filled
        // messages.
        var sent = typeof(CommonMessage).Assembly.GetTypes()
            .Where(type => typeof(IMessage).IsAssignableFrom(type))
            .Select(type => ((IMessage)Activator.CreateInstance(type)).Descriptor)
            .OrderBy(type => type.File.Name).ThenBy(type => type.Index)
            .Select(type => Sample.Of(type, oneofMember))
            .ToArray();
        using var folder = new Folder();
        File.WriteAllText(Path.Combine(folder.Path, "everything.proto"), SchemaOfEverything(sent));

        var text = await Protoc(folder.Path, "--decode=Everything", Join(sent));
        var back = await Protoc(folder.Path, "--encode=Everything", text);

        // For a field that the schema doesn't know, protoc prints the number in place of the name,
        // as in "7: 1" or "7 {". A line that starts so means that the code has a field the schema
        // lacks.
        Assert.DoesNotMatch(new Regex(@"^\s*\d+(:| \{)", RegexOptions.Multiline), Encoding.UTF8.GetString(text));
        Assert.Equal(sent, Split(back, sent));
    }

    // One field for each message, so that protoc runs once for all of them.
    static string SchemaOfEverything(IMessage[] messages) => new StringBuilder("syntax = \"proto3\";\n")
        .AppendJoin("", messages.Select(message => message.Descriptor.File.Name).Distinct().Select(file => $"import \"{file}\";\n"))
        .Append("message Everything {\n")
        .AppendJoin("", messages.Select((message, i) => $"  .{message.Descriptor.FullName} m{i} = {Number(i)};\n"))
        .Append("}\n")
        .ToString();

    /// <summary>
    /// Field numbers in protobuf start at 1, so index 0 can't be used as it is.
    /// </summary>
    static int Number(int index) => index + 1;

    static byte[] Join(IMessage[] messages)
    {
        using var bytes = new MemoryStream();
        // Disposing the writer flushes its buffer, which must happen before ToArray, and leaveOpen
        // keeps the memory stream usable.
        using (var output = new CodedOutputStream(bytes, leaveOpen: true))
        {
            for (var i = 0; i < messages.Length; i++)
            {
                output.WriteTag(Number(i), WireFormat.WireType.LengthDelimited);
                output.WriteMessage(messages[i]);
            }
        }
        return bytes.ToArray();
    }

    static IMessage[] Split(byte[] bytes, IMessage[] like)
    {
        var input = new CodedInputStream(bytes);
        // Each step reads on from where the last one stopped in the shared input, so the messages
        // must be taken strictly in order.
        return like.Select((message, i) =>
        {
            Assert.Equal(WireFormat.MakeTag(Number(i), WireFormat.WireType.LengthDelimited), input.ReadTag());
            return message.Descriptor.Parser.ParseFrom(input.ReadBytes());
        }).ToArray();
    }

    static async Task<byte[]> Protoc(string folder, string action, byte[] input)
    {
        // The paths of protoc and the schema folders are metadata of the test assembly, so the
        // build has to supply these three keys.
        var tools = typeof(ProtocTests).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().ToDictionary(item => item.Key, item => item.Value);
        using var protoc = Process.Start(new ProcessStartInfo(tools["protoc"], [action, "-I", folder, "-I", tools["schema"], "-I", tools["protoc-include"], "everything.proto"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        });
        using var output = new MemoryStream();
        // Both outputs are read before the input is written. Otherwise a full pipe could leave
        // protoc and the test waiting for each other.
        var reading = protoc.StandardOutput.BaseStream.CopyToAsync(output);
        var errors = protoc.StandardError.ReadToEndAsync();
        await protoc.StandardInput.BaseStream.WriteAsync(input);
        // protoc reads to the end of its input, so without closing it neither the output nor the
        // process would end.
        protoc.StandardInput.Close();
        await reading;
        await protoc.WaitForExitAsync();
        Assert.True(protoc.ExitCode == 0, await errors);
        return output.ToArray();
    }

    sealed class Folder : IDisposable
    {
        public readonly string Path = Directory.CreateTempSubdirectory().FullName;

        public void Dispose() => Directory.Delete(Path, true);
    }
}
