using System.Collections.Generic;
using System.IO;

namespace AppBoot.AppBootStateMachine;

/// <summary>Where the downloadable content lies: "ResourceVersionInfo.json" and the server's reply.</summary>
public struct HotUpdateUrl
{
    public string target_code;

    /// <summary>Only the first counts: server folder, "/", package name, "_", version, ".", extension.</summary>
    public List<string> target_material_list;

    public string target_code_zip;
    public List<string> target_material_list_zip;

    /// <summary>
    /// The version in a material address, between its last "_" and its last ".". It becomes part of file names,
    /// so anything but letters, digits, "." and "-" is refused.
    /// </summary>
    public static string VersionOf(string material)
    {
        int from = material.LastIndexOf('_') + 1, to = material.LastIndexOf('.');
        string version = from > 0 && to > from ? material[from..to] : "";
        if (version == "" || version.Contains(".."))
            throw new InvalidDataException("No package version in " + material);
        foreach (char c in version)
            if (!char.IsAsciiLetterOrDigit(c) && c is not ('.' or '-'))
                throw new InvalidDataException("No package version in " + material);
        return version;
    }
}

public struct RequestResult
{
    public int code;
    public string msg, reason, request_id;
    public HotUpdateUrl result;
    public string status;
}
