/*
 * Turns the callback of a microphone permission query or request into a task that can be awaited
 * and yields a plain yes or no.
 */
using System.Threading.Tasks;

/// <summary>Whether the boats may use the microphone.</summary>
public static class FloatingAuthorizationHelper
{
    /// <summary>Without asking the user.</summary>
    public static Task<bool> QueryAuthorizationMicrophone() => IsAllowed(AuthorizationServiceHelper.QueryAuthorization(AuthorizationType.Microphone));

    public static Task<bool> RequestAuthorizationMicrophone(string previousScene) => IsAllowed(AuthorizationServiceHelper.RequestAuthorization(AuthorizationType.Microphone, previousScene));

    static Task<bool> IsAllowed(ICallbackWaitResult<AuthorizationStatus> asked)
    {
        var answer = new TaskCompletionSource<bool>();
        // The pattern covers both statuses, so IsValid is required for either; an invalid reply
        // gives false.
        asked.completedResult += reply => answer.TrySetResult(reply.IsValid && reply.Result is AuthorizationStatus.Granted or AuthorizationStatus.Limited);
        return answer.Task;
    }
}
