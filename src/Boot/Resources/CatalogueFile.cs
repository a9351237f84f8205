/*
 * Turns a dictionary of records into compact bytes and back, by reflection over the records'
 * public fields. The bytes are a head, a table of the distinct texts, and one tree of tagged
 * values that names each text by its index. Writer makes the tree first, because the table is
 * complete only after that, and Write then puts the table in front. Reader walks the tree in the
 * same order, led by the type it is to fill. Both number the record types by first appearance, so
 * the two sides have to be changed together.
 */
using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Reflection;
using System.Text;

namespace AssetCfg;

/// <summary>
/// A dictionary of records as a file. Fields go by their names: a reader skips those that it doesn't know,
/// and leaves those that the file lacks as the record's constructor made them. Equal texts are stored once.
/// </summary>
public static class CatalogueFile
{
    const uint Head = 0x31544143;

    /// <summary>
    /// Stored as the byte value, from Null as 0 to Record as 8, so the order is part of the format.
    /// A new kind belongs at the end, or existing files would be misread.
    /// </summary>
    enum Kind : byte { Null, False, True, Whole, Number, Text, List, Map, Record }

    public static byte[] Write<T>(Dictionary<string, T> rows)
    {
        var body = new Writer();
        body.Write(rows);
        var stream = new MemoryStream();
        var to = new BinaryWriter(stream);
        to.Write(Head);
        to.Write7BitEncodedInt(body.Texts.Count);
        foreach (string text in body.Texts.Keys)
            to.Write(text);
        to.Write(body.Bytes);
        return stream.ToArray();
    }

    /// <summary>Throws when the bytes are something else.</summary>
    public static Dictionary<string, T> Read<T>(byte[] bytes)
    {
        var from = new BinaryReader(new MemoryStream(bytes, false), Encoding.UTF8);
        // Five bytes are the head and the shortest possible count. The length is tested first, so
        // that reading the head can't run past the end.
        if (bytes.Length < 5 || from.ReadUInt32() != Head)
            throw new InvalidDataException("not a catalogue");
        int count = from.Read7BitEncodedInt();
        // Each text takes at least its length byte, so a count above the file's size must be
        // false. It is refused before an array of that size is made.
        if (count < 0 || count > bytes.Length)
            throw new InvalidDataException("a count beyond the end");
        var texts = new string[count];
        for (int i = 0; i < count; i++)
            texts[i] = from.ReadString();
        return (Dictionary<string, T>)new Reader(from, texts).Read(typeof(Dictionary<string, T>));
    }

    /// <summary>
    /// Kept for both directions; concurrent because it is static and catalogues may be read on
    /// several threads.
    /// </summary>
    static readonly ConcurrentDictionary<Type, FieldInfo[]> fields = new();

    /// <summary>
    /// Inherited public fields are included; properties, static fields and private fields are not
    /// stored.
    /// </summary>
    static FieldInfo[] FieldsOf(Type type) => fields.GetOrAdd(type, static t => t.GetFields(BindingFlags.Instance | BindingFlags.Public));

    sealed class Writer
    {
        /// <summary>
        /// Each text with its index. Insertion order has to be kept, since Write stores the keys in
        /// turn and the reader finds them by position.
        /// </summary>
        public readonly OrderedDictionary<string, int> Texts = [];
        readonly Dictionary<Type, int> shapes = [];
        readonly MemoryStream stream = new();
        readonly BinaryWriter to;

        public Writer() => to = new(stream);

        public byte[] Bytes => stream.ToArray();

        void Mark(Kind kind) => to.Write((byte)kind);

        void Text(string text)
        {
            // The count before the insertion becomes the index: the first text gets 0, the next
            // new one 1. A repeated text costs only its index, which is one byte below 128.
            if (!Texts.TryGetValue(text, out int at))
                Texts.Add(text, at = Texts.Count);
            to.Write7BitEncodedInt(at);
        }

        public void Write(object value)
        {
            switch (value)
            {
                case null: Mark(Kind.Null); break;
                case bool yes: Mark(yes ? Kind.True : Kind.False); break;
                // These share one form without their type; Reader.Whole restores it from the
                // field. Small positive values take one byte, negative ones ten.
                case int or long or Enum:
                    Mark(Kind.Whole);
                    to.Write7BitEncodedInt64(Convert.ToInt64(value));
                    break;
                case float number:
                    Mark(Kind.Number);
                    to.Write(number);
                    break;
                case string text:
                    Mark(Kind.Text);
                    Text(text);
                    break;
                case IList list:
                    Mark(Kind.List);
                    to.Write7BitEncodedInt(list.Count);
                    foreach (object item in list)
                        Write(item);
                    break;
                case IDictionary map:
                    Mark(Kind.Map);
                    to.Write7BitEncodedInt(map.Count);
                    foreach (DictionaryEntry entry in map)
                    {
                        // Keys have to be strings; the cast throws for others.
                        Text((string)entry.Key);
                        Write(entry.Value);
                    }
                    break;
                default: Record(value); break;
            }
        }

