/*
 * Runs a batch of messages forward through the model and then carries corrections backward to all
 * that learns. Read fills Result and keeps each layer's numbers in a Way. Off is then filled from
 * outside, and GoBack uses the kept numbers to add to OffLearned, leaving in Off the corrections
 * for the word vectors. Begin clears OffLearned; until it is called again, the corrections of
 * several batches add up. The order is therefore Begin, then Read, filling Off and GoBack for each
 * batch.
 */
using System;
using System.Collections.Generic;
using System.Runtime.Intrinsics;
using Host.People.Meaning;

namespace Content.Talk;

/// <summary>Reads some messages as <see cref="SentenceModel"/> does, remembers all on the way, and goes back to find what should have been otherwise. One for each thread.</summary>
unsafe sealed class LearningReader
{
    /// <summary>So many pieces fit in at once.</summary>
    public const int Most = 320;

    /// <summary>
    /// A head has to be 32 numbers wide, because Attend and AttendBack handle it as exactly two
    /// lanes of 16 floats.
    /// </summary>
    const int Size = SentenceModel.Size, Inner = SentenceModel.Inner, Heads = SentenceModel.Heads, Layers = SentenceModel.Layers, Narrow = Additions.Narrow, HeadSize = Size / Heads, Lane = 16;

    static readonly float root = 1 / MathF.Sqrt(HeadSize);

    /// <summary>What one layer has come to, for each piece.</summary>
    sealed class Way
    {
        /// <summary>
        /// From is the layer's input, Seen what attention gathers, Between the state after the
        /// first Norm, Wide and Bent the numbers before and after Bend. Plain and Measure keep what
        /// NormBack needs: the evened rows before scaling, and the factors that evened them.
        /// </summary>
        public readonly float* From = Room(Size), Query = Room(Size), Key = Room(Size), Value = Room(Size), Seen = Room(Size), Plain1 = Room(Size), Measure1 = Room(1), Between = Room(Size),
            Wide = Room(Inner), Bent = Room(Inner), Plain2 = Room(Size), Measure2 = Room(1), Shares = LearningModel.Room(Most * SentenceModel.Positions * Heads);

        /// <summary>In the middle of each of the narrow ways.</summary>
        public readonly float*[] Few = new float*[Additions.Matrices.Length];

        public Way()
        {
            for (var i = 0; i < Few.Length; i++) Few[i] = Room(Narrow);
        }
    }

    readonly LearningModel model;
    readonly Way[] ways = new Way[Layers];
    readonly List<(int At, int Count)> messages = [];
    readonly float* plain = Room(Size), measure = Room(1), other = Room(Size), offQuery = Room(Size), offKey = Room(Size), offValue = Room(Size), offSeen = Room(Size), offWide = Room(Inner), offFew = Room(Narrow), room = Room(Size);
    int count;

    /// <summary>What the pieces mean in the end, and how that should have been otherwise.</summary>
    public readonly float* Result = Room(Size), Off = Room(Size);

    /// <summary>The same for all that learns.</summary>
    public readonly float* OffLearned;

    public LearningReader(LearningModel model)
    {
        this.model = model;
        OffLearned = LearningModel.Room(model.Size);
        for (var i = 0; i < Layers; i++) ways[i] = new Way();
    }

    static float* Room(int width) => LearningModel.Room((long)Most * width);

    public (int At, int Count) PlaceOf(int message) => messages[message];

