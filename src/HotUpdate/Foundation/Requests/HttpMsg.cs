namespace HotUpdate.FrameWork.Net.Server.Http;

/// <summary>Stands for a message without contents.</summary>
public class HttpMsg;
