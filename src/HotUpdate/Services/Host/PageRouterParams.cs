using System.Collections.Generic;

/// <summary>A page of the phone app and its texts.</summary>
public class PageRouterParams
{
    public string routePath;
    public Dictionary<string, string> @params;
}

/// <summary>A page of the phone app and values of any kind.</summary>
public class PageRouterObjParams
{
    public string routePath;
    public Dictionary<string, object> @params;
}
