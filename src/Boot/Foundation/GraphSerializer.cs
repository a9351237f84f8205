/*
 * Turns object graphs into bytes and back by reflection, with Writer and Reader as mirror images:
 * each test, count and mark that one writes the other expects at the same place. Classes get a
 * mark and a number in the order they are met, so a later meeting is written as that number alone.
 * Write and Read work on bytes alone and refuse what these can't describe. Copy runs both halves
 * in one go and passes a Side between them, which carries the types and shared objects that the
 * bytes only point to by index.
 */
using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;

namespace framework.common;

/// <summary>
/// Records as bytes, field by field, shared and circular references kept. The bytes name no types: a reader makes only
/// those that its own declarations lead to, so every object must be exactly of the type that is declared for it.
/// </summary>
public static class GraphSerializer
{
    /// <summary>
    /// Looked up once per type. The order of the array is the order of the values in the bytes, so
    /// both halves must take it from here.
    /// </summary>
    static readonly ConcurrentDictionary<Type, FieldInfo[]> fields = new();

    public static byte[] Write<T>(T value)
    {
        var stream = new MemoryStream();
        new Writer(stream, null).Write(typeof(T), value);
        return stream.ToArray();
    }

    /// <summary>
    /// Without a Side, marks that point into one are refused as invalid data.
    /// </summary>
    public static T Read<T>(byte[] bytes) => (T)new Reader(new MemoryStream(bytes, false), null).Read(typeof(T));

    /// <summary>A copy in memory. Objects keep their own types; engine objects and functions are shared.</summary>
    public static T Copy<T>(T value)
    {
        var stream = new MemoryStream();
        var side = new Side();
        new Writer(stream, side).Write(typeof(T), value);
        // The reader starts where the writer started, on the same stream.
        stream.Position = 0;
        return (T)new Reader(stream, side).Read(typeof(T));
    }

    /// <summary>What a copy hands over beside the bytes.</summary>
    sealed class Side
    {
        public readonly List<Type> Types = [];
        public readonly List<object> Shared = [];
    }

    /// <summary>
    /// The numbers go into the bytes, Null as 0 up to Shared as 4, so a new order would make
    /// written records unreadable.
    /// </summary>
    enum Mark : byte { Null, New, Again, OtherType, Shared }

