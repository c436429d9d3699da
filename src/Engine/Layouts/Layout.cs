namespace Engine;

/// <summary>A member that a layout must fill, unless it is nullable.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class WiredAttribute : Attribute;

/// <summary>Builds objects from the XML files below content/layouts/.</summary>
static class Layout
{
    public static GameObject? Make(string name, GameObject? parent) => throw new NotImplementedException();

    public static IEnumerator<float>? BuildScene(string name, GameObject root) => throw new NotImplementedException();
}
