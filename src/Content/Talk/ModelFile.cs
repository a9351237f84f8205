/*
 * Turns the package of a language model into the compact bytes that LearningModel's constructor
 * reads. Make takes vocabulary and model from the library's embedded resources, and Tensors walks
 * the model as nested protobuf messages with the help of Fields. Make's local functions then write
 * everything to one stream, whose order is the format: it holds no names and just two counts, so a
 * change of order has to be made on the reading side too.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using Google.Protobuf;
using Host.People.Meaning;

namespace Content.Talk;

/// <summary>Takes the language model out of its package and writes it a quarter as large, in the order in which <see cref="SentenceModel"/> reads it.</summary>
static class ModelFile
{
    sealed record Tensor(string Name, int[] Shape, float[] Values);

    /// <param name="package">The library that carries model and words in itself.</param>
    public static byte[] Make(string package)
    {
        var library = Assembly.Load(File.ReadAllBytes(package));
        var vocabulary = Read("vocab.txt");
        var tensors = Tensors(Read("model.onnx")).ToList();
        var named = tensors.ToDictionary(t => t.Name, t => t.Values);
        // Matrices have lost their names, but not their order.
        var matrices = new Queue<Tensor>(tensors.Where(t => t.Shape.Length == 2 && !t.Name.Contains('.')));
        var bytes = new MemoryStream();
        var to = new BinaryWriter(bytes);
        // Numbers begin at fours.
        var padded = vocabulary.Concat(Enumerable.Repeat((byte)'\n', 4 - vocabulary.Length % 4)).ToArray();
        // One to four line ends are added, never none: 10 bytes become 12, and 12 become 16. The
        // reader gets them as part of the vocabulary.
        to.Write(padded.Length);
        to.Write(padded);
        var words = named["embeddings.word_embeddings.weight"];
        to.Write(words.Length / SentenceModel.Size);
        Table(words, SentenceModel.Size);
        // The first Positions rows are kept here, and one row of the kinds below, because the
        // reader takes exactly that many.
        Table(named["embeddings.position_embeddings.weight"][..(SentenceModel.Positions * SentenceModel.Size)], SentenceModel.Size);
        Table(named["embeddings.token_type_embeddings.weight"][..SentenceModel.Size], SentenceModel.Size);
        Norm("embeddings.LayerNorm");
        for (var i = 0; i < SentenceModel.Layers; i++)
        {
            var layer = $"encoder.layer.{i}.";
            Matrix(layer + "attention.self.query");
            Matrix(layer + "attention.self.key");
            Matrix(layer + "attention.self.value");
            Matrix(layer + "attention.output.dense");
            Norm(layer + "attention.output.LayerNorm");
            Matrix(layer + "intermediate.dense");
            Matrix(layer + "output.dense");
            Norm(layer + "output.LayerNorm");
        }
        return bytes.ToArray();

        byte[] Read(string name)
        {
            using var from = library.GetManifestResourceStream(library.GetManifestResourceNames().Single(n => n.EndsWith(name, StringComparison.Ordinal)))!;
            var all = new byte[from.Length];
            from.ReadExactly(all);
            return all;
        }

        void Floats(float[] values)
        {
            foreach (var value in values) to.Write(value);
        }

        void Norm(string name)
        {
            Floats(named[name + ".weight"]);
            Floats(named[name + ".bias"]);
        }

        void Matrix(string name)
        {
            // Matrices are taken by turn, so the calls in Make must follow the order in the
            // package. The shift does have a name, and its length shows whether the matrix fits,
            // but it cannot tell apart matrices with equal row counts.
            var (matrix, shift) = (matrices.Dequeue(), named[name + ".bias"]);
            var (width, rows) = (matrix.Shape[0], matrix.Shape[1]);
            if (rows != shift.Length) throw new InvalidDataException($"The language model has another order than expected at {name}.");
            // The package has inputs as rows. Here outputs become rows, so that one row, with its
            // own measure in Table, is all that feeds one output.
            var turned = new float[width * rows];
            for (var i = 0; i < width; i++)
                for (var o = 0; o < rows; o++) turned[o * width + i] = matrix.Values[i * rows + o];
            Table(turned, width);
            Floats(shift);
        }

        void Table(float[] values, int width)
        {
            // The largest number of a row becomes 127 or -127. In a row that reaches 0.254 the
            // measure is 0.002, and 0.1 is written as 50. The lower bound keeps a row of zeros
            // from dividing by zero.
            var measures = values.Chunk(width).Select(row => Math.Max(row.Max(MathF.Abs), 1e-9f) / 127).ToArray();
            Floats(measures);
            for (var i = 0; i < values.Length; i++) to.Write((sbyte)MathF.Round(values[i] / measures[i / width]));
        }
    }

    static IEnumerable<Tensor> Tensors(byte[] model)
    {
        const int graph = 7, initializer = 5, shape = 1, kind = 2, name = 8, raw = 9, floats = 1;
        foreach (var part in Fields(model).Where(f => f.Number == graph))
            foreach (var tensor in Fields(part.Bytes).Where(f => f.Number == initializer))
            {
                var fields = Fields(tensor.Bytes).ToList();
                // Tensors of another kind are passed over before their raw bytes are asked for, as
                // First would throw if they had none.
                if (fields.First(f => f.Number == kind).Value != floats) continue;
                var values = new float[fields.First(f => f.Number == raw).Bytes.Length / 4];
                Buffer.BlockCopy(fields.First(f => f.Number == raw).Bytes, 0, values, 0, values.Length * 4);
                yield return new Tensor(Encoding.UTF8.GetString(fields.First(f => f.Number == name).Bytes), [.. fields.Where(f => f.Number == shape).Select(f => (int)f.Value)], values);
            }
    }

    /// <summary>
    /// Splits one message into its fields without knowing what they mean. Numbers come in Value
    /// with Bytes null; nested messages, texts and raw data come in Bytes with Value 0.
    /// </summary>
    static IEnumerable<(int Number, long Value, byte[] Bytes)> Fields(byte[] message)
    {
        var input = new CodedInputStream(message);
        for (uint tag; (tag = input.ReadTag()) != 0;)
        {
            var number = WireFormat.GetTagFieldNumber(tag);
            switch (WireFormat.GetTagWireType(tag))
            {
                case WireFormat.WireType.Varint: yield return (number, input.ReadInt64(), null); break;
                case WireFormat.WireType.LengthDelimited: yield return (number, 0, input.ReadBytes().ToByteArray()); break;
                // Moves past the value, or the next ReadTag would take its bytes for a tag.
                default: input.SkipLastField(); break;
            }
        }
    }
}
