/*
 * Turns the share of time that has passed into the share of a change that is made, for tweens and
 * for the keyed tracks of clips. Tweens take a curve as a delegate; layouts give its name, which
 * Find matches exactly, upper and lower case included, with null when no curve has it.
 */
namespace Engine;

/// <summary>Curves from 0 to 1. Any function will do in their place.</summary>
public static class Ease
{
    public static float Linear(float t) => t;
    public static float OutQuad(float t) => t * (2 - t);
    public static float InOutQuart(float t) => t < 0.5f ? 8 * t * t * t * t : 1 - MathF.Pow(2 - 2 * t, 4) / 2;
    public static float InSine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);
    public static float InOutSine(float t) => (1 - MathF.Cos(t * MathF.PI)) / 2;
    public static float InCubic(float t) => t * t * t;
    /// <summary>
    /// The formula alone gives 2^-10, about 0.001, at 0; the test makes the start exact.
    /// </summary>
    public static float InExpo(float t) => t <= 0 ? 0 : MathF.Pow(2, 10 * t - 10);
    public static float OutQuint(float t) => 1 - MathF.Pow(1 - t, 5);
    public static float InOutQuint(float t) => t < 0.5f ? 16 * t * t * t * t * t : 1 - MathF.Pow(2 - 2 * t, 5) / 2;
    /// <summary>
    /// Passes its goal and comes back: about 1.1 near t = 0.58, then 1 at the end.
    /// </summary>
    public static float OutBack(float t) => 1 + 2.70158f * MathF.Pow(t - 1, 3) + 1.70158f * MathF.Pow(t - 1, 2);
    public static float OutCirc(float t) => MathF.Sqrt(1 - (t - 1) * (t - 1));

    /// <summary>The curve of this name, as layouts write it.</summary>
    internal static Func<float, float>? Find(string name) => name switch
    {
        nameof(Linear) => Linear,
        nameof(OutQuad) => OutQuad,
        nameof(InOutQuart) => InOutQuart,
        nameof(InSine) => InSine,
        nameof(InOutSine) => InOutSine,
        nameof(InCubic) => InCubic,
        nameof(InExpo) => InExpo,
        nameof(OutQuint) => OutQuint,
        nameof(InOutQuint) => InOutQuint,
        nameof(OutBack) => OutBack,
        nameof(OutCirc) => OutCirc,
        _ => null,
    };
}