    static FieldInfo[] FieldsOf(Type type) => fields.GetOrAdd(type, static type =>
    {
        var found = new List<FieldInfo>();
        // Walks from the type up to its bases with DeclaredOnly, because GetFields on the derived
        // type leaves out the private fields of its bases. Own fields come first, then those of
        // each base in turn.
        for (var t = type; t != null && t != typeof(object); t = t.BaseType)
            foreach (var field in t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (!field.IsDefined(typeof(NonSerializedAttribute)))
                    found.Add(field);
        return found.ToArray();
    });

    /// <summary>
    /// Matches the definition itself and not what derives from it: a class that extends
    /// List&lt;&gt; is handled field by field.
    /// </summary>
    static bool IsGeneric(Type type, Type definition) => type.IsGenericType && type.GetGenericTypeDefinition() == definition;

    sealed class Writer(Stream stream, Side side)
    {
        readonly BinaryWriter to = new(stream);
        /// <summary>
        /// Compares by reference, so that two equal but separate objects stay two. The number is
        /// the position at which the reader will have the object in its own list.
        /// </summary>
        readonly Dictionary<object, int> known = new(ReferenceEqualityComparer.Instance);

        /// <summary>
        /// The order of the tests matters, and Reader.Read repeats it. Enums, primitives, nullables
        /// and structs carry no mark, since the declared type says how to read them; what comes
        /// after starts with a mark.
        /// </summary>
        public void Write(Type type, object value)
        {
            if (type.IsEnum)
            {
                // Tested before the primitives, because an enum's type code is that of its
                // underlying type. Every enum takes eight bytes. Convert.ToInt64 would throw for a
                // ulong above long.MaxValue, so these keep their bits instead: ulong.MaxValue goes
                // out as -1, and Enum.ToObject turns it back.
                to.Write(Type.GetTypeCode(type) == TypeCode.UInt64 ? unchecked((long)Convert.ToUInt64(value)) : Convert.ToInt64(value));
                return;
            }
            if (WritePrimitive(type, value))
                return;
            // Has to come before the test for value types, as Nullable<> is one itself. A boxed
            // nullable is either null or the plain inner value, so an int? of 5 becomes a true and
            // then four bytes.
            if (Nullable.GetUnderlyingType(type) is { } inner)
            {
                to.Write(value != null);
                if (value != null)
                    Write(inner, value);
                return;
            }
            if (type.IsValueType)
            {
                WriteFields(type, value);
                return;
            }
            if (value == null)
            {
                to.Write((byte)Mark.Null);
                return;
            }
            // These are handed over by reference and get no number in known. One that is met twice
            // stands in the list twice, and both indices lead to the same object.
            if (value is EngineObject or Delegate or Type)
            {
                if (side == null)
                    throw new NotSupportedException($"{value.GetType().Name} can't be written");
                to.Write((byte)Mark.Shared);
                to.Write(side.Shared.Count);
                side.Shared.Add(value);
                return;
            }
            if (known.TryGetValue(value, out int id))
            {
                to.Write((byte)Mark.Again);
                to.Write(id);
                return;
            }
            // Entered before the content is written, so that an object that leads back to itself
            // finds its number and the recursion ends.
            known.Add(value, known.Count);
            var own = value.GetType();
            if (own == type)
            {
                to.Write((byte)Mark.New);
            }
            else
            {
                if (side == null)
                    throw new NotSupportedException($"{own.Name} stands where {type.Name} is declared");
                to.Write((byte)Mark.OtherType);
                // The bytes hold only an index: the first foreign type gets 0, and further objects
                // of that type use 0 again.
                int at = side.Types.IndexOf(own);
                if (at < 0)
                {
                    at = side.Types.Count;
                    side.Types.Add(own);
                }
                to.Write(at);
            }
            WriteContent(own, value);
        }

        /// <summary>
        /// Returns false, with nothing written, for types that need other treatment. Strings count
        /// as primitives here, so a text shared by two string fields is written twice.
        /// </summary>
        bool WritePrimitive(Type type, object value)
        {
            switch (Type.GetTypeCode(type))
            {
                case TypeCode.Boolean: to.Write((bool)value); return true;
                case TypeCode.Byte: to.Write((byte)value); return true;
                case TypeCode.SByte: to.Write((sbyte)value); return true;
                // As a number, because BinaryWriter refuses a char that is half of a surrogate
                // pair.
                case TypeCode.Char: to.Write((ushort)(char)value); return true;
                case TypeCode.Int16: to.Write((short)value); return true;
                case TypeCode.UInt16: to.Write((ushort)value); return true;
                case TypeCode.Int32: to.Write((int)value); return true;
                case TypeCode.UInt32: to.Write((uint)value); return true;
                case TypeCode.Int64: to.Write((long)value); return true;
                case TypeCode.UInt64: to.Write((ulong)value); return true;
                case TypeCode.Single: to.Write((float)value); return true;
                case TypeCode.Double: to.Write((double)value); return true;
                case TypeCode.Decimal: to.Write((decimal)value); return true;
                // ToBinary keeps the Kind beside the ticks.
                case TypeCode.DateTime: to.Write(((DateTime)value).ToBinary()); return true;
                case TypeCode.String:
                    // The flag tells null from an empty text. "ab" takes nine bytes: the flag,
                    // four for the length and two for each char.
                    to.Write(value != null);
                    if (value != null)
                        WriteText((string)value);
                    return true;
                default: return false;
            }
        }

        // As it is, halves of characters included.
        void WriteText(string text)
        {
            to.Write(text.Length);
            to.Write(System.Runtime.InteropServices.MemoryMarshal.AsBytes(text.AsSpan()));
        }

        void WriteContent(Type type, object value)
        {
            // Reached by boxed values, such as an int in a field declared as object. Write takes
            // them through a branch without a mark, so they don't come back here.
            if (type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal) || type == typeof(DateTime))
            {
                Write(type, value);
            }
            else if (type.IsArray)
            {
                var array = (Array)value;
                if (array.Rank != 1)
                    throw new NotSupportedException("arrays of several dimensions can't be written");
                WriteItems(type.GetElementType(), array);
            }
            else if (IsGeneric(type, typeof(List<>)) || IsGeneric(type, typeof(HashSet<>)))
            {
                // Collections go item by item and not by their private fields: hash buckets rest
                // on hash codes, which can differ for the copied objects.
                WriteItems(type.GetGenericArguments()[0], (IEnumerable)value);
            }
            else if (IsGeneric(type, typeof(Dictionary<,>)))
            {
                var types = type.GetGenericArguments();
                var map = (IDictionary)value;
                to.Write(map.Count);
                foreach (DictionaryEntry entry in map)
                {
                    Write(types[0], entry.Key);
                    Write(types[1], entry.Value);
                }
            }
            else
            {
                WriteFields(type, value);
            }
        }

        void WriteItems(Type type, IEnumerable items)
        {
            if (items is byte[] bytes)
            {
                to.Write(bytes.Length);
                to.Write(bytes);
                return;
            }
            // The number of items is known only after the walk, so a 0 holds its place. For three
            // ints the stream moves on by 4 + 12 bytes, goes back to put 3 over the 0 and then
            // returns to the end.
            long at = stream.Position;
            to.Write(0);
            int count = 0;
            foreach (object item in items)
            {
                Write(type, item);
                count++;
            }
            long end = stream.Position;
            stream.Position = at;
            to.Write(count);
            stream.Position = end;
        }

        /// <summary>
        /// No names or lengths are written. A field that is added, removed, moved or given another
        /// type shifts everything behind it, so a record needs the same declarations at both ends.
        /// </summary>
        void WriteFields(Type type, object value)
        {
            foreach (var field in FieldsOf(type))
                Write(field.FieldType, field.GetValue(value));
        }
    }

