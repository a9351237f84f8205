/*
 * Ends the start by stopping the machine, which runs the features, and shows whatever that throws
 * through BootFailure.
 */
using System;
using AppBoot.AppBootStateMachine;

/// <summary>Hands over to the features.</summary>
public class GameBootStrapState(AppBootStateMachine machine) : AppBootStrapStateBase(machine)
{
    public override void Enter(params object[] args)
    {
        try
        {
            _stateMachine.Stop();
        }
        catch (Exception e)
        {
            BootFailure.Show(e);
        }
    }
}
