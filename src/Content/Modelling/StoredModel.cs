/*
 * Turns a model into one run of bytes and back. The bytes carry no field names, so Read has to
 * take each value in the order and width in which Write put it, and a change to one side needs the
 * same change on the other. Lists are stored as a count followed by their items. The nodes come
 * last, depth first, each before its children.
 */
using System.IO;
using System.Numerics;
using Engine;

namespace Content.Modelling;

/// <summary>A model as bytes, for a later build.</summary>
public static class StoredModel
{
    public static byte[] Write(Model model)
    {
        using var stream = new MemoryStream();
        using var to = new BinaryWriter(stream);
        // Strings go out with their length in front; a null one throws.
        to.Write(model.Name);
        to.Write(model.Slot);
        to.Write(model.Colours.Count);
        model.Colours.ForEach(to.Write);
        to.Write(model.Facts.Count);
        foreach (var (name, value) in model.Facts)
        {
            to.Write(name);
            to.Write(value);
        }
        to.Write(model.Textures.Count);
        foreach (var (name, png) in model.Textures)
        {
            to.Write(name);
            // A byte array is written bare, so its length has to come first.
            to.Write(png.Length);
            to.Write(png);
        }
        Write(to, model.Root);
        return stream.ToArray();
    }

    static void Write(BinaryWriter to, ModelNode node)
    {
        to.Write(node.Name);
        // The three numbers are padded with a 0 to share the four-number form; ReadNode drops the
        // fourth.
        Write(to, new Vector4(node.Position, 0));
        Write(to, new Vector4(node.Rotation.X, node.Rotation.Y, node.Rotation.Z, node.Rotation.W));
        Write(to, new Vector4(node.Scale, 0));
        to.Write(node.RootBone);
        to.Write(node.Visible);
        to.Write(node.CastsShadow);
        to.Write(node.Materials.Count);
        foreach (var material in node.Materials)
        {
            to.Write(material.Name);
            // Stored by number, so giving the members of Shading other values changes what stored
            // bytes mean.
            to.Write((int)material.Shading);
            to.Write(material.Textures.Count);
            foreach (var (property, texture) in material.Textures)
            {
                to.Write(property);
                to.Write(texture);
            }
            to.Write(material.Values.Count);
            foreach (var (property, value) in material.Values)
            {
                to.Write(property);
                Write(to, value);
            }
        }
        // The flag tells whether a mesh follows. The mesh writes itself to the same stream, and
        // MeshData.Read has to stop exactly where it ended, since the child count comes next.
        to.Write(node.Mesh != null);
        node.Mesh?.Write(to.BaseStream);
        to.Write(node.Children.Count);
        foreach (var child in node.Children)
            Write(to, child);
    }

    static void Write(BinaryWriter to, Vector4 value)
    {
        to.Write(value.X);
        to.Write(value.Y);
        to.Write(value.Z);
        to.Write(value.W);
    }

    /// <summary>
    /// Arguments and initialisers are evaluated from left to right, which keeps the reads in stored
    /// order; reordering them would mix up the values. Bytes that end early throw at the next
    /// number or string, while ReadBytes just returns fewer.
    /// </summary>
    public static Model Read(byte[] bytes)
    {
        using var from = new BinaryReader(new MemoryStream(bytes));
        var model = new Model { Name = from.ReadString(), Slot = from.ReadString() };
        for (int i = from.ReadInt32(); i > 0; i--)
            model.Colours.Add(from.ReadString());
        for (int i = from.ReadInt32(); i > 0; i--)
            model.Facts.Add(from.ReadString(), from.ReadString());
        for (int i = from.ReadInt32(); i > 0; i--)
            model.Textures.Add(from.ReadString(), from.ReadBytes(from.ReadInt32()));
        model.Root = ReadNode(from);
        return model;
    }

    static ModelNode ReadNode(BinaryReader from)
    {
        var node = new ModelNode { Name = from.ReadString(), Position = ReadVector(from).AsVector3() };
        var turn = ReadVector(from);
        node.Rotation = new(turn.X, turn.Y, turn.Z, turn.W);
        node.Scale = ReadVector(from).AsVector3();
        node.RootBone = from.ReadString();
        node.Visible = from.ReadBoolean();
        node.CastsShadow = from.ReadBoolean();
        for (int i = from.ReadInt32(); i > 0; i--)
        {
            var material = new ModelMaterial { Name = from.ReadString(), Shading = (Shading)from.ReadInt32() };
            for (int j = from.ReadInt32(); j > 0; j--)
                material.Textures.Add(from.ReadString(), from.ReadString());
            for (int j = from.ReadInt32(); j > 0; j--)
                material.Values.Add(from.ReadString(), ReadVector(from));
            node.Materials.Add(material);
        }
        if (from.ReadBoolean())
            node.Mesh = MeshData.Read(from.BaseStream);
        for (int i = from.ReadInt32(); i > 0; i--)
            node.Children.Add(ReadNode(from));
        return node;
    }

    /// <summary>
    /// Takes 16 bytes as X, Y, Z, W, the order of the Vector4 overload of Write.
    /// </summary>
    static Vector4 ReadVector(BinaryReader from) => new(from.ReadSingle(), from.ReadSingle(), from.ReadSingle(), from.ReadSingle());
}
