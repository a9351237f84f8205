/*
 * Turns metadata handles into text keys, so that a call in one assembly and the definition in
 * another can be compared as strings. Of does this for methods and OfField for fields; both get
 * the owner from TypeName. The nested Types provider spells out the types, also those in
 * signatures. Assembly names are no part of a key, so types with the same full name count as one.
 */
using System.Collections.Immutable;
using System.Reflection.Metadata;

namespace Content.Checks;

/// <summary>Names for methods and fields that are the same in every assembly that mentions them.</summary>
static class MethodNames
{
    /// <summary>
    /// One instance serves all calls, as it holds no state.
    /// </summary>
    static readonly Types types = new();

    /// <param name="Key">"Namespace.Type.Method(String,Int32)".</param>
    public readonly record struct Method(string Key, int Parameters, bool HasThis, bool HasResult);

    /// <summary>
    /// Takes a method definition, a generic method's instantiation or a reference to a method.
    /// Other kinds of handle end in an exception.
    /// </summary>
    public static Method Of(MetadataReader program, EntityHandle handle)
    {
        switch (handle.Kind)
        {
            case HandleKind.MethodSpecification:
                // Leads back to the generic method itself, so that calls with different type
                // arguments share one key.
                return Of(program, program.GetMethodSpecification((MethodSpecificationHandle)handle).Method);
            case HandleKind.MethodDefinition:
                var method = program.GetMethodDefinition((MethodDefinitionHandle)handle);
                string type = TypeName(program, method.GetDeclaringType());
                return Of(type, program.GetString(method.Name), method.DecodeSignature(types, null));
            default:
                var member = program.GetMemberReference((MemberReferenceHandle)handle);
                return Of(TypeName(program, member.Parent), program.GetString(member.Name), member.DecodeMethodSignature(types, null));
        }
    }

    /// <summary>
    /// A static int M(string, int) in A.B gives "A.B.M(String,Int32)" with two parameters and a
    /// result. An instance method's "this" shows only in HasThis and isn't counted among the
    /// parameters.
    /// </summary>
    static Method Of(string type, string name, MethodSignature<string> signature) => new(
        $"{type}.{name}({string.Join(',', signature.ParameterTypes)})",
        signature.ParameterTypes.Length,
        signature.Header.IsInstance,
        signature.ReturnType != "Void");

    /// <summary>
    /// Fields of the same assembly come as definitions, others and those of generic instantiations
    /// as references; both give "Namespace.Type.Field".
    /// </summary>
    public static string OfField(MetadataReader program, EntityHandle handle)
    {
        if (handle.Kind == HandleKind.FieldDefinition)
        {
            var field = program.GetFieldDefinition((FieldDefinitionHandle)handle);
            return TypeName(program, field.GetDeclaringType()) + "." + program.GetString(field.Name);
        }
        var member = program.GetMemberReference((MemberReferenceHandle)handle);
        return TypeName(program, member.Parent) + "." + program.GetString(member.Name);
    }

    /// <summary>
    /// The zeros and the null fill arguments that the provider doesn't use. Owners of any other
    /// kind get an empty name.
    /// </summary>
    static string TypeName(MetadataReader program, EntityHandle handle) => handle.Kind switch
    {
        HandleKind.TypeDefinition => types.GetTypeFromDefinition(program, (TypeDefinitionHandle)handle, 0),
        HandleKind.TypeReference => types.GetTypeFromReference(program, (TypeReferenceHandle)handle, 0),
        HandleKind.TypeSpecification => types.GetTypeFromSpecification(program, null, (TypeSpecificationHandle)handle, 0),
        _ => "",
    };

    static string Join(string space, string name) => space == "" ? name : space + "." + name;

    sealed class Types : ISignatureTypeProvider<string, object>
    {
        public string GetTypeFromDefinition(MetadataReader reader, TypeDefinitionHandle handle, byte rawTypeKind)
        {
            var type = reader.GetTypeDefinition(handle);
            var outer = type.GetDeclaringType();
            // A nested type has no namespace of its own in the metadata, so the outer type's full
            // name takes its place: "Space.Outer.Inner".
            string space = outer.IsNil ? reader.GetString(type.Namespace) : GetTypeFromDefinition(reader, outer, 0);
            return Join(space, reader.GetString(type.Name));
        }

        public string GetTypeFromReference(MetadataReader reader, TypeReferenceHandle handle, byte rawTypeKind)
        {
            var type = reader.GetTypeReference(handle);
            // A reference shows nesting by having another type reference as its scope. The result
            // has to be spelled as in GetTypeFromDefinition, or keys from two assemblies would no
            // longer meet.
            string space = type.ResolutionScope.Kind == HandleKind.TypeReference
                ? GetTypeFromReference(reader, (TypeReferenceHandle)type.ResolutionScope, 0)
                : reader.GetString(type.Namespace);
            return Join(space, reader.GetString(type.Name));
        }

        public string GetTypeFromSpecification(MetadataReader reader, object context, TypeSpecificationHandle handle, byte rawTypeKind) =>
            reader.GetTypeSpecification(handle).DecodeSignature(this, context);

        public string GetPrimitiveType(PrimitiveTypeCode typeCode) => typeCode.ToString();
        /// <summary>
        /// Leaves the type arguments out, so that a member used through List&lt;int&gt; gets the
        /// same owner as in the definition of List.
        /// </summary>
        public string GetGenericInstantiation(string genericType, ImmutableArray<string> typeArguments) => genericType;
        /// <summary>
        /// The rank is dropped: int[,] and int[] both become "Int32[]".
        /// </summary>
        public string GetArrayType(string elementType, ArrayShape shape) => elementType + "[]";
        public string GetSZArrayType(string elementType) => elementType + "[]";
        public string GetByReferenceType(string elementType) => elementType + "&";
        public string GetPointerType(string elementType) => elementType + "*";
        public string GetPinnedType(string elementType) => elementType;
        /// <summary>
        /// Modifiers are dropped, so an init setter, whose void result carries one, still reads
        /// "Void" and counts as having no result.
        /// </summary>
        public string GetModifiedType(string modifier, string unmodifiedType, bool isRequired) => unmodifiedType;
        public string GetFunctionPointerType(MethodSignature<string> signature) => "fn";
        /// <summary>
        /// Parameters of generic methods and types are named by position, "!!0" and "!0", which is
        /// the same in a definition and in references to it.
        /// </summary>
        public string GetGenericMethodParameter(object genericContext, int index) => "!!" + index;
        public string GetGenericTypeParameter(object genericContext, int index) => "!" + index;
    }
}