    sealed class Reader(Stream stream, Side side)
    {
        readonly BinaryReader from = new(stream);
        /// <summary>
        /// Objects by number, in the order in which their content began.
        /// </summary>
        readonly List<object> known = [];

        public object Read(Type type)
        {
            if (type.IsEnum)
                return Enum.ToObject(type, from.ReadInt64());
            if (ReadPrimitive(type, out object value))
                return value;
            if (Nullable.GetUnderlyingType(type) is { } inner)
                return from.ReadBoolean() ? Read(inner) : null;
            if (type.IsValueType)
            {
                // Filled inside its box, since reflection would otherwise set the fields of a
                // copy. No constructor runs.
                object made = RuntimeHelpers.GetUninitializedObject(type);
                ReadFields(type, made);
                return made;
            }
            switch ((Mark)from.ReadByte())
            {
                case Mark.Null: return null;
                case Mark.New: return ReadContent(type);
                // May give an object that is still being filled, which is how circles close.
                case Mark.Again: return known[from.ReadInt32()];
                // Without a Side the guard fails and the mark falls through to the exception.
                case Mark.OtherType when side != null: return ReadContent(side.Types[from.ReadInt32()]);
                case Mark.Shared when side != null: return side.Shared[from.ReadInt32()];
                default: throw new InvalidDataException("not a record of this kind");
            }
        }

        bool ReadPrimitive(Type type, out object value)
        {
            value = Type.GetTypeCode(type) switch
            {
                TypeCode.Boolean => from.ReadBoolean(),
                TypeCode.Byte => from.ReadByte(),
                TypeCode.SByte => from.ReadSByte(),
                TypeCode.Char => (char)from.ReadUInt16(),
                TypeCode.Int16 => from.ReadInt16(),
                TypeCode.UInt16 => from.ReadUInt16(),
                TypeCode.Int32 => from.ReadInt32(),
                TypeCode.UInt32 => from.ReadUInt32(),
                TypeCode.Int64 => from.ReadInt64(),
                TypeCode.UInt64 => from.ReadUInt64(),
                TypeCode.Single => from.ReadSingle(),
                TypeCode.Double => from.ReadDouble(),
                TypeCode.Decimal => from.ReadDecimal(),
                TypeCode.DateTime => DateTime.FromBinary(from.ReadInt64()),
                TypeCode.String => from.ReadBoolean() ? ReadText() : null,
                _ => this,
            };
            // The reader itself stands for "not a primitive", since null is a proper result for a
            // string.
            return !ReferenceEquals(value, this);
        }