    /// <summary>
    /// Messages stand one after another as rows of Size numbers. None may be longer than Positions,
    /// and together they may hold no more than Most pieces.
    /// </summary>
    public void Read(IReadOnlyList<int[]> texts)
    {
        messages.Clear();
        count = 0;
        foreach (var text in texts)
        {
            messages.Add((count, text.Length));
            for (var i = 0; i < text.Length; i++)
            {
                var to = other + (count + i) * Size;
                var word = model.Word(text[i]);
                for (var k = 0; k < Size; k++) to[k] = word[k] + model.Positions[i * Size + k] + model.Kind[k];
            }
            count += text.Length;
        }
        // Products works on eight rows at a time, so 13 pieces are filled up to 16 rows. The extra
        // rows belong to no message, so Attend does not visit them, and while their Off stays zero
        // they add nothing in GoBack.
        for (; count % Products.Rows > 0; count++) new Span<float>(other + count * Size, Size).Clear();
        Norm(other, null, plain, measure, ways[0].From, model.FirstScale, model.FirstShift);
        for (var i = 0; i < Layers; i++)
        {
            var (way, matrices, norms) = (ways[i], model.Layers[i], model.Norms[i]);
            Apply(matrices[0], way.From, way.Query, way.Few[0]);
            Apply(matrices[1], way.From, way.Key, way.Few[1]);
            Apply(matrices[2], way.From, way.Value, way.Few[2]);
            Attend(way);
            Apply(matrices[3], way.Seen, room, way.Few[3]);
            Norm(way.From, room, way.Plain1, way.Measure1, way.Between, norms[0], norms[1]);
            Apply(matrices[4], way.Between, way.Wide, way.Few[4]);
            for (var k = 0; k < count * Inner; k += Lane)
            {
                var x = Vector512.Load(way.Wide + k);
                (x * Bend(x, out _)).Store(way.Bent + k);
            }
            Apply(matrices[5], way.Bent, room, way.Few[5]);
            Norm(way.Between, room, way.Plain2, way.Measure2, i + 1 < Layers ? ways[i + 1].From : Result, norms[2], norms[3]);
        }
        new Span<float>(Off, count * Size).Clear();
    }

    /// <summary>Which way a message points as a whole, as <see cref="SentenceModel.Read"/> has it.</summary>
    /// <param name="length">How far it would reach.</param>
    public float[] Meaning(int message, out float length)
    {
        var (meaning, (at, count)) = (new float[Size], messages[message]);
        // The start is a multiple of Size, so i % Size is the column. A sum serves as well as a
        // mean, since just the direction is kept: three equal rows of length 1 give length 3 and
        // the same direction. The message needs at least one piece.
        for (var i = at * Size; i < (at + count) * Size; i++) meaning[i % Size] += Result[i];
        length = MathF.Sqrt(SentenceModel.Dot(meaning, meaning));
        for (var k = 0; k < Size; k++) meaning[k] /= length;
        return meaning;
    }

    /// <summary>Another step of learning.</summary>
    public void Begin() => new Span<float>(OffLearned, model.Size).Clear();

    /// <summary>From <see cref="Off"/> back to the words, where it stands then.</summary>
    public void GoBack()
    {
        // Goes through Read's steps from last to first. Off and other take turns in holding the
        // correction of a state. Norm had added a matrix's result to the state before it, so the
        // correction goes to both: one part stays where it is, and Back with more set adds the
        // part that came through the matrices.
        for (var i = Layers - 1; i >= 0; i--)
        {
            var (way, matrices, norms) = (ways[i], model.Layers[i], model.Norms[i]);
            NormBack(Off, way.Plain2, way.Measure2, other, norms[2]);
            Back(matrices[5], way.Bent, other, way.Few[5], offWide, false);
            for (var k = 0; k < count * Inner; k += Lane)
            {
                // The slope of x * Bend(x) is Bend(x) + x * steep, by the product rule.
                var x = Vector512.Load(way.Wide + k);
                (Vector512.Load(offWide + k) * (Bend(x, out var steep) + x * steep)).Store(offWide + k);
            }
            Back(matrices[4], way.Between, offWide, way.Few[4], other, true);
            NormBack(other, way.Plain1, way.Measure1, Off, norms[0]);
            Back(matrices[3], way.Seen, Off, way.Few[3], offSeen, false);
            AttendBack(way);
            Back(matrices[0], way.From, offQuery, way.Few[0], Off, true);
            Back(matrices[1], way.From, offKey, way.Few[1], Off, true);
            Back(matrices[2], way.From, offValue, way.Few[2], Off, true);
        }
        // Works in place and leaves the corrections for the sums of word, position and kind, which
        // are also those for the word vectors.
        NormBack(Off, plain, measure, Off, model.FirstScale);
    }

    /// <summary>
    /// Gives from * (Forth + Down * Up) + Shift without ever forming that matrix: the first product
    /// overwrites to, the last adds. few is kept because Back needs it to correct Up.
    /// </summary>
    void Apply(LearningMatrix matrix, float* from, float* to, float* few)
    {
        Products.Multiply(from, matrix.In, matrix.Forth, to, matrix.Out, count, false, matrix.Shift);
        Products.Multiply(from, matrix.In, matrix.Down, few, Narrow, count);
        Products.Multiply(few, Narrow, matrix.Up, to, matrix.Out, count, true);
    }

