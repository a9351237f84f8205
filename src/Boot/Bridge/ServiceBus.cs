using System.Collections;
using framework.common;
using KivoroFramework.TaskControl;

/// <summary>A bus with services of its own. A name keeps its first service.</summary>
public class ServiceBus(SafePipe.DoInvoke sink) : ServiceBusCaller(sink)
{
    public void Register(string name, TaskService service)
    {
        if (!listeners.TryAdd(name, new Listener(service)))
            YLog.Error("Service register duplicated : " + name);
    }

    public void Register(string name, CoroutineService service) => Register(name, (request, result) =>
    {
        TaskSystem.DoTask task = null;
        return () => (task ??= TaskSystem.ToTask(service(request, result)))();
    });

    public void Register(string name, Service service) => Register(name, (request, result) => TaskSystem.ToTask(() => result.Value = service(request)));

    public void Register(string name, Event service) => Register(name, (request, _) => TaskSystem.ToTask(() => service(request)));

    public void Register(string name, WrongService service) => YLog.Debug($"Wrong service type! {name}");

    public void RemoveRegister(string name) => listeners.Remove(name);
}
