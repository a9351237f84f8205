/*
 * Reads string literals, type names and string constants straight from an assembly's metadata and
 * IL, without loading it. Read walks the method bodies one instruction at a time: Operation
 * decodes the opcode, then the operand is read or passed over with Skip, so the reader stands at
 * the next opcode. TextFlow walks bodies with the same two helpers. Types and Constants are lazy:
 * the assembly is opened when enumeration starts and stays open until it ends.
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

/// <summary>A text that stands in the program, and the method that it is handed to, if to any.</summary>
public sealed record ProgramText(string Text, string TakenBy, string File, int Line);

/// <summary>Reads the texts out of a built assembly: there, constants and what is joined of them are whole.</summary>
public static class ProgramTexts
{
    /// <summary>
    /// OpCode.Value is a signed short, so two-byte opcodes are negative. The mask turns ceq into
    /// 0xFE01, the key that Operation puts together.
    /// </summary>
    static readonly Dictionary<int, OpCode> codes = typeof(OpCodes).GetFields().Select(f => f.GetValue(null)).OfType<OpCode>().ToDictionary(c => c.Value & 0xFFFF);

    public static List<ProgramText> Read(string assembly)
    {
        var found = new List<ProgramText>();
        using var file = new PEReader(File.OpenRead(assembly));
        string symbols = Path.ChangeExtension(assembly, ".pdb");
        using var provider = File.Exists(symbols) ? MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(symbols)) : null;
        var (program, places) = (file.GetMetadataReader(), provider?.GetMetadataReader());
        foreach (var handle in program.MethodDefinitions)
        {
            var method = program.GetMethodDefinition(handle);
            // Abstract and extern methods have no IL, and their address is 0.
            if (method.RelativeVirtualAddress == 0)
                continue;
            // Hidden points carry no real source line, so they are dropped. Without a .pdb the
            // array is empty.
            var points = places?.GetMethodDebugInformation(handle.ToDebugInformationHandle()).GetSequencePoints().Where(p => !p.IsHidden).ToArray() ?? [];
            var code = file.GetMethodBody(method.RelativeVirtualAddress).GetILReader();
            string text = null;
            int at = 0;
            // Reports the waiting literal and clears it. It runs for each instruction before a new
            // literal is stored, so only the instruction right after a literal can take it: ldstr
            // then call Shader.Find gives "Shader.Find", but with another load in between TakenBy
            // is null.
            void Add(string takenBy)
            {
                if (text == null)
                    return;
                var point = points.LastOrDefault(p => p.Offset <= at);
                found.Add(new(text, takenBy, point.Document.IsNil ? assembly : places.GetString(places.GetDocument(point.Document).Name), point.StartLine));
                text = null;
            }
            while (code.RemainingBytes > 0)
            {
                int start = code.Offset;
                var operation = Operation(ref code);
                int operand = operation.OperandType is OperandType.InlineString or OperandType.InlineMethod ? code.ReadInt32() : 0;
                if (operation.OperandType is not (OperandType.InlineString or OperandType.InlineMethod))
                    Skip(ref code, operation.OperandType);
                Add(operation.OperandType == OperandType.InlineMethod ? NameOf(program, MetadataTokens.EntityHandle(operand)) : null);
                // A string token has its table number in the top byte; the lower 24 bits are the
                // offset in the heap, which the handle wants.
                if (operation.OperandType == OperandType.InlineString)
                    (text, at) = (program.GetUserString(MetadataTokens.UserStringHandle(operand & 0xFFFFFF)), start);
            }
            Add(null);
        }
        return found;
    }

    /// <summary>
    /// 0xFE announces a two-byte opcode: 0xFE 0x01 becomes 0xFE01. A byte that is no opcode throws,
    /// as the dictionary lacks it.
    /// </summary>
    internal static OpCode Operation(ref BlobReader code)
    {
        int value = code.ReadByte();
        return codes[value == 0xFE ? 0xFE00 | code.ReadByte() : value];
    }

    internal static void Skip(ref BlobReader code, OperandType operand)
    {
        // A switch holds a count and then that many four-byte targets: with 3 targets, the count
        // is read here and 12 bytes are skipped. The default of 4 covers tokens, long branches,
        // 32-bit integers and short floats.
        int length = operand switch
        {
            OperandType.InlineNone => 0,
            OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
            OperandType.InlineVar => 2,
            OperandType.InlineI8 or OperandType.InlineR => 8,
            OperandType.InlineSwitch => 4 * code.ReadInt32(),
            _ => 4,
        };
        code.Offset += length;
    }

    /// <summary>"Shader.Find".</summary>
    static string NameOf(MetadataReader program, EntityHandle handle)
    {
        switch (handle.Kind)
        {
            case HandleKind.MethodSpecification:
                // A generic call is unwrapped to the method it was made from, so type arguments
                // don't show in the name.
                return NameOf(program, program.GetMethodSpecification((MethodSpecificationHandle)handle).Method);
            case HandleKind.MethodDefinition:
                var method = program.GetMethodDefinition((MethodDefinitionHandle)handle);
                return program.GetString(program.GetTypeDefinition(method.GetDeclaringType()).Name) + "." + program.GetString(method.Name);
            case HandleKind.MemberReference:
                var member = program.GetMemberReference((MemberReferenceHandle)handle);
                // A member of a constructed generic type has no type reference as parent, so its
                // type stays empty: List<string>.Add becomes ".Add".
                string type = member.Parent.Kind == HandleKind.TypeReference ? program.GetString(program.GetTypeReference((TypeReferenceHandle)member.Parent).Name) : "";
                return type + "." + program.GetString(member.Name);
            default:
                return null;
        }
    }

    /// <summary>Names of an assembly's types, each also without its namespace.</summary>
    public static IEnumerable<string> Types(string assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly));
        var program = file.GetMetadataReader();
        foreach (var handle in program.TypeDefinitions)
        {
            var type = program.GetTypeDefinition(handle);
            string name = program.GetString(type.Name), space = program.GetString(type.Namespace);
            yield return name;
            // Nested types have an empty namespace in metadata, so they come only by their bare
            // name.
            if (space != "")
                yield return space + "." + name;
        }
    }

    /// <summary>Values of a type's constants.</summary>
    public static IEnumerable<string> Constants(string assembly, string typeName)
    {
        // Compares the name without namespace, so namesakes add their constants too. Only const
        // strings count: static readonly fields have no default value in metadata, and a null
        // constant has another type code.
        using var file = new PEReader(File.OpenRead(assembly));
        var program = file.GetMetadataReader();
        foreach (var handle in program.TypeDefinitions)
            if (program.GetString(program.GetTypeDefinition(handle).Name) == typeName)
                foreach (var field in program.GetTypeDefinition(handle).GetFields())
                    if (program.GetFieldDefinition(field).GetDefaultValue() is { IsNil: false } value && program.GetConstant(value) is { TypeCode: ConstantTypeCode.String } text)
                        yield return (string)program.GetBlobReader(text.Value).ReadConstant(ConstantTypeCode.String);
    }
}