        /// <summary>
        /// Only the first record of a type carries its field names. The first type writes 0, its
        /// names and its values; its next record writes just 0 and the values. Names and values
        /// come from the same array, which is what pairs them up.
        /// </summary>
        void Record(object value)
        {
            Mark(Kind.Record);
            var type = value.GetType();
            var own = FieldsOf(type);
            bool isNew = !shapes.TryGetValue(type, out int shape);
            // Numbered before the values are written, since these may hold records of new types.
            // The reader adds its shapes at the same moment, which keeps the numbers equal.
            if (isNew)
                shapes.Add(type, shape = shapes.Count);
            to.Write7BitEncodedInt(shape);
            if (isNew)
            {
                to.Write7BitEncodedInt(own.Length);
                foreach (var field in own)
                    Text(field.Name);
            }
            foreach (var field in own)
                Write(field.GetValue(value));
        }
    }

    sealed class Reader(BinaryReader from, string[] texts)
    {
        /// <summary>
        /// Limits the recursion, as a stack overflow could not be caught. Lists and maps count too:
        /// the outer dictionary is level 1, its record 2, a list in that 3, and a record in the
        /// list 4.
        /// </summary>
        const int Deepest = 64;

        /// <summary>
        /// By shape number: the names as the file has them and, for each type read into, the
        /// matching fields, with null where the type has no such field.
        /// </summary>
        readonly List<(string[] Names, Dictionary<Type, FieldInfo[]> Fields)> shapes = [];
        int depth;

        /// <summary>Without a type it only gets past the value.</summary>
        public object Read(Type type)
        {
            if (++depth > Deepest)
                throw new InvalidDataException("records in records without end");
            object value = Value(type);
            depth--;
            return value;
        }

        object Value(Type type)
        {
            switch ((Kind)from.ReadByte())
            {
                case Kind.Null: return null;
                case Kind.False: return false;
                case Kind.True: return true;
                case Kind.Whole: return Whole(from.Read7BitEncodedInt64(), type);
                case Kind.Number: return from.ReadSingle();
                case Kind.Text: return texts[from.Read7BitEncodedInt()];
                case Kind.List: return List(type);
                case Kind.Map: return Map(type);
                case Kind.Record: return Record(type);
                default: throw new InvalidDataException("not a catalogue");
            }
        }

        /// <summary>
        /// Lets a field change from int to float and still read older files: a stored 7 becomes 7f.
        /// Without a type the bytes are already consumed and the number is dropped.
        /// </summary>
        static object Whole(long value, Type type) => type switch
        {
            null => null,
            _ when type == typeof(int) => (int)value,
            _ when type == typeof(float) => (float)value,
            { IsEnum: true } => Enum.ToObject(type, value),
            _ => value,
        };

        /// <summary>
        /// Each counted item takes at least one byte, so with 10 bytes left a count of 11 throws
        /// before any list or array is sized by it.
        /// </summary>
        int Count()
        {
            int count = from.Read7BitEncodedInt();
            return count >= 0 && count <= from.BaseStream.Length - from.BaseStream.Position ? count : throw new InvalidDataException("a count beyond the end");
        }

        object List(Type type)
        {
            int count = Count();
            // The bytes are the same as for other lists; this way only spares the reflection and
            // the untyped Add.
            if (type == typeof(List<string>))
            {
                var lines = new List<string>(count);
                for (; count > 0; count--)
                    lines.Add((string)Read(typeof(string)));
                return lines;
            }
            var list = type == null ? null : (IList)Activator.CreateInstance(type);
            // The item type is the first generic argument, so the field has to be a concrete
            // generic list. With no type the items are still read, to bring the stream to the next
            // value.
            var item = type?.GetGenericArguments()[0];
            for (; count > 0; count--)
            {
                object value = Read(item);
                list?.Add(value);
            }
            return list;
        }

        object Map(Type type)
        {
            int count = Count();
            var map = type == null ? null : (IDictionary)Activator.CreateInstance(type, count);
            var item = type?.GetGenericArguments()[1];
            for (; count > 0; count--)
            {
                string key = texts[from.Read7BitEncodedInt()];
                object value = Read(item);
                // A key that occurs twice makes Add throw.
                map?.Add(key, value);
            }
            return map;
        }

        object Record(Type type)
        {
            int at = from.Read7BitEncodedInt();
            // A number equal to the count announces a new shape, whose names follow; a smaller one
            // is known already. This comes before the test for a null type, because later records
            // may refer to a shape first met in a skipped one.
            if (at == shapes.Count)
            {
                var names = new string[Count()];
                for (int i = 0; i < names.Length; i++)
                    names[i] = texts[from.Read7BitEncodedInt()];
                shapes.Add((names, []));
            }
            var shape = shapes[at];
            if (type == null)
            {
                foreach (string _ in shape.Names)
                    Read(null);
                return null;
            }
            // Names are matched once for each pair of shape and type. A name that the type lacks
            // gives null, and its value is then read without a type, which skips it.
            if (!shape.Fields.TryGetValue(type, out var known))
                shape.Fields.Add(type, known = Array.ConvertAll(shape.Names, n => Array.Find(FieldsOf(type), f => f.Name == n)));
            // Needs a constructor without parameters. Held as an object, so that for a struct
            // SetValue changes this one box and not a copy.
            object record = Activator.CreateInstance(type);
            foreach (var field in known)
            {
                object value = Read(field?.FieldType);
                field?.SetValue(record, value);
            }
            return record;
        }
    }
}
