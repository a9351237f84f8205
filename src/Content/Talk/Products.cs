/*
 * Multiplies matrices of floats with 512-bit vectors, for both directions of learning. Multiply
 * cuts the work into blocks of eight rows by 32 columns and lets Eight compute each, while
 * AddPairs collects corrections for one panel of a matrix. The right-hand matrix of Multiply and
 * the target of AddPairs stand in panels, 32 columns together, row after row; the other matrices
 * are in plain rows. The pointers carry no lengths, so callers have to keep to the multiples by
 * which the loops step.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Content.Talk;

/// <summary>Matrices that are multiplied while the program learns. Their columns stand in panels of 32.</summary>
static unsafe class Products
{
    /// <summary>
    /// Eight and AddPairs are written out for these sizes: two vectors of 16 floats to a panel, and
    /// eight rows of sums. Changing a number here alone would break them.
    /// </summary>
    public const int Panel = 32, Rows = 8;
    const int Half = Panel / 2;

    /// <summary>Each row of <paramref name="a"/> times the matrix <paramref name="b"/>.</summary>
    /// <param name="rows">A multiple of eight.</param>
    /// <param name="more">Adds to what stands there.</param>
    public static void Multiply(float* a, int width, float* b, float* to, int columns, int rows, bool more = false, float* shift = null)
    {
        // columns has to be a multiple of Panel, as each block is written at full width. to must
        // not overlap a, whose rows are read anew for each panel.
        for (var column = 0; column < columns; column += Panel)
            for (var row = 0; row < rows; row += Rows)
            {
                var here = to + (long)row * columns + column;
                // A panel holds width rows of 32 numbers, so the one for column 64 begins at 64 *
                // width. The result is in plain rows, hence the step of columns.
                Eight(a + (long)row * width, width, b + (long)column * width, here, columns, more);
                if (shift == null) continue;
                // Eight knows no shift, so it is added to the finished block, the same 32 numbers
                // to each of the eight rows.
                for (var i = 0; i < Rows; i++, here += columns)
                    for (var k = 0; k < Panel; k += Half) (Vector512.Load(here + k) + Vector512.Load(shift + column + k)).Store(here + k);
            }
    }

    /// <summary>All sums stay in the processor, which is why they are written out one by one.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Eight(float* a, int width, float* b, float* to, int step, bool more)
    {
        // a0 to a7 are the left halves of the eight result rows, b0 to b7 the right ones. With
        // left, right and x that makes 19 vectors, which fit in the 32 registers of AVX-512.
        Vector512<float> a0 = default, a1 = default, a2 = default, a3 = default, a4 = default, a5 = default, a6 = default, a7 = default, b0 = default, b1 = default, b2 = default, b3 = default, b4 = default, b5 = default, b6 = default, b7 = default;
        float* r1 = a + width, r2 = r1 + width, r3 = r2 + width, r4 = r3 + width, r5 = r4 + width, r6 = r5 + width, r7 = r6 + width;
        for (var i = 0; i < width; i++, b += Panel)
        {
            var (left, right) = (Vector512.Load(b), Vector512.Load(b + Half));
            // Row i of the panel, times number i of each row of a, is added to that row's sums, so
            // after width turns they hold the full products.
            var x = Vector512.Create(a[i]);
            a0 = Vector512.FusedMultiplyAdd(x, left, a0);
            b0 = Vector512.FusedMultiplyAdd(x, right, b0);
            x = Vector512.Create(r1[i]);
            a1 = Vector512.FusedMultiplyAdd(x, left, a1);
            b1 = Vector512.FusedMultiplyAdd(x, right, b1);
            x = Vector512.Create(r2[i]);
            a2 = Vector512.FusedMultiplyAdd(x, left, a2);
            b2 = Vector512.FusedMultiplyAdd(x, right, b2);
            x = Vector512.Create(r3[i]);
            a3 = Vector512.FusedMultiplyAdd(x, left, a3);
            b3 = Vector512.FusedMultiplyAdd(x, right, b3);
            x = Vector512.Create(r4[i]);
            a4 = Vector512.FusedMultiplyAdd(x, left, a4);
            b4 = Vector512.FusedMultiplyAdd(x, right, b4);
            x = Vector512.Create(r5[i]);
            a5 = Vector512.FusedMultiplyAdd(x, left, a5);
            b5 = Vector512.FusedMultiplyAdd(x, right, b5);
            x = Vector512.Create(r6[i]);
            a6 = Vector512.FusedMultiplyAdd(x, left, a6);
            b6 = Vector512.FusedMultiplyAdd(x, right, b6);
            x = Vector512.Create(r7[i]);
            a7 = Vector512.FusedMultiplyAdd(x, left, a7);
            b7 = Vector512.FusedMultiplyAdd(x, right, b7);
        }
        // What stood there joins once at the end, so the loop above need not touch to.
        if (more)
        {
            a0 += Vector512.Load(to);
            b0 += Vector512.Load(to + Half);
            a1 += Vector512.Load(to + 1 * step);
            b1 += Vector512.Load(to + 1 * step + Half);
            a2 += Vector512.Load(to + 2 * step);
            b2 += Vector512.Load(to + 2 * step + Half);
            a3 += Vector512.Load(to + 3 * step);
            b3 += Vector512.Load(to + 3 * step + Half);
            a4 += Vector512.Load(to + 4 * step);
            b4 += Vector512.Load(to + 4 * step + Half);
            a5 += Vector512.Load(to + 5 * step);
            b5 += Vector512.Load(to + 5 * step + Half);
            a6 += Vector512.Load(to + 6 * step);
            b6 += Vector512.Load(to + 6 * step + Half);
            a7 += Vector512.Load(to + 7 * step);
            b7 += Vector512.Load(to + 7 * step + Half);
        }
        a0.Store(to);
        b0.Store(to + Half);
        a1.Store(to + 1 * step);
        b1.Store(to + 1 * step + Half);
        a2.Store(to + 2 * step);
        b2.Store(to + 2 * step + Half);
        a3.Store(to + 3 * step);
        b3.Store(to + 3 * step + Half);
        a4.Store(to + 4 * step);
        b4.Store(to + 4 * step + Half);
        a5.Store(to + 5 * step);
        b5.Store(to + 5 * step + Half);
        a6.Store(to + 6 * step);
        b6.Store(to + 6 * step + Half);
        a7.Store(to + 7 * step);
        b7.Store(to + 7 * step + Half);
    }

    /// <summary>Adds to one panel what each pair of rows gives together.</summary>
    /// <param name="count">Of the left side's columns, a multiple of four.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void AddPairs(float* left, int leftStep, int count, float* right, int rightStep, int rows, float* to)
    {
        // Four left columns at a time make eight sums, and each column gives one row of 32 in to.
        // If column 0 of left holds 1 and 2 in two rows, and column 0 of right holds 3 and 4,
        // to[0] grows by 1 * 3 + 2 * 4 = 11.
        for (var i = 0; i < count; i += 4, to += 4 * Panel)
        {
            Vector512<float> a0 = default, a1 = default, a2 = default, a3 = default, b0 = default, b1 = default, b2 = default, b3 = default;
            float* x = left + i, y = right;
            // x and y move down by their own steps, so right may be 32 columns out of wider rows,
            // as LearningReader.Back uses it for Up.
            for (var row = 0; row < rows; row++, x += leftStep, y += rightStep)
            {
                var (u, v) = (Vector512.Load(y), Vector512.Load(y + Half));
                var one = Vector512.Create(x[0]);
                a0 = Vector512.FusedMultiplyAdd(one, u, a0);
                b0 = Vector512.FusedMultiplyAdd(one, v, b0);
                one = Vector512.Create(x[1]);
                a1 = Vector512.FusedMultiplyAdd(one, u, a1);
                b1 = Vector512.FusedMultiplyAdd(one, v, b1);
                one = Vector512.Create(x[2]);
                a2 = Vector512.FusedMultiplyAdd(one, u, a2);
                b2 = Vector512.FusedMultiplyAdd(one, v, b2);
                one = Vector512.Create(x[3]);
                a3 = Vector512.FusedMultiplyAdd(one, u, a3);
                b3 = Vector512.FusedMultiplyAdd(one, v, b3);
            }
            (Vector512.Load(to) + a0).Store(to);
            (Vector512.Load(to + Half) + b0).Store(to + Half);
            (Vector512.Load(to + 1 * Panel) + a1).Store(to + 1 * Panel);
            (Vector512.Load(to + 1 * Panel + Half) + b1).Store(to + 1 * Panel + Half);
            (Vector512.Load(to + 2 * Panel) + a2).Store(to + 2 * Panel);
            (Vector512.Load(to + 2 * Panel + Half) + b2).Store(to + 2 * Panel + Half);
            (Vector512.Load(to + 3 * Panel) + a3).Store(to + 3 * Panel);
            (Vector512.Load(to + 3 * Panel + Half) + b3).Store(to + 3 * Panel + Half);
        }
    }
}
