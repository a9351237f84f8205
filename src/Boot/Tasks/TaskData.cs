using KivoroFramework.Task;

/// <summary>A task with data of its own, filled by whoever makes it.</summary>
public abstract class BaseTaskMyData<T> : BaseTask
{
    public T MyData;
}

/// <summary>A task that gets the data of the <see cref="TaskQueue{T}"/> it is added to.</summary>
public abstract class BaseTaskShareData<T> : BaseTask
{
    public T ShareData;
}
