/*
 * Names the kinds of tuning value, numbered from 0 by position, so new ones belong at the end to
 * keep stored numbers valid.
 */
namespace Kivoro.DynamicPerformance;

public enum ParameterType : byte
{
    Int32, Boolean, String, Single, Range, Vector2, Vector3, Color, Texture, Material, Shader, AudioClip, Object, AnimationCurve,
}
