/*
 * Keeps the nodes of a flow on a stack and calls their hooks as the top changes. Types are
 * registered first; a push looks up the type's config and, by its startup mode, creates a node or
 * renews one that is there. Before a pushed node starts, the one it covers is paused, and leaves
 * the stack too when its config doesn't let it stay. A pop ends the top node and resumes the one
 * below, or reports the empty stack.
 */
using System;
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>A feature's flow as a stack of nodes, and the node class of each type.</summary>
public class BusinessNodeManager<T>
{
    static readonly Action nothing = () => { };

    readonly Dictionary<T, (Type Class, IBusinessNodeConfig Config)> _moduleTypeDic = [];
    readonly Stack<BusinessNode<T>> _nodeStack = [];

    /// <summary>After the last node was popped.</summary>
    public Action OnStackPopToEmpty = nothing;

    /// <summary>
    /// A type can be registered once: the dictionary's Add throws on a second try.
    /// </summary>
    public void RegisterNode<TK>(T nodeType, IBusinessNodeConfig config) where TK : BusinessNode<T> => _moduleTypeDic.Add(nodeType, (typeof(TK), config));

    /// <summary>
    /// Nodes of the type that are on the stack stay there.
    /// </summary>
    public void UnRegisterNode(T nodeType) => _moduleTypeDic.Remove(nodeType);

    public BusinessNode<T> GetCurrentNode() => _nodeStack.TryPeek(out var top) ? top : null;

    public void OnUpdate() => GetCurrentNode()?.Update();
    public void Onforeground() => GetCurrentNode()?.OnForeground();
    public void OnBackground() => GetCurrentNode()?.OnBackground();
    public void OnDrawGizmos() => GetCurrentNode()?.OnDrawGizmos();

    public void Push(T nodeType, BusinessNodeIntent intent)
    {
        // Throws for an unregistered type before the stack or any node is touched.
        var (nodeClass, config) = Registered(nodeType);
        switch (config.StartupMode)
        {
            case NodeStartupMode.Standard:
                _HandleStandard(nodeClass, intent);
                break;
            case NodeStartupMode.SingleTop when IsOf(GetCurrentNode(), nodeType):
                // The same node goes through OnPause, OnNewIntent and OnResume, as if it had been
                // covered and uncovered; nothing is created.
                GetCurrentNode().OnPause();
                Renew(GetCurrentNode(), intent);
                break;
            case NodeStartupMode.SingleTop:
                _HandleStandard(nodeClass, intent);
                break;
            case NodeStartupMode.SingleInstance:
                _HandeSingleInstance(nodeType, nodeClass, intent);
                break;
        }
    }

    public void Pop()
    {
        ThrowIfEmpty();
        End();
        if (GetCurrentNode() is { } uncovered)
            uncovered.OnResume();
        else
            OnStackPopToEmpty?.Invoke();
    }

    public void Replace(T nodeType, BusinessNodeIntent intent)
    {
        var (nodeClass, config) = Registered(nodeType);
        // A single instance already on the stack is returned to, not made twice. With A, B, C and
        // C on top, replacing by A ends C and B and renews A.
        if (config.StartupMode == NodeStartupMode.SingleInstance && HasNode(nodeType))
        {
            Push(nodeType, intent);
            return;
        }
        ThrowIfEmpty();
        // The node below isn't resumed in between, because the new one covers it at once.
        End();
        Begin(_CreateNode(nodeClass, intent));
    }

    /// <summary>Ends all nodes, the top one first, and forgets the types.</summary>
    public virtual void Clear()
    {
        // Only the top node needs the pause; those below had theirs when they were covered. Each
        // is off the stack before it is destroyed, so its OnDestroy can't push or pop any more.
        // OnStackPopToEmpty isn't called here.
        GetCurrentNode()?.OnPause();
        while (_nodeStack.TryPop(out var node))
            node.Destroy();
        _moduleTypeDic.Clear();
    }

    void _HandleStandard(Type nodeClass, BusinessNodeIntent intent)
    {
        // Created before the covered node is paused, so a constructor that throws leaves the flow
        // as it was.
        var node = _CreateNode(nodeClass, intent);
        if (GetCurrentNode() is { } covered)
        {
            covered.OnPause();
            // With JoinStack false the covered node goes for good: on A, B a push of C leaves A,
            // C, and a later pop resumes A. If its type was unregistered meanwhile, it stays.
            if (_moduleTypeDic.TryGetValue(covered.NodeType, out var entry) && !entry.Config.JoinStack)
            {
                covered.Destroy();
                _nodeStack.Pop();
            }
        }
        Begin(node);
    }

    void _HandeSingleInstance(T nodeType, Type nodeClass, BusinessNodeIntent intent)
    {
        if (!HasNode(nodeType))
        {
            _HandleStandard(nodeClass, intent);
            return;
        }
        GetCurrentNode().OnPause();
        // HasNode has found the type, so the loop stops at a node. The ones it destroys are paused
        // already: the top one just now, the others when they were covered.
        while (!IsOf(GetCurrentNode(), nodeType))
        {
            GetCurrentNode().Destroy();
            _nodeStack.Pop();
        }
        Renew(GetCurrentNode(), intent);
    }

    BusinessNode<T> _CreateNode(Type nodeClass, BusinessNodeIntent intent)
    {
        // The constructor may be private but must take no arguments. Manager and intent are set
        // after it, so they can be used from OnCreate on, not in the constructor.
        var node = (BusinessNode<T>)Activator.CreateInstance(nodeClass, nonPublic: true);
        node.NodeManager = this;
        node.SetIntent(intent);
        return node;
    }

    // A node may go on to another one while it is created.
    void Begin(BusinessNode<T> node)
    {
        // On the stack before OnCreate, as only the current node may push. If OnCreate has pushed
        // another node, this one isn't resumed now but when it is uncovered.
        _nodeStack.Push(node);
        node.OnCreate();
        if (ReferenceEquals(GetCurrentNode(), node))
            node.OnResume();
    }

    void End()
    {
        // The caller makes sure that the stack isn't empty. The node leaves it last and so is
        // still the current one during its OnPause and OnDestroy.
        var top = GetCurrentNode();
        top.OnPause();
        top.Destroy();
        _nodeStack.Pop();
    }

    static void Renew(BusinessNode<T> node, BusinessNodeIntent intent)
    {
        node.OnNewIntent(intent);
        node.OnResume();
    }

    bool HasNode(T nodeType)
    {
        foreach (var node in _nodeStack)
            if (IsOf(node, nodeType))
                return true;
        return false;
    }

    static bool IsOf(BusinessNode<T> node, T nodeType) => node != null && EqualityComparer<T>.Default.Equals(node.NodeType, nodeType);

    (Type Class, IBusinessNodeConfig Config) Registered(T nodeType) =>
        _moduleTypeDic.TryGetValue(nodeType, out var entry) ? entry : throw new Exception($"Node type {nodeType} not registered");

    void ThrowIfEmpty()
    {
        if (_nodeStack.Count == 0)
            throw new Exception("Business Node Stack is empty");
    }
}