    /// <summary>
    /// The fixed matrix just passes the correction on, while Down and Up also collect one. to must
    /// not be the same room as off, which is read again after to has been written.
    /// </summary>
    void Back(LearningMatrix matrix, float* from, float* off, float* few, float* to, bool more)
    {
        Products.Multiply(off, matrix.Out, matrix.Back, to, matrix.In, count, more);
        Products.Multiply(off, matrix.Out, matrix.UpTurned, offFew, Narrow, count);
        Products.Multiply(offFew, Narrow, matrix.DownTurned, to, matrix.In, count, true);
        // OffLearned is laid out like model.Learned, so the distance of Down from the start finds
        // its place here too.
        var learned = OffLearned + (matrix.Down - model.Learned);
        Products.AddPairs(from, matrix.In, matrix.In, offFew, Narrow, count, learned);
        learned += matrix.In * Narrow;
        // Up follows Down directly. One of its panels is Narrow rows of 32 numbers, so the one for
        // column 64 begins 64 * Narrow further on.
        for (var column = 0; column < matrix.Out; column += Products.Panel) Products.AddPairs(few, Narrow, Narrow, off + column, matrix.Out, count, learned + column * Narrow);
    }

    /// <summary>
    /// Brings each row of one, plus more if given, to mean 0 and variance 1, then scales and shifts
    /// it. plain first holds the raw sum and ends as the evened row before scaling, which is what
    /// NormBack wants.
    /// </summary>
    void Norm(float* one, float* more, float* plain, float* measures, float* to, float[] scale, float[] shift)
    {
        fixed (float* scales = scale, shifts = shift)
            for (var at = 0; at < count * Size; at += Size)
            {
                var (sum, spread) = (Vector512<float>.Zero, Vector512<float>.Zero);
                for (var i = at; i < at + Size; i += Lane)
                {
                    var x = more == null ? Vector512.Load(one + i) : Vector512.Load(one + i) + Vector512.Load(more + i);
                    x.Store(plain + i);
                    sum += x;
                }
                var middle = Vector512.Create(Vector512.Sum(sum) / Size);
                for (var i = at; i < at + Size; i += Lane)
                {
                    var x = Vector512.Load(plain + i) - middle;
                    spread += x * x;
                }
                // The small addend keeps the factor finite for a row of equal numbers, such as the
                // cleared rows at the end of a batch: it is then about 1e6, and multiplies zeros.
                var measure = measures[at / Size] = 1 / MathF.Sqrt(Vector512.Sum(spread) / Size + 1e-12f);
                for (var i = 0; i < Size; i += Lane)
                {
                    var x = (Vector512.Load(plain + at + i) - middle) * measure;
                    x.Store(plain + at + i);
                    (x * Vector512.Load(scales + i) + Vector512.Load(shifts + i)).Store(to + at + i);
                }
            }
    }

    /// <summary>
    /// Each number moves the mean and the spread of its whole row, so middle takes out the first
    /// effect and share the second. to may be the same room as off: the sums are finished before
    /// anything is written, and each lane is read before it is overwritten.
    /// </summary>
    void NormBack(float* off, float* plain, float* measures, float* to, float[] scale)
    {
        fixed (float* scales = scale)
            for (var at = 0; at < count * Size; at += Size)
            {
                var (sum, along) = (Vector512<float>.Zero, Vector512<float>.Zero);
                for (var i = 0; i < Size; i += Lane)
                {
                    var x = Vector512.Load(off + at + i) * Vector512.Load(scales + i);
                    sum += x;
                    along += x * Vector512.Load(plain + at + i);
                }
                var (middle, share) = (Vector512.Create(Vector512.Sum(sum) / Size), Vector512.Sum(along) / Size);
                for (var i = 0; i < Size; i += Lane)
                    ((Vector512.Load(off + at + i) * Vector512.Load(scales + i) - middle - Vector512.Load(plain + at + i) * share) * measures[at / Size]).Store(to + at + i);
            }
    }

