/*
 * Holds the weights of a language model for training: the large matrices are unpacked from bytes
 * and stay fixed, and beside each stand two narrow ones, Down and Up, whose product is added to
 * it. LearningModel reads the bytes strictly in order and hands each LearningMatrix its stretch of
 * the one block Learned. DownTurned and UpTurned are copies for the way back, so Turn has to run
 * after each change in that block. GoOn puts earlier results in place of the first random ones.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Text;
using Host.People.Meaning;

namespace Content.Talk;

/// <summary>A matrix of the language model, which stays as it is, and two narrow ones that learn to add to it.</summary>
unsafe sealed class LearningMatrix
{
    const int Narrow = Additions.Narrow;

    public readonly int In, Out;

    /// <summary>The matrix in panels, from its beginning to its end and back.</summary>
    public readonly float* Forth, Back, Shift;

    /// <summary>What learns, and the same turned round.</summary>
    public readonly float* Down, Up, DownTurned, UpTurned;

    public LearningMatrix(float[] weights, float[] shift, int width, int rows, float* learned, Random random)
    {
        (In, Out) = (width, rows);
        Forth = LearningModel.Room(width * rows);
        Back = LearningModel.Room(width * rows);
        Shift = LearningModel.Room(rows);
        shift.CopyTo(new Span<float>(Shift, rows));
        // One loop fills both layouts: Forth has inputs as rows and outputs as columns, Back the
        // reverse. Both sides must be multiples of Products.Panel, since a part-filled last panel
        // would reach past the room.
        for (var o = 0; o < rows; o++)
            for (var i = 0; i < width; i++) Forth[InPanels(i, o, width)] = Back[InPanels(o, i, rows)] = weights[o * width + i];
        Down = learned;
        Up = learned + width * Narrow;
        DownTurned = LearningModel.Room(width * Narrow);
        UpTurned = LearningModel.Room(rows * Narrow);
        // Up stays at the zeros from Room, so the product adds nothing at first and the model
        // starts out unchanged. Down must not be zero too, or neither would ever get a correction.
        // Numbers spread evenly over this range have a variance of 1 / width.
        for (var i = 0; i < width * Narrow; i++) Down[i] = (random.NextSingle() * 2 - 1) * MathF.Sqrt(3f / width);
        Turn();
    }

    /// <summary>From what it has learned before.</summary>
    public void GoOn(Table down, Table up)
    {
        var row = new float[Math.Max(In, Narrow)];
        for (var k = 0; k < Narrow; k++)
        {
            down.Read(k, row);
            // Down is in plain row order, which is the panel order too as long as Narrow is
            // exactly one panel.
            for (var i = 0; i < In; i++) Down[i * Narrow + k] = row[i];
        }
        for (var o = 0; o < Out; o++)
        {
            up.Read(o, row);
            for (var k = 0; k < Narrow; k++) Up[InPanels(k, o, Narrow)] = row[k];
        }
        Turn();
    }

    /// <summary>
    /// With 10 rows, row 2 and column 35 fall in the second panel: (1 * 10 + 2) * 32 + 3 = 387.
    /// </summary>
    static int InPanels(int row, int column, int rows) => (column / Products.Panel * rows + row) * Products.Panel + column % Products.Panel;

    /// <summary>After a step.</summary>
    public void Turn()
    {
        for (var k = 0; k < Narrow; k++)
        {
            for (var i = 0; i < In; i++) DownTurned[InPanels(k, i, Narrow)] = Down[i * Narrow + k];
            for (var o = 0; o < Out; o++) UpTurned[o * Narrow + k] = Up[InPanels(k, o, Narrow)];
        }
    }
}

/// <summary>The language model while it learns, one for all threads.</summary>
unsafe sealed class LearningModel
{
    public readonly WordPieces Pieces;
    public readonly float[] Words, Positions, Kind, FirstScale, FirstShift;
    public readonly LearningMatrix[][] Layers;
    public readonly float[][][] Norms;

    /// <summary>Words that it learns by themselves.</summary>
    public readonly List<float[]> OwnWords = [];

    /// <summary>All that the matrices learn.</summary>
    public readonly float* Learned;
    public readonly int Size;

    public int Known => Words.Length / SentenceModel.Size;

    /// <summary>
    /// Native memory does not move, so its raw pointers need no pinning. It is cleared because the
    /// allocation leaves its content undefined, and Up counts on zeros.
    /// </summary>
    public static float* Room(long numbers)
    {
        var room = (float*)NativeMemory.AlignedAlloc((nuint)(numbers * sizeof(float)), 64);
        NativeMemory.Clear(room, (nuint)(numbers * sizeof(float)));
        return room;
    }

    /// <param name="model">As ModelFile makes it.</param>
    public LearningModel(byte[] model)
    {
        using var from = new BinaryReader(new MemoryStream(model));
        Pieces = new WordPieces(Encoding.UTF8.GetString(from.ReadBytes(from.ReadInt32())));
        Words = Table(from.ReadInt32(), SentenceModel.Size);
        (Positions, Kind, FirstScale, FirstShift) = (Table(SentenceModel.Positions, SentenceModel.Size), Table(1, SentenceModel.Size), Floats(SentenceModel.Size), Floats(SentenceModel.Size));
        Size = SentenceModel.Layers * Additions.Matrices.Sum(one => (one.In + one.Out) * Additions.Narrow);
        var at = Learned = Room(Size);
        var random = new Random(1);
        (Layers, Norms) = (new LearningMatrix[SentenceModel.Layers][], new float[SentenceModel.Layers][][]);
        for (var layer = 0; layer < Layers.Length; layer++)
        {
            // ToArray reads these four now. Left lazy, they would be read after the two norms that
            // follow them in the bytes.
            var first = Additions.Matrices[..4].Select(Matrix).ToArray();
            float[][] norm = [Floats(SentenceModel.Size), Floats(SentenceModel.Size)];
            Layers[layer] = [.. first, .. Additions.Matrices[4..].Select(Matrix)];
            Norms[layer] = [.. norm, Floats(SentenceModel.Size), Floats(SentenceModel.Size)];
        }

        LearningMatrix Matrix((int In, int Out) size)
        {
            var made = new LearningMatrix(Table(size.Out, size.In), Floats(size.Out), size.In, size.Out, at, random);
            // The next matrix learns right behind this one, and LearningReader finds the matching
            // corrections by the same offset.
            at += (size.In + size.Out) * Additions.Narrow;
            return made;
        }

        float[] Floats(int count)
        {
            var floats = new float[count];
            from.BaseStream.ReadExactly(MemoryMarshal.AsBytes(floats.AsSpan()));
            return floats;
        }

        float[] Table(int rows, int width)
        {
            var (measures, cells) = (Floats(rows), from.ReadBytes(rows * width));
            // Each row has one measure: a cell of -50 in a row with measure 0.002 becomes -0.1.
            return [.. cells.Select((cell, i) => (sbyte)cell * measures[i / width])];
        }
    }

    /// <summary>From what it has learned before.</summary>
    public void GoOn(Additions earlier)
    {
        for (var i = 0; i < earlier.Names.Count; i++)
        {
            // Word looks a piece up at piece - Known, so the list has to be empty before this loop
            // for the numbers to agree.
            OwnWords.Add(new float[SentenceModel.Size]);
            earlier.Words.Read(i, OwnWords[i]);
        }
        for (var i = 0; i < Layers.Length; i++)
            foreach (var (matrix, (down, up)) in Layers[i].Zip(earlier.Layers[i])) matrix.GoOn(down.Rows, up.Rows);
    }

    /// <summary>What a piece is before anything is read around it.</summary>
    public ReadOnlySpan<float> Word(int piece) => piece < Known ? Words.AsSpan(piece * SentenceModel.Size, SentenceModel.Size) : OwnWords[piece - Known];
}
