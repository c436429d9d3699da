using System.Numerics;
using Engine;

namespace Game.Battle;

/// <summary>What one sees of a stone that breaks: it splits, rubble flies, dust rises, and its ore jumps out.</summary>
public sealed class StoneDestroyAnime : Component
{
    const float Flight = 0.55f, OreRise = 64;

    static readonly string[] PIECE_SPRITE_NAME = ["F_02", "F_03", "F_04", "F_13", "F_05", "F_07", "F_08", "F_09", "F_10", "F_11", "F_12"];

    [Wired] Image m_halves, m_getItemSprite;
    [Wired] Emitter m_dust, m_sparks;

    /// <param name="block">Of ten floors; it says what colour they have.</param>
    public void ThrowRubble(int block, int count, float scale)
    {
        for (int i = 0; i < count; i++)
        {
            var piece = new GameObject("Rubble", Object) { Local = new(0, 30), Scale = new(scale * Chance.Float(0.6f, 1)) }.Add<Image>();
            (piece.Sprite, piece.Order) = (Content.Sprite($"採掘アニメ用{block}0{PIECE_SPRITE_NAME[i % PIECE_SPRITE_NAME.Length]}"), 2);
            var landing = new Vector2((i % 2 == 0 ? 1 : -1) * Chance.Float(45, 105), Chance.Float(-26, 14));
            float height = Chance.Float(35, 85);
            new Sequence(this)
                .Append(this.Number(0, 1, Flight, t => piece.Object.Local = Vector2.Lerp(new(0, 30), landing, t) + new Vector2(0, height * 4 * t * (1 - t)))
                    .Ease(Ease.Linear))
                .Join(piece.TurnBy(-landing.X * 3, Flight))
                .Append(piece.FadeTo(0, 0.35f))
                .Call(piece.Object.Destroy);
        }
    }

    /// <param name="ore">Null: nothing jumps out.</param>
    public Tween DestroyAnimeStart(Sprite? halves, Sprite? ore, float sec)
    {
        (m_halves.Sprite, m_halves.Active) = (halves, true);
        (m_getItemSprite.Sprite, m_getItemSprite.Active) = (ore, ore is not null);
        m_getItemSprite.Object.Scale = Vector2.Zero;
        m_dust.Object.Active = m_sparks.Object.Active = true;
        return new Sequence(this)
            .Insert(0, m_halves.ScaleTo(new Vector2(1.25f, 0.9f), 0.5f))
            .Insert(0.3f, m_halves.FadeTo(0, 0.35f))
            .Insert(0.25f, m_getItemSprite.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Insert(0.25f, m_getItemSprite.MoveYBy(OreRise, 0.45f))
            .Call(0.3f, m_dust.Stop)
            .Call(sec - 0.5f, m_sparks.Stop)
            .Insert(sec - 0.25f, m_getItemSprite.FadeTo(0, 0.25f));
    }
}
