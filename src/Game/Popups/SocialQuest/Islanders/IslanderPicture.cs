using Engine;

namespace Game.Popups.SocialQuest;

/// <summary>An islander in front of his own colour.</summary>
public sealed class IslanderPicture : Component
{
    [Wired] Image npcImage, npcColor;

    public static Color ColorOf(int npcID) =>
        Color.TryParse(GameMasterData.Instance.npcPersonalData.GetNpcPersonalData(npcID)?.npcColor, out var color) ? color : Color.Clear;

    public void Show(int npcID)
    {
        (npcImage.Sprite, npcColor.Color) = (GameMasterData.Instance.npcData.GetSkinSprite(npcID), ColorOf(npcID));
        npcImage.SetNativeSize();           // in the middle, also who is small
    }
}
