using Engine;
using Game.Save;
using Game.World;

namespace Game.Event;

/// <summary>The player's house becomes another one, in a cloud of dust.</summary>
public sealed class RebuildAnim : Component
{
    [Wired] Image beforeHouse, beforeDoor, afterHouse, afterDoor;
    [Wired] Clip rebuildAnim;

    GameManager m_gameManager;

    public void Init(GameManager gameManager) => m_gameManager = gameManager;

    /// <param name="beforeID">How it looked until now; the save knows the new one already.</param>
    public IEnumerator<Wait> StartRebuildAnim(int beforeID)
    {
        var (houses, afterID) = (GameMasterData.Instance.HouseData, UserData.Instance.systemData.GetHouseExteriorID());
        SoundManager.Instance.stopFadeBGM(0.5f);
        yield return 0.5f;
        var house = m_gameManager.m_areaManager.GetHouseExterior();
        house.Active = false;
        (beforeHouse.Sprite, beforeDoor.Sprite) = (houses.GetHouseExteriorSprite(beforeID), houses.GetDoorSprite(beforeID));
        (afterHouse.Sprite, afterDoor.Sprite) = (houses.GetHouseExteriorSprite(afterID), houses.GetDoorSprite(afterID));
        Object.World = house.Object.World;
        Active = true;
        rebuildAnim.Play();
        m_gameManager.SetHouseExterior();
        yield return Wait.Until(() => !rebuildAnim.IsPlaying);
        SoundManager.Instance.rePlayBGM();
        Active = false;
        house.Active = true;
    }

    /// <summary>Sounds, called by the clip.</summary>
    public void PlayDon() => SoundManager.Instance.playSE(GAME_DEF.SE_81_KAICHIKU3);
    public void PlayDen() => SoundManager.Instance.playSE(GAME_DEF.SE_78_DEN);
}
