namespace HotUpdate.Application.NAModuleManage;

public interface IModuleCommand
{
    /// <summary>What the host asked; empty for commands of our own.</summary>
    ServiceBusCaller.Request Request { get; set; }
}

public abstract class BaseModuleCommand : IModuleCommand
{
    ServiceBusCaller.Request _request;

    [Newtonsoft.Json.JsonIgnore]
    public ServiceBusCaller.Request Request { get => _request; set => _request = value; }
}

// Read from the host's parameters by the names of their fields.

public class ContainerCreateMsg : BaseModuleCommand
{
    public string SceneName, ContainerId;

    /// <summary>JSON text.</summary>
    public string Params;
}

public class ContainerResumeMsg : BaseModuleCommand
{
    public string ContainerId;
}

public class ContainerPauseMsg : BaseModuleCommand
{
    public string ContainerId;
}

public class ContainerCloseMsg : BaseModuleCommand
{
    public string ContainerId, PreviousContainerId;
}

public class ContainerPreResumeMsg : BaseModuleCommand
{
    public string ContainerId;
}

public class ContainerPopToMainMsg : BaseModuleCommand
{
    public string JsonStr;
}

// Within a page.

public class InnerModulePushMsg : BaseModuleCommand
{
    public string SceneName, Params;
}

public class InnerModuleReplaceMsg : BaseModuleCommand
{
    public string SceneName, Params;
}

public class InnerModulePopMsg : BaseModuleCommand;
