/*
 * Lets an animation drive a member of a component that is known only by its name. Find splits the
 * name, looks up the component and the member by reflection and compiles a reader and a writer,
 * which turn the member's type into a Vector4 and back with the help of ValueForm. The constructor
 * reads the rest value through the reader, and Write then needs only the two delegates and no
 * further reflection.
 */
using System;
using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>A field or property of a component, or one number of it ("Image.Color.a").</summary>
sealed class MemberChannel : PoseChannel
{
    /// <summary>
    /// The position modulo 4 is the index into the vector: y stands at 1, and g at 5 gives 1 as
    /// well.
    /// </summary>
    const string Parts = "xyzwrgba";

    readonly Component target;
    readonly Func<object, Vector4> read;
    readonly Action<object, Vector4> write;
    readonly int part;

    MemberChannel(Component target, Func<object, Vector4> read, Action<object, Vector4> write, int part)
    {
        (this.target, this.read, this.write, this.part) = (target, read, write, part);
        Rest = read(target);
        // A track for one number carries it in X, so its rest goes there too: an alpha of 0.8,
        // part 3, becomes (0.8, 0, 0, 0).
        if (part >= 0)
            Rest = new(Rest[part], 0, 0, 0);
    }

    public static MemberChannel Find(SceneObject owner, string property)
    {
        var names = property.Split('.');
        var type = TypeNames.Find(names[0]);
        if (type == null || names.Length < 2 || owner.Get(type) is not { } component)
            return null;
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        MemberInfo member = (MemberInfo)component.GetType().GetProperty(names[1], any) ?? component.GetType().GetField(names[1], any);
        // Only the first letter of the third name counts. An unknown letter gives -1, just like a
        // missing third name, so the check below has to refuse it separately.
        int part = names.Length > 2 ? Parts.IndexOf(names[2][0]) % 4 : -1;
        if (member == null || names.Length > 2 && !Parts.Contains(names[2][0]))
            return null;
        var o = Expression.Parameter(typeof(object));
        var v = Expression.Parameter(typeof(Vector4));
        // The delegates take a plain object, so the cast to the declaring type is part of the
        // expression.
        var place = Expression.MakeMemberAccess(Expression.Convert(o, member.DeclaringType), member);
        if (ValueForm.From(place) is not { } from || ValueForm.To(v, place.Type) is not { } to)
            return null;
        return new(
            component,
            Expression.Lambda<Func<object, Vector4>>(from, o).Compile(),
            Expression.Lambda<Action<object, Vector4>>(Expression.Assign(place, to), o, v).Compile(),
            part);
    }

    public override void Write(Vector4 value)
    {
        if (target.IsDestroyed)
            return;
        if (part >= 0)
        {
            // Reads the present value so that the other numbers survive and channels for Color.r
            // and Color.a don't undo each other. With part 3, 0.5 turns (1, 1, 1, 1) into (1, 1,
            // 1, 0.5).
            var whole = read(target);
            whole[part] = value.X;
            value = whole;
        }
        write(target, value);
    }

    static class ValueForm
    {
        public static Expression From(Expression value)
        {
            var type = value.Type;
            if (type == typeof(Vector4))
                return value;
            if (type == typeof(bool))
                value = Expression.Condition(value, Expression.Constant(1f), Expression.Constant(0f));
            else if (type.IsEnum || type.IsPrimitive)
                value = Expression.Convert(type.IsEnum ? Expression.Convert(value, typeof(int)) : value, typeof(float));
            // Picks the overload by type. Without a fitting one the result is null, and Find makes
            // no channel.
            return Method("Widen", [value.Type]) is { } widen ? Expression.Call(widen, value) : null;
        }

        public static Expression To(Expression vector, Type type)
        {
            if (type == typeof(Vector4))
                return vector;
            var x = Expression.Field(vector, "X");
            // Mixing gives values between 0 and 1: 0.4 is false, 0.5 is true.
            if (type == typeof(bool))
                return Expression.GreaterThanOrEqual(x, Expression.Constant(0.5f));
            if (type == typeof(float) || type == typeof(double))
                return Expression.Convert(x, type);
            if (type.IsPrimitive || type.IsEnum)
            {
                // Converting to int cuts the decimals off, so 2.9 would become 2 without the
                // rounding. Halves go to the even neighbour, 2.5 to 2.
                var whole = Expression.Convert(Expression.Call(typeof(MathF), "Round", null, x), typeof(int));
                return type == typeof(int) ? whole : Expression.Convert(whole, type);
            }
            // The name is put together from the type's, as in ToVector3, so those methods must
            // keep their names.
            return Method("To" + type.Name, [typeof(Vector4)]) is { } narrow ? Expression.Call(narrow, vector) : null;
        }

        static MethodInfo Method(string name, Type[] arguments) =>
            typeof(ValueForm).GetMethod(name, BindingFlags.Static | BindingFlags.NonPublic, arguments);

        static Vector4 Widen(float v) => new(v, 0, 0, 0);
        static Vector4 Widen(Vector2 v) => new(v, 0, 0);
        static Vector4 Widen(Vector3 v) => new(v, 0);
        static Vector4 Widen(Color c) => new(c.R, c.G, c.B, c.A);
        static Vector2 ToVector2(Vector4 v) => new(v.X, v.Y);
        static Vector3 ToVector3(Vector4 v) => new(v.X, v.Y, v.Z);
        static Color ToColor(Vector4 v) => new(v.X, v.Y, v.Z, v.W);
    }
}
