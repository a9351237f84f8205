/*
 * Builds a graph of the places a text can be in and searches it backwards. The constructor runs a
 * Body over the methods of the assemblies; it imitates the evaluation stack and links a spot to
 * the spots it is filled from. Parameters, fields and results are shared through the spots
 * dictionary by key, so a call in one assembly meets the method body in another. AtParameter and
 * AtField then walk from a destination back to the literals. Conditions are not evaluated: texts
 * of both branches arrive.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;

namespace Content.Checks;

/// <summary>
/// Follows the texts that stand in a built program to where they are used, through parameters, fields, results and what is joined of
/// them. What passes through collections and delegates is lost on the way.
/// </summary>
public sealed class TextFlow
{
    /// <summary>
    /// Limit for the combinations of one join: 10 starts by 10 ends still pass, 11 by 10 give
    /// nothing at all, not a part of them.
    /// </summary>
    const int MostJoined = 100;

    /// <summary>
    /// Keys are a method's key with "#0", "#1" and so on for parameters, the method's key with "="
    /// for its result, and a field's name with "=". The searches below match on these endings, so
    /// both sides must change together.
    /// </summary>
    readonly Dictionary<string, Spot> spots = [];

    /// <summary>
    /// Being a record, it compares by value, which lets Distinct merge a text that reaches its
    /// destination by several ways.
    /// </summary>
    public sealed record Arrival(string Text, string File, int Line);

    /// <summary>A place that a text can be in.</summary>
    sealed class Spot
    {
        /// <summary>
        /// Points against the flow, from a destination to its sources; several sources are
        /// alternatives.
        /// </summary>
        public readonly List<Spot> From = [];
        public Arrival Constant;
        /// <summary>
        /// The parts of a concatenation in their order. They are kept apart from From because they
        /// make one text together.
        /// </summary>
        public Spot[] Joined;
    }

    public TextFlow(IEnumerable<string> assemblies)
    {
        foreach (string assembly in assemblies)
            Read(assembly);
    }

    /// <summary>What can arrive at a parameter of the methods with that name, as in "HttpRequest.HttpGetRequest", counted from 0.</summary>
    public IEnumerable<Arrival> AtParameter(string method, int index) =>
        spots.Where(s => s.Key.StartsWith(method + "(") && s.Key.EndsWith("#" + index)).SelectMany(s => Arriving(s.Value, [])).Distinct();

    /// <summary>What can arrive at any field of that name.</summary>
    public IEnumerable<Arrival> AtField(string name) =>
        spots.Where(s => s.Key.EndsWith("." + name + "=")).SelectMany(s => Arriving(s.Value, [])).Distinct();

    /// <summary>
    /// Searches depth first with its own stack. The seen set ends cycles, such as a local that is
    /// assigned from itself or a method that calls itself.
    /// </summary>
    static IEnumerable<Arrival> Arriving(Spot to, HashSet<Spot> seen)
    {
        var open = new Stack<Spot>([to]);
        while (open.TryPop(out var spot))
        {
            if (!seen.Add(spot))
                continue;
            if (spot.Constant != null)
                yield return spot.Constant;
            if (spot.Joined != null)
                foreach (var whole in Join(spot.Joined, seen))
                    yield return whole;
            foreach (var from in spot.From)
                open.Push(from);
        }
    }

    static IEnumerable<Arrival> Join(Spot[] parts, HashSet<Spot> seen)
    {
        Arrival[] joined = [new("", null, 0)];
        foreach (var part in parts)
        {
            // Each part gets its own copy of seen; with a shared one, the second part of a + a
            // would find nothing. The copy still holds the join itself, so a loop with s = s + "x"
            // ends here instead of growing for ever.
            var ends = Arriving(part, [.. seen]).ToArray();
            // A part with no known text makes the whole unknown, so "a" + number yields nothing
            // rather than a fragment.
            if (ends.Length * joined.Length is 0 or > MostJoined)
                return [];
            // Pairs every start with every end: 2 starts and 3 ends give 6 texts. The seed has no
            // file, so the place comes from the first part and is kept from then on.
            joined =
            [
                .. from start in joined
                   from end in ends
                   let place = start.File == null ? end : start
                   select new Arrival(start.Text + end.Text, place.File, place.Line),
            ];
        }
        return joined;
    }

    /// <summary>
    /// Whichever side mentions a key first makes its spot, so the order of assemblies and methods
    /// doesn't matter.
    /// </summary>
    Spot At(string key) => spots.TryGetValue(key, out var spot) ? spot : spots[key] = new();

    void Read(string assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly));
        string symbols = Path.ChangeExtension(assembly, ".pdb");
        using var provider = File.Exists(symbols) ? MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(symbols)) : null;
        var (program, places) = (file.GetMetadataReader(), provider?.GetMetadataReader());
        foreach (var handle in program.MethodDefinitions)
        {
            var method = program.GetMethodDefinition(handle);
            // Methods without a body are passed over, yet calls to them still make their parameter
            // spots, so AtParameter can ask about them too.
            if (method.RelativeVirtualAddress != 0)
                new Body(this, program, places, handle, file.GetMethodBody(method.RelativeVirtualAddress), assembly).Run();
        }
    }

    /// <summary>Goes once through a method with a stack of spots.</summary>
    sealed class Body(
        TextFlow flow, MetadataReader program, MetadataReader places, MethodDefinitionHandle handle, MethodBodyBlock body, string assembly)
    {
        readonly MethodNames.Method self = MethodNames.Of(program, handle);
        readonly Dictionary<int, Spot> locals = [];
        /// <summary>
        /// Stacks saved by forward jumps, by the IL offset they lead to.
        /// </summary>
        readonly Dictionary<int, List<Spot>> waiting = [];
        readonly SequencePoint[] points =
            [.. places?.GetMethodDebugInformation(handle.ToDebugInformationHandle()).GetSequencePoints().Where(p => !p.IsHidden) ?? []];
        List<Spot> stack = [];

        /// <summary>
        /// An empty stack gives a fresh spot without sources: the text is lost there, but the walk
        /// goes on.
        /// </summary>
        Spot Pop()
        {
            if (stack.Count == 0)
                return new();
            var top = stack[^1];
            stack.RemoveAt(stack.Count - 1);
            return top;
        }

        /// <summary>
        /// One spot per local for the whole method. Loading pushes the spot itself, so what is
        /// stored further down arrives as well.
        /// </summary>
        Spot Local(int index) => locals.TryGetValue(index, out var spot) ? spot : locals[index] = new();

        /// <summary>
        /// Argument 0 of an instance method is the object, which the keys don't count: ldarg.1 is
        /// "#0" there, but "#1" in a static method. Call counts in the same way.
        /// </summary>
        Spot Argument(int index) => self.HasThis && index == 0 ? new() : flow.At($"{self.Key}#{index - (self.HasThis ? 1 : 0)}");

        public void Run()
        {
            // The runtime enters these handlers with the exception on the stack, so one unknown
            // spot waits for them.
            foreach (var region in body.ExceptionRegions)
                if (region.Kind is ExceptionRegionKind.Catch or ExceptionRegionKind.Filter)
                    waiting[region.HandlerOffset] = [new()];
            var code = body.GetILReader();
            while (code.RemainingBytes > 0)
            {
                // Where a jump meets the code before its target, stacks of equal depth are merged
                // pair by pair: after c ? "a" : "b" the top spot has both texts. If the current
                // stack is shallower, as after an unconditional jump, the saved one replaces it.
                if (waiting.Remove(code.Offset, out var other))
                {
                    if (stack.Count == other.Count)
                        stack = [.. stack.Zip(other, (a, b) => a == b ? a : Both(a, b))];
                    else if (stack.Count < other.Count)
                        stack = other;
                }
                Step(ref code);
            }
        }

        /// <summary>
        /// Makes a new spot instead of linking the two: either may be a field or parameter, and a
        /// link would carry the other's texts to all its readers.
        /// </summary>
        static Spot Both(Spot a, Spot b)
        {
            var both = new Spot();
            both.From.AddRange([a, b]);
            return both;
        }

        void Step(ref BlobReader code)
        {
            int start = code.Offset;
            var operation = ProgramTexts.Operation(ref code);
            switch (operation.OperandType)
            {
                case OperandType.InlineString:
                    string text = program.GetUserString(MetadataTokens.UserStringHandle(code.ReadInt32() & 0xFFFFFF));
                    var point = points.LastOrDefault(p => p.Offset <= start);
                    string source = point.Document.IsNil ? assembly : places.GetString(places.GetDocument(point.Document).Name);
                    stack.Add(new() { Constant = new(text, source, point.StartLine) });
                    return;
                case OperandType.InlineMethod:
                    Call(operation, MetadataTokens.EntityHandle(code.ReadInt32()));
                    return;
                case OperandType.InlineField:
                    Field(operation, MetadataTokens.EntityHandle(code.ReadInt32()));
                    return;
                case OperandType.ShortInlineBrTarget or OperandType.InlineBrTarget:
                    // The offset counts from the next instruction, so it must be read before
                    // code.Offset is used: a short branch at 10 with offset 5 leads to 12 + 5 =
                    // 17. The condition is popped before the stack is saved, as the target doesn't
                    // see it.
                    int offset = operation.OperandType == OperandType.ShortInlineBrTarget ? code.ReadSByte() : code.ReadInt32();
                    Drop(operation);
                    // Backward targets have been passed already in this single walk, and leave
                    // empties the evaluation stack, so neither saves one.
                    if (offset > 0 && !operation.Name.StartsWith("leave"))
                        waiting.TryAdd(code.Offset + offset, [.. stack]);
                    break;
                default:
                    int index = IndexOf(operation, ref code);
                    Other(operation, index);
                    break;
            }
            // Nothing falls through to the next instruction, so it starts empty unless a saved
            // stack waits there.
            if (operation.FlowControl is FlowControl.Branch or FlowControl.Return or FlowControl.Throw)
                stack = [];
        }

        /// <summary>The local or argument that it is about.</summary>
        static int IndexOf(OpCode operation, ref BlobReader code)
        {
            if (operation.OperandType == OperandType.ShortInlineVar)
                return code.ReadByte();
            if (operation.OperandType == OperandType.InlineVar)
                return code.ReadUInt16();
            ProgramTexts.Skip(ref code, operation.OperandType);
            // Short forms have the index in their name: ldloc.2 gives 2. Others such as ldc.i4.3
            // give a number too, but Other uses it only for arguments and locals.
            return operation.Name[^1] is >= '0' and <= '9' ? operation.Name[^1] - '0' : -1;
        }

        void Other(OpCode operation, int index)
        {
            // The part before the dot joins the forms of an instruction, such as ldarg, ldarg.s
            // and ldarg.0. An address counts as the thing itself, so a local passed by reference
            // still brings its texts along.
            switch (operation.Name.Split('.')[0])
            {
                case "ldarg" or "ldarga":
                    stack.Add(Argument(index));
                    break;
                case "starg":
                    Argument(index).From.Add(Pop());
                    break;
                case "ldloc" or "ldloca":
                    stack.Add(Local(index));
                    break;
                case "stloc":
                    Local(index).From.Add(Pop());
                    break;
                // Pushes the same spot, not a copy. Array initialisers rely on it: stelem uses up
                // one reference, and the other still sees the added value.
                case "dup":
                    stack.Add(stack.Count > 0 ? stack[^1] : new());
                    break;
                case "ret" when self.HasResult:
                    flow.At(self.Key + "=").From.Add(Pop());
                    break;
                case "castclass" or "box" or "unbox":
                    break;
                // What is put into an array stands for the whole of it.
                case "stelem":
                    // The stack holds array, index and value, with the value on top; the index is
                    // thrown away.
                    var value = Pop();
                    Pop();
                    Pop().From.Add(value);
                    break;
                // Results of other instructions are unknown, so a text that goes into them ends
                // here.
                default:
                    Drop(operation);
                    if (operation.StackBehaviourPush is not (StackBehaviour.Push0 or StackBehaviour.Varpush))
                        stack.Add(new());
                    break;
            }
        }

        /// <summary>
        /// Reads the number of pops off the enum's name: Popref_popi has two parts, so two spots
        /// go. Varpop depends on a signature and counts as none.
        /// </summary>
        void Drop(OpCode operation)
        {
            int count = operation.StackBehaviourPop switch
            {
                StackBehaviour.Pop0 or StackBehaviour.Varpop => 0,
                var other => other.ToString().Split('_').Length,
            };
            for (; count > 0; count--)
                Pop();
        }

        /// <summary>
        /// A field has one spot for all objects. The value lies above the object, so stfld pops the
        /// value first; static fields have no object to pop.
        /// </summary>
        void Field(OpCode operation, EntityHandle field)
        {
            var spot = flow.At(MethodNames.OfField(program, field) + "=");
            if (operation.Name.StartsWith("st"))
                spot.From.Add(Pop());
            if (operation.Name is "stfld" or "ldfld" or "ldflda")
                Pop();
            if (operation.Name.StartsWith("ld"))
                stack.Add(spot);
        }

        void Call(OpCode operation, EntityHandle callee)
        {
            if (operation.Name is "ldftn" or "ldvirtftn" or "jmp")
            {
                Drop(operation);
                stack.Add(new());
                return;
            }
            var method = MethodNames.Of(program, callee);
            var arguments = new Spot[method.Parameters];
            // Arguments were pushed from left to right, so the last one comes off first.
            for (int i = arguments.Length - 1; i >= 0; i--)
                arguments[i] = Pop();
            bool isNew = operation.Name == "newobj";
            // With newobj no object is on the stack yet; it is the result, pushed below.
            if (method.HasThis && !isNew)
                Pop();
            // Returns before any links are made, so the parts go on only through the joined spot.
            // A single argument, such as an array of parts, is treated like an ordinary call.
            if (method.Key.StartsWith("System.String.Concat(") && arguments.Length > 1)
            {
                stack.Add(new() { Joined = arguments });
                return;
            }
            // The callee's body reads its arguments from the same keys, which ties caller and
            // callee together.
            for (int i = 0; i < arguments.Length; i++)
                flow.At($"{method.Key}#{i}").From.Add(arguments[i]);
            if (isNew)
                stack.Add(new());
            else if (method.HasResult)
                stack.Add(flow.At(method.Key + "="));
        }
    }
}
