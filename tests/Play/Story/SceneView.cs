using System.Numerics;
using Engine;
using Game.Event;
using Game.Event.Message;
using Game.MasterData;
using Game.Shell;
using Game.World;

namespace Play;

/// <summary>What one sees of a running scene.</summary>
/// <param name="standIn">A place of the player that only the trial has chosen: what covers him or the pig there is no fault of the scene.</param>
sealed class SceneView(GameManager world, IReadOnlyList<TextState> talk, Vector2? standIn)
{
    /// <summary>Steps for which something has waited for a touch when its picture is taken.</summary>
    public const int Settled = 10;

    /// <summary>Where a face must lie on the canvas to be recognised.</summary>
    static readonly Rect canvas = new(-305, -540, 610, 1080);

    /// <summary>The empty margin of a bust's picture.</summary>
    const float BustMargin = 20;

    readonly MessageWindow speech = world.messageControl.Object.All<MessageWindow>()[0];
    readonly IReadOnlyList<ImageWindow> pictures = world.messageControl.Object.All<ImageWindow>();
    readonly GameObject goOnSign = world.messageControl.Object.Find($"m_base/{Reading.GoOnSign}")!;
    readonly ChoicesWindow choices = world.messageControl.Object.All<ChoicesWindow>()[0];
    readonly Character[] cast =
    [
        world.player, world.pig, world.dummy,
        .. GameMasterData.Instance.npcData.GetNpcIDList().Select(world.GetNPC).OfType<Npc>().Where(npc => npc is not Follower),
    ];

    public int Line => world.messageControl.Line;
    public TextState? Said => talk.ElementAtOrDefault(Line);
    public IReadOnlyList<TextState> Talk => talk;

    public bool HasWindow => Answers.TopWindow() is not null;

    /// <summary>A text, a question or a window waits for the player.</summary>
    public bool Waits => goOnSign.ActiveInHierarchy || choices.Object.ActiveInHierarchy || HasWindow;

    /// <summary>Somebody's words show.</summary>
    public bool IsSpoken => speech is { Object.ActiveInHierarchy: true, isAnime: false };

    /// <summary>Nothing of the stage is meant to be seen.</summary>
    public bool IsCovered => world.GetFadeAlpha(GameManager.FADE_BACK) > 0.9f || IsDark || world.directionManager.Credits is not null;

    public bool IsDark => world.GetFadeAlpha(GameManager.FADE_FRONT) > 0.5f || IsLoading;

    /// <summary>A scene begins behind the loading cover only because it is tried by itself.</summary>
    public bool IsLoading => SceneController.Instance.IsSceneChanging;

    /// <summary>A hash that changes when the picture does, but for the words and small movements.</summary>
    public int Look
    {
        get
        {
            var look = new HashCode();
            look.Add((world.nowAreaID, Coarse(Camera.Main.ToCanvas(Vector2.Zero)), IsCovered));
            look.Add((HasWindow, choices.isOpen, pictures.Count(picture => picture.isOpen)));
            foreach (var who in cast.Where(who => who.Object.ActiveInHierarchy && canvas.Contains(FaceOf(who))))
                look.Add((Coarse(FaceOf(who)), who.direction, who.m_sitFlg, (who as Npc)?.spriteName));
            foreach (var prop in world.Object.All<Prop>().Where(prop => prop.Object.ActiveInHierarchy))
                look.Add((prop.Object.Name, Coarse(prop.Object.World)));
            return look.ToHashCode();

            static Vector2 Coarse(Vector2 at) => Vector2.Round(at / 40);
        }
    }

    /// <summary>Why one does not see a speaker; null when one does. A double of his name, or the follower in his skin, will do for him.</summary>
    public string? WhyUnseen(int speaker)
    {
        var people = GameMasterData.Instance.npcData;
        var own = people.GetNpcData(speaker);
        var reasons = cast.OfType<Npc>()
            .Where(npc => own is not null && npc.Object.ActiveInHierarchy && (people.GetNpcData(npc.id)?.name == own.name || npc.spriteName == own.fileName))
            .Prepend(world.GetCharacter(speaker)).Select(WhyUnseen).ToList();
        return reasons.Contains(null) ? null : reasons[0];
    }

    string? WhyUnseen(Character? who)
    {
        if (who is not { Object.ActiveInHierarchy: true }) return "is not there";
        var face = FaceOf(who);
        if (!canvas.Contains(face)) return $"is outside the picture, at {face.X:0},{face.Y:0} from its middle";
        foreach (var part in speech.Object.Children.Where(part => part.Active))
        {
            bool isBust = part.Name == "m_icon";
            var (min, max) = part.Bounds.Grow(isBust ? -BustMargin : 0);
            if (face.X >= min.X && face.X <= max.X && face.Y <= max.Y) return $"is behind the {(isBust ? "bust" : "window")}, at {face.X:0},{face.Y:0}";
        }
        bool isByChance = (who == world.player || who == world.pig) && standIn is { } put
            && Vector2.Distance(world.player.GetPos(), put) < GAME_DEF.PIG_DISTANCE;
        if (isByChance || Cover.Of(who) is not { Sprite.Name: var picture }) return null;
        return $"is behind the picture {picture.Split(' ')[0]}, at {who.GetPos().X:0},{who.GetPos().Y:0} of the world";
    }

    static Vector2 FaceOf(Character who) => Camera.Main.ToCanvas(who.GetPos());
}
