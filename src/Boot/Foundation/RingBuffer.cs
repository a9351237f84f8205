/*
 * Hands values from pushing threads to one consumer through a ring of fixed size. m_tail numbers
 * the newest value and m_head the last one taken, so their difference is what waits, and Slot
 * turns a number into an index. Push writes under lockTail; TakeSnapShot holds it only to read
 * m_tail and to move m_head, and copies in between without it.
 */
using System.Collections.Generic;
using System.Threading;

namespace framework.common;

/// <summary>Any thread pushes; one consumer takes everything new in a batch. A full ring refuses.</summary>
public class UnlockVaribleRingBuffer<T>
{
    const int k_defaultSize = 512;

    readonly int m_bufferSize;
    readonly List<T> m_buffer;

    /// <summary>The last batch, oldest first.</summary>
    public readonly List<T> m_resultBuffer;

    readonly Lock lockTail = new();
    int m_head = -1, m_tail = -1;

    public UnlockVaribleRingBuffer(int size = k_defaultSize)
    {
        m_bufferSize = size;
        m_buffer = [.. new T[size]];
        m_resultBuffer = [.. new T[size]];
    }

    public bool Push(T value)
    {
        lock (lockTail)
        {
            // One slot stays free: with size 4 and m_head at -1, values 0 to 2 fit, and the next
            // push finds 2 - (-1) = 3 and is refused.
            if (m_tail - m_head < m_bufferSize - 1)
            {
                m_buffer[Slot(m_tail + 1)] = value;
                AddTail();
                return true;
            }
        }
        YLog.Error($"the type:{typeof(T).Name} ring buffer is full");
        return false;
    }

    /// <summary>How many values the batch has.</summary>
    public int TakeSnapShot()
    {
        int tail = GetTail();
        int count = tail - m_head;
        // The result list isn't cleared here and still holds the previous batch, so only the count
        // tells whether there is anything new.
        if (count == 0)
            return 0;
        m_resultBuffer.Clear();
        for (int i = m_head + 1; i != tail + 1; i++)
            m_resultBuffer.Add(m_buffer[Slot(i)]);
        // Moved only after the copy: until then Push counts these slots as taken and can't
        // overwrite them.
        lock (lockTail)
            m_head = tail;
        return count;
    }

    void AddTail() => m_tail++;

    int GetTail()
    {
        lock (lockTail)
            return m_tail;
    }

    int Slot(int number) => (int)((uint)number % (uint)m_bufferSize);
}
