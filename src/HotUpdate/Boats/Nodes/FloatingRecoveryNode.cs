/// <summary>A meeting that is to be found again. <see cref="FloatingRecoveryCtrl"/> does so without leaving the screen.</summary>
public class FloatingRecoveryNode : FloatingBaseBusinessNode
{
    public override FloatingBusinessNodeType NodeType => FloatingBusinessNodeType.RecoveryNode;
}
