using System;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Room for something large that soon goes. The system has it back at once: the collector and the C library would keep it for others of that size.</summary>
sealed unsafe class LooseMemory : IDisposable
{
    readonly int bytes;
    nint at;

    public LooseMemory(int bytes)
    {
        const int ReadAndWrite = 3, PrivateAndEmpty = 0x22;
        this.bytes = bytes = Math.Max(bytes, 1);
        at = OperatingSystem.IsLinux() ? Map(0, bytes, ReadAndWrite, PrivateAndEmpty, -1, 0) : (nint)NativeMemory.Alloc((nuint)bytes);
        if (at == -1)
            throw new OutOfMemoryException();
    }

    public Span<T> Of<T>() where T : unmanaged => new((void*)at, bytes / sizeof(T));

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        if (OperatingSystem.IsLinux())
            _ = Unmap(at, bytes);
        else
            NativeMemory.Free((void*)at);
        at = 0;
    }

    ~LooseMemory() => Dispose();

    [DllImport("libc", EntryPoint = "mmap")]
    static extern nint Map(nint at, nint length, int protection, int flags, int file, nint offset);

    [DllImport("libc", EntryPoint = "munmap")]
    static extern int Unmap(nint at, nint length);
}