        string ReadText()
        {
            int length = ReadCount(2);
            return string.Create(length, from, static (span, from) =>
                from.BaseStream.ReadExactly(System.Runtime.InteropServices.MemoryMarshal.AsBytes(span)));
        }

        /// <summary>A count that the rest of the data can't hold is refused before anything that large is made.</summary>
        int ReadCount(int leastBytes)
        {
            // leastBytes is the least that one item takes: two for a char or for a key with its
            // value, otherwise one. With ten bytes left and a least of two, 5 passes and 6 is
            // refused.
            int count = from.ReadInt32();
            if (count < 0 || count > (stream.Length - stream.Position) / leastBytes)
                throw new InvalidDataException("a count beyond the end");
            return count;
        }

        object ReadContent(Type type)
        {
            // Takes the number before anything inside is read, as the writer does. Otherwise the
            // objects within would get lower numbers than they were written with, and Again would
            // lead to wrong ones.
            int id = known.Count;
            known.Add(null);
            if (type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(decimal) || type == typeof(DateTime))
                return known[id] = Read(type);
            if (type == typeof(byte[]))
                return known[id] = from.ReadBytes(ReadCount(1));
            if (type.IsArray)
            {
                var item = type.GetElementType();
                var array = Array.CreateInstance(item, ReadCount(1));
                // Entered before the items are read, because one of them may refer to the array
                // itself.
                known[id] = array;
                for (int i = 0; i < array.Length; i++)
                    array.SetValue(Read(item), i);
                return array;
            }
            // Covers interfaces too. The writer gives New only to an object of exactly the
            // declared type, which can't be abstract.
            if (type.IsAbstract)
                throw new InvalidDataException($"{type.Name} can't be made");
            if (IsGeneric(type, typeof(List<>)))
            {
                var item = type.GetGenericArguments()[0];
                // Made by its constructor, unlike plain objects, because Add needs the inner state
                // that the constructor sets up.
                var list = (IList)Activator.CreateInstance(type);
                known[id] = list;
                for (int count = ReadCount(1); count > 0; count--)
                    list.Add(Read(item));
                return list;
            }
            if (IsGeneric(type, typeof(HashSet<>)))
            {
                var item = type.GetGenericArguments()[0];
                object set = Activator.CreateInstance(type);
                known[id] = set;
                // HashSet<> has no non-generic interface with an Add, so the method is found and
                // called by reflection.
                var add = type.GetMethod("Add");
                for (int count = ReadCount(1); count > 0; count--)
                    add.Invoke(set, [Read(item)]);
                return set;
            }
            if (IsGeneric(type, typeof(Dictionary<,>)))
            {
                var types = type.GetGenericArguments();
                var map = (IDictionary)Activator.CreateInstance(type);
                known[id] = map;
                for (int count = ReadCount(2); count > 0; count--)
                {
                    // Key before value, as written. Both are read before Add, which throws when
                    // the key is already there.
                    object key = Read(types[0]);
                    map.Add(key, Read(types[1]));
                }
                return map;
            }
            // No constructor or field initializer runs, so fields marked NonSerialized are left
            // null or zero.
            object made = RuntimeHelpers.GetUninitializedObject(type);
            known[id] = made;
            ReadFields(type, made);
            return made;
        }

        void ReadFields(Type type, object into)
        {
            // Reflection also sets readonly instance fields, so records may have them.
            foreach (var field in FieldsOf(type))
                field.SetValue(into, Read(field.FieldType));
        }
    }
}
