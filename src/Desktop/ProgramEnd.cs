using System;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>At the program's end work in the background may still be inside a library: a font that opens, a picture that is decoded.</summary>
static unsafe class ProgramEnd
{
    /// <summary>
    /// From here on the process ends without the clean-up of C++ libraries, which would take away from under such work what it uses.
    /// The C library calls last what was added first, so this has to be the program's last step. Windows ends the threads first.
    /// </summary>
    public static void LeaveLibrariesAlone()
    {
        nint program = NativeLibrary.GetMainProgramHandle();
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(program, "on_exit", out nint add) && NativeLibrary.TryGetExport(program, "_exit", out nint end))
            ((delegate* unmanaged<nint, nint, int>)add)(end, 0);
    }
}
