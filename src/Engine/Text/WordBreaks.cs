/*
 * Finds word boundaries with the ICU break iterator, called through function pointers. The static
 * constructor loads the library, resolves three functions and opens one iterator, which every call
 * of Find shares; hence the single thread. If any of that leaves the iterator at 0, Find returns
 * false.
 */
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Where words begin in scripts that don't part them, by the dictionaries of the Unicode library that .NET itself uses.
/// </summary>
static unsafe class WordBreaks
{
    const int Words = 1, Done = -1;

    static readonly delegate* unmanaged[Cdecl]<int, byte*, char*, int, int*, nint> open;
    static readonly delegate* unmanaged[Cdecl]<nint, char*, int, int*, void> setText;
    static readonly delegate* unmanaged[Cdecl]<nint, int> next;
    static readonly nint iterator;

    static WordBreaks()
    {
        if (!Load(out nint library, out string suffix))
            return;
        open = (delegate* unmanaged[Cdecl]<int, byte*, char*, int, int*, nint>)Export("ubrk_open");
        setText = (delegate* unmanaged[Cdecl]<nint, char*, int, int*, void>)Export("ubrk_setText");
        next = (delegate* unmanaged[Cdecl]<nint, int>)Export("ubrk_next");
        int error = 0;
        fixed (byte* locale = "th\0"u8)
            iterator = open(Words, locale, null, 0, &error);
        // ICU reports warnings as negative codes and failures as positive ones, so a warning keeps
        // the iterator.
        if (error > 0)
            iterator = 0;

        nint Export(string name) => NativeLibrary.GetExport(library, name + suffix);
    }

    static bool Load(out nint library, out string suffix)
    {
        suffix = "";
        foreach (var name in new[] { "icu.dll", "/usr/lib/libicucore.dylib" })
            if (NativeLibrary.TryLoad(name, out library) && NativeLibrary.TryGetExport(library, "ubrk_open", out _))
                return true;
        // Here the exported names carry the library's major version, as in "ubrk_open_74". The
        // search runs downwards so that the newest one wins.
        for (int version = 90; version >= 50; version--)
            if (NativeLibrary.TryLoad($"libicuuc.so.{version}", out library) && NativeLibrary.TryGetExport(library, $"ubrk_open_{version}", out _))
            {
                suffix = $"_{version}";
                return true;
            }
        library = 0;
        return false;
    }

    /// <summary>Adds the places, in UTF-16 units, at which words begin or end. False without a dictionary. Main thread.</summary>
    public static bool Find(ReadOnlySpan<char> text, List<int> places)
    {
        if (iterator == 0)
            return false;
        int error = 0;
        // ICU keeps the pointer instead of copying the text, so the whole walk has to stay inside
        // this block.
        fixed (char* start = text)
        {
            setText(iterator, start, text.Length, &error);
            if (error > 0)
                return false;
            // The start, 0, is not reported but the end is: "ab cd" adds 2, 3 and 5. Places are
            // appended to what the list already holds.
            for (int at = next(iterator); at != Done; at = next(iterator))
                places.Add(at);
        }
        return true;
    }
}
