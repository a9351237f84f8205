using System;
using System.Threading;
using framework.common;
using KivoroFramework.TaskControl;

public partial class ServiceBusCaller
{
    public class Listener(TaskService service)
    {
        /// <summary>The first step runs here; what doesn't end at once goes on in the task set.</summary>
        public void CallServiceRemote(Request request, SafePipe.SendResponse reply, TaskSystem.TaskSet tasks)
        {
            // Not reused: a callback of the routine may still fill it when the reply has gone.
            var handler = new ResultHandler(reply);
            var task = TaskSystem.ToFinally(service(request, handler), handler.Run);
            if (!TaskSystem.RunTask(task))
                tasks.Add(Later(task));
        }

        /// <summary>What it still does is for who was signed in when the host called.</summary>
        static TaskSystem.DoTask Later(TaskSystem.DoTask task)
        {
            bool isDone = false;
            var begun = ExecutionContext.Capture();
            ContextCallback step = _ => isDone = task();
            return () =>
            {
                ExecutionContext.Run(begun, step, null);
                return isDone;
            };
        }

        /// <summary>Turns the end of a served routine into its reply.</summary>
        public class ResultHandler(SafePipe.SendResponse reply) : Result
        {
            public void Run(Exception exception)
            {
                exception ??= Error;
                reply(exception == null
                    ? new Response { code = (int)ErrorCode.Success, msg = "success", tips = "success", result = Value }
                    : Failure(exception, Value));
            }

            static Response Failure(Exception exception, object value)
            {
                // Somebody wanted it so.
                if (exception is not (OperationCanceledException or ServiceException { Err.code: ErrorCode.SignedOut }))
                    YLog.Error($"Service exception msg: {exception.Message},trace: {exception.StackTrace}");
                return exception is ServiceException { Err: var err }
                    ? new Response { code = (int)err.code, msg = err.msg, tips = err.tips, result = err.result }
                    : new Response { code = (int)ErrorCode.Unknown, msg = exception.Message, tips = exception.StackTrace, result = value };
            }
        }
    }
}
