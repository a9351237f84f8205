/*
 * Holds the plain data exchanged about container items: a get request, its list of items with
 * their nested content, an update request, and a general result with code and status. There is no
 * logic, only public fields.
 */
using System.Collections.Generic;

// What photo and video containers hold on the servers.

public class ServerCommonItemGetClass
{
    public string object_id, space_id;
}

public class ServerCommonItemGetResultClass
{
    public List<ServerCommonItemGetDataResultClass> list;
}

public class ServerCommonItemGetDataResultClass
{
    public string object_id, content, audit_business_id, content_title;
    public ContentExtra content_extra;
    public ContentClient content_client;
}

public class ContentExtra
{
    public string content_id, video_cover_path;
}

public class ContentClient;

public class ServerCommonItemUpdateClass
{
    /// <summary>
    /// content_extra is text here but a ContentExtra object in an item that was read, so it can't
    /// be copied across without conversion.
    /// </summary>
    public string object_id, content, content_extra;
    public int object_type;
    public string space_id;
    public ContentClient content_client;
    public int type, scene_type;
    public string space_name;
    public bool color_block;
}

public class ServerCommonResultClass
{
    public int code;
    public string status, reason, result;
}