    /// <summary>How much of a number gets through.</summary>
    static Vector512<float> Bend(Vector512<float> x, out Vector512<float> steep)
    {
        // The part of a normal distribution below x, from an approximation of the error function
        // for |x| whose sign is turned for negative x. At 0, t and bell are 1 and y is nearly 0,
        // so half gets through and steep is 0.399. Far above 0 the result nears 1, far below it
        // nears 0.
        var (one, z) = (Vector512<float>.One, Vector512.Abs(x) * 0.70710678f);
        var (t, bell) = (one / (one + z * 0.3275911f), Vector512.Exp(-z * z));
        steep = bell * 0.39894228f;
        var y = one - ((((t * 1.061405429f - Vector512.Create(1.453152027f)) * t + Vector512.Create(1.421413741f)) * t - Vector512.Create(0.284496736f)) * t + Vector512.Create(0.254829592f)) * t * bell;
        return (one + Vector512.ConditionalSelect(Vector512.LessThan(x, Vector512<float>.Zero), -y, y)) * 0.5f;
    }

    void Attend(Way way)
    {
        // Rows after the last message are not visited below and would otherwise keep numbers from
        // an earlier batch.
        new Span<float>(way.Seen, count * Size).Clear();
        // A message of n pieces takes n * n shares per head, laid end to end. With n no greater
        // than Positions, that is at most n * Positions, which is what the room is measured for.
        var shares = way.Shares;
        foreach (var (start, length) in messages)
            for (var head = start * Size; head < start * Size + Size; head += HeadSize)
                for (var i = 0; i < length; i++, shares += length)
                {
                    var query = way.Query + head + i * Size;
                    var (left, right, most, sum) = (Vector512.Load(query), Vector512.Load(query + Lane), float.MinValue, 0f);
                    for (var k = 0; k < length; k++)
                    {
                        var key = way.Key + head + k * Size;
                        shares[k] = Vector512.Sum(left * Vector512.Load(key) + right * Vector512.Load(key + Lane)) * root;
                        // Subtracting the largest score keeps Exp from overflowing: 100 and 98
                        // become exp(0) = 1 and exp(-2) = 0.135, which gives shares of 0.88 and
                        // 0.12.
                        most = MathF.Max(most, shares[k]);
                    }
                    for (var k = 0; k < length; k++) sum += shares[k] = MathF.Exp(shares[k] - most);
                    (left, right) = (Vector512<float>.Zero, Vector512<float>.Zero);
                    for (var k = 0; k < length; k++)
                    {
                        var value = way.Value + head + k * Size;
                        shares[k] /= sum;
                        left += Vector512.Load(value) * shares[k];
                        right += Vector512.Load(value + Lane) * shares[k];
                    }
                    left.Store(way.Seen + head + i * Size);
                    right.Store(way.Seen + head + i * Size + Lane);
                }
    }

    void AttendBack(Way way)
    {
        new Span<float>(offQuery, count * Size).Clear();
        new Span<float>(offKey, count * Size).Clear();
        new Span<float>(offValue, count * Size).Clear();
        // The loops must run in the same order as in Attend, since the shares are found just by
        // moving on by length.
        var shares = way.Shares;
        var offShares = stackalloc float[SentenceModel.Positions];
        foreach (var (start, length) in messages)
            for (var head = start * Size; head < start * Size + Size; head += HeadSize)
                for (var i = 0; i < length; i++, shares += length)
                {
                    var seen = offSeen + head + i * Size;
                    var (left, right, sum) = (Vector512.Load(seen), Vector512.Load(seen + Lane), 0f);
                    for (var k = 0; k < length; k++)
                    {
                        var value = way.Value + head + k * Size;
                        offShares[k] = Vector512.Sum(left * Vector512.Load(value) + right * Vector512.Load(value + Lane));
                        sum += offShares[k] * shares[k];
                        Add(offValue + head + k * Size, left * shares[k], right * shares[k]);
                    }
                    var query = way.Query + head + i * Size;
                    (left, right) = (Vector512.Load(query), Vector512.Load(query + Lane));
                    for (var k = 0; k < length; k++)
                    {
                        // Shares add up to 1, so raising one score lowers the other shares. With
                        // shares 0.75 and 0.25 and corrections 2 and -2, sum is 1 and the scores
                        // get 0.75 and -0.75 before root, which cancel out.
                        var off = shares[k] * (offShares[k] - sum) * root;
                        var key = way.Key + head + k * Size;
                        Add(offQuery + head + i * Size, Vector512.Load(key) * off, Vector512.Load(key + Lane) * off);
                        Add(offKey + head + k * Size, left * off, right * off);
                    }
                }
    }

    static void Add(float* to, Vector512<float> left, Vector512<float> right)
    {
        (Vector512.Load(to) + left).Store(to);
        (Vector512.Load(to + Lane) + right).Store(to + Lane);
    }
}
