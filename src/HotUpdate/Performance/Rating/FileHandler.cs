/*
 * Starts reading a packaged text file and returns a wait object at once, which the local Read
 * later completes with the text or, when the file can't be read, with the error's message.
 */
using System;
using System.IO;
using System.Threading.Tasks;

namespace Script.Benchmark;

/// <summary>Files that come with the program.</summary>
public static class FileHandler
{
    /// <summary>Answers on the main thread.</summary>
    public static ICallbackWaitResult<string> GetTextFromStreamingAssets(string relativePath)
    {
        var wait = new CallbackWaitResult<string>();
        // The task is dropped because the caller learns the outcome through the wait object.
        _ = Read();
        return wait;

        async Task Read()
        {
            try
            {
                wait.SetResult(await File.ReadAllTextAsync(Path.Combine(Runtime.PackagedFolder, relativePath)));
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                wait.SetError(e.Message);
            }
        }
    }
}
