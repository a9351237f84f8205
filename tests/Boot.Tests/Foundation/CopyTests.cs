/*
 * Tests the ways of copying an object graph: to bytes and back, within memory, and from a scene
 * component onto a new object. The small types below hold the awkward cases, such as nulls, shared
 * references and a cycle, and Make gathers them in one room. The byte format refuses a derived
 * type in a base-typed field, while the copy in memory keeps it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using framework.common;
using Xunit;

namespace Boot.Tests.Foundation;

public class CopyTests : FreshStart
{
    /// <summary>
    /// The top value does not fit a signed 64-bit integer, so a checked conversion to long would
    /// fail on it.
    /// </summary>
    enum Kind : ulong { Small = 1, Large = ulong.MaxValue }

    class Item
    {
        public string Name;
        public Kind Kind;
        public float? Weight;
        protected int secret = 7;
        public int Secret => secret;
    }

    sealed class Special : Item
    {
        public object Extra;
    }

    sealed class Room
    {
        public List<Item> Items = [];
        public Dictionary<string, int[]> Places = [];
        public Item Favourite;
        public Room Self;
        public (int, DateTime) Pair;
    }

    static Room Make()
    {
        // Half a surrogate pair is not valid Unicode. The usual UTF-8 encoding would replace it,
        // so the text has to be stored without that loss.
        var item = new Item { Name = "half \uD83D", Kind = Kind.Large, Weight = 1.5f };
        var room = new Room { Items = [item, null], Places = { ["a"] = [1, 2] }, Favourite = item, Pair = (3, new DateTime(2024, 1, 2)) };
        // A cycle: a writer that did not track visited objects would never finish.
        room.Self = room;
        return room;
    }

    [Fact]
    public void A_record_survives_its_bytes()
    {
        var room = Make();
        var bytes = Utility.SerializeValue(room, DataFormat.Binary);
        var copy = Utility.DeserializeValue<Room>(bytes, DataFormat.Binary);
        Assert.Equal(("half \uD83D", Kind.Large, 1.5f, 7), (copy.Items[0].Name, copy.Items[0].Kind, copy.Items[0].Weight, copy.Items[0].Secret));
        Assert.Equal([1, 2], copy.Places["a"]);
        Assert.Same(copy.Items[0], copy.Favourite);
        Assert.Same(copy, copy.Self);
        Assert.Equal(room.Pair, copy.Pair);
        Assert.NotSame(room.Items[0], copy.Items[0]);
    }

    [Fact]
    public void Damaged_bytes_are_refused_and_never_choose_a_type()
    {
        var bytes = Utility.SerializeValue(Make(), DataFormat.Binary);
        // The fixed seed makes each run damage the same bytes.
        var random = new Random(1);
        for (int i = 0; i < 2000; i++)
        {
            var broken = (byte[])bytes.Clone();
            broken[random.Next(broken.Length)] = (byte)random.Next(256);
            try
            {
                // This may also succeed, as a changed byte can still be readable. An exception of
                // a kind not listed below fails the test.
                Utility.DeserializeValue<Room>(broken, DataFormat.Binary);
            }
            catch (Exception e) when (e is InvalidDataException or EndOfStreamException or ArgumentException)
            {
            }
        }
        // Special sits in a field declared as Item, and the writer refuses it instead of saving it
        // as a plain Item.
        Assert.Throws<NotSupportedException>(() => Utility.SerializeValue(new Room { Favourite = new Special() }, DataFormat.Binary));
    }

    [Fact]
    public void A_copy_in_memory_keeps_types_and_shares_engine_objects()
    {
        var o = new SceneObject("shared");
        var room = new Room { Favourite = new Special { Extra = o, Name = "s" } };
        var copy = CloneUtility.DeepCopyWithBinarySerialize(room);
        // The derived type is kept, and the scene object is passed on by reference instead of
        // being duplicated.
        Assert.Same(o, Assert.IsType<Special>(copy.Favourite).Extra);
        Assert.NotSame(room.Favourite, copy.Favourite);
        Assert.Null(CloneUtility.DeepCopyWithJsonConvert<Room>(null));
        Assert.Equal("s", CloneUtility.DeepCopyByReflection(new Special { Name = "s" }).Name);
    }

    [Fact]
    public void A_component_is_copied_onto_another_object()
    {
        var source = new SceneObject("camera").Add<Camera>();
        source.FieldOfView = 33;
        source.Aspect = 2;
        source.Transform.Position = new(1, 2, 3);
        var copy = CloneUtility.DeepCloneComponent(source);
        Assert.Equal(("camera(Clone)", 33f, 2f), (copy.Name, copy.FieldOfView, copy.Aspect));
        Assert.Equal(source.Transform.Position, copy.Transform.Position);
        // The settings match, yet the copy must sit on a scene object of its own.
        Assert.NotSame(source.SceneObject, copy.SceneObject);
    }
}
