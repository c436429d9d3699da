namespace Game.Title;

/// <summary>Stands where the island will be.</summary>
public sealed class ComingScene : SceneTemplate;
