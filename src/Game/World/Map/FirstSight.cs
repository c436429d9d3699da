using Engine;
using Game.MainScreen;
using Game.Save;

namespace Game.World;

/// <summary>While the player looks at the title, the island gets ready: its drawings are read, and what he will see first is painted.</summary>
static class FirstSight
{
    const int PeopleInStep = 4;

    public static IEnumerator<Wait> Prepare()
    {
        yield return Wait.Until(() => !SceneController.Instance.IsSceneChanging);       // the title itself comes first
        var reading = Maps.Prepare();
        // Only to know how large all islanders' pictures are is work, too.
        foreach (int[] some in GameMasterData.Instance.npcData.GetNpcIDList().Chunk(PeopleInStep))
        {
            foreach (int id in some) GameMasterData.Instance.npcData.GetNpcSkinSpriteList(id);
            yield return Wait.Step;
        }
        yield return Wait.Until(() => reading.IsCompleted);
        Content.Sprite(MapUI.Chart)?.Prepare();
        Ground.Prepare(Maps.IslandName, UserData.Instance.systemData.GetStartPos());
    }
}
