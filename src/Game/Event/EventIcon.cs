using Engine;

namespace Game.Event;

/// <summary>Over someone's head or a fishing spot: what kind of quest waits there.</summary>
public sealed class EventIcon : Component
{
    [Wired] Image m_sprite;

    public void Init() => Active = false;

    /// <summary>Only the kinds of quests have a sign; for any other number it is hidden.</summary>
    public void SetIcon(int eventCategory)
    {
        Active = eventCategory is >= 0 and <= 3;
        if (Active) m_sprite.Sprite = Content.Sprite("キャラ上文字_" + GAME_DEF.EVENT_CATEGORY[eventCategory]);
    }
}
