using Engine;

namespace Game.World;

/// <summary>Expressions that any picture of a person can take.</summary>
public static class Moods
{
    public const string Set = "set", Heaving = "heaving", Startled = "startled", Glad = "glad", Spent = "spent";

    /// <summary>A person's picture in a mood; unchanged where it has no face to change, as with a finished drawing.</summary>
    public static Sprite Of(Sprite person, string mood) => Content.Sprite($"{person.Name}~{mood}", isOptional: true) ?? person;
}
