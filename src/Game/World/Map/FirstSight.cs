using Engine;
using Game.MainScreen;
using Game.Save;

namespace Game.World;

/// <summary>While the player looks at the title, the island gets ready: its drawings are read, and what he will see first is painted.</summary>
static class FirstSight
{
    public static IEnumerator<Wait> Prepare()
    {
        yield return Wait.Until(() => !SceneController.Instance.IsSceneChanging);       // the title itself comes first
        var reading = Maps.Prepare();
        yield return Wait.Until(() => reading.IsCompleted);
        Content.Sprite(MapUI.Chart)?.Prepare();
        Ground.Prepare(Maps.ISLAND, UserData.Instance.systemData.GetStartPos());
        var people = GameMasterData.Instance.npcData;
        foreach (int id in people.GetNpcIDList())
        {
            people.GetNpcSkinSpriteList(id);            // to know how large they are is work, too
            yield return Wait.Step;
        }
    }
}
