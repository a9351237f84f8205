/*
 * Holds an editor check and a coroutine that copies a packaged file to a path of its own.
 */
using System;
using System.Collections;
using Engine;
using framework.common;

public static class CommonUtility
{
    /// <summary>
    /// Constant, so code that depends on it takes the non-editor branch.
    /// </summary>
    public static bool IsUnityEditor() => false;

    /// <summary>Copies a packaged file; a failed read leaves the target as it was.</summary>
    public static IEnumerator CopyFromStreamingAssets(string srcPath, string tarPath, Action<string> log = null, bool allowMissing = false)
    {
        log?.Invoke($"CopyFromStreamingAssets begin. srcPath is {srcPath}, tarPath is {tarPath}.");
        using var request = WebRequest.Get(srcPath);
        // The coroutine pauses here until the request is done; the result and the bytes are read
        // only afterwards.
        yield return request;
        if (request.Result == WebResult.Success)
        {
            SafeFile.Write(tarPath, request.Bytes);
            yield break;
        }
        // Reached by any failed read, not just a missing file. allowMissing only lowers the
        // message to debug level, and the caller learns of the failure from the log alone.
        string error = $"CopyFromStreamingAssets error. uwr.result is {request.Result}, srcPath is {srcPath}, tarPath is {tarPath}.";
        if (allowMissing)
            YLog.Debug(error);
        else
            YLog.Error(error);
    }
}
