/*
 * Fills messages from their descriptors, without naming their classes. Of walks through the fields
 * and asks Value for each content, and Value calls Of again for a nested message, one level
 * deeper.
 */
using System.Collections;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Google.Protobuf.WellKnownTypes;

namespace Wire.Tests;

/// <summary>Messages with every field set, each to a value of its own.</summary>
static class Sample
{
    /// <param name="member">which member of a oneof is set</param>
    public static IMessage Of(MessageDescriptor type, int member = 0, int depth = 0)
    {
        // Parsing no bytes gives an empty message of a type known only by its descriptor.
        var message = type.Parser.ParseFrom(ByteString.Empty);
        if (type == Any.Descriptor)
        {
            // An Any names the type of the bytes it holds, so made-up field values would not fit
            // together.
            return Any.Pack(new StringValue { Value = "packed" });
        }
        foreach (var field in type.Fields.InFieldNumberOrder())
        {
            var siblings = field.ContainingOneof?.Fields;
            // Setting a second member of a oneof would clear the first, so one is chosen; with a
            // single member, 1 % 1 = 0 still sets it. Types that contain themselves end at depth
            // 6, where message fields stay unset, maps included, since a map field counts as a
            // message.
            if ((siblings != null && siblings.IndexOf(field) != member % siblings.Count) || (field.FieldType == FieldType.Message && depth == 6))
            {
                continue;
            }
            if (field.IsMap)
            {
                // A map entry is a message with the key as field 1 and the value as field 2.
                var entry = field.MessageType.Fields;
                ((IDictionary)field.Accessor.GetValue(message)).Add(Value(entry[1], member, depth), Value(entry[2], member, depth));
            }
            else if (field.IsRepeated)
            {
                var list = (IList)field.Accessor.GetValue(message);
                list.Add(Value(field, member, depth));
                list.Add(Value(field, member, depth));
            }
            else
            {
                field.Accessor.SetValue(message, Value(field, member, depth));
            }
        }
        return message;
    }

    /// <summary>
    /// Most values derive from the field number, so swapped fields show up: an int64 field 3 gets
    /// -(2^40) - 3, beyond 32 bits. The letter é takes two bytes in UTF-8, which tests lengths.
    /// Types not listed throw, so a schema that starts to use one needs a case here.
    /// </summary>
    static object Value(FieldDescriptor field, int member, int depth) => field.FieldType switch
    {
        FieldType.Message => Of(field.MessageType, member, depth + 1),
        FieldType.Enum => System.Enum.ToObject(field.EnumType.ClrType, field.EnumType.Values.Last().Number),
        FieldType.String => "é" + field.FieldNumber,
        FieldType.Bytes => ByteString.CopyFrom(0, 255, (byte)field.FieldNumber),
        FieldType.Bool => true,
        FieldType.Float => field.FieldNumber + 0.5f,
        FieldType.Double => field.FieldNumber + 0.5,
        FieldType.Int32 => -field.FieldNumber,
        FieldType.Int64 => -(1L << 40) - field.FieldNumber,
        FieldType.UInt32 => uint.MaxValue - (uint)field.FieldNumber,
        FieldType.UInt64 => ulong.MaxValue - (ulong)field.FieldNumber,
        _ => throw new System.NotSupportedException(field.FullName),
    };
}
