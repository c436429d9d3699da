using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>Cups that chase each other round an ellipse. In one scene the player sits in one of them with Umi.</summary>
public sealed class TeaCupAnim : Ride
{
    const int COUNT = 6, TURNS = 3, EVENT_PLACE = 4;
    const float TURNS_SEC = 25, PAUSE_SEC = 5, SEAT_HEIGHT = 28, SEAT_APART = 23, CUP_FOOT = 40;

    static readonly Vector2 radius = new(170, 140);

    readonly List<GameObject> cups = [];
    GameObject defCup = null!, eventCup = null!;
    Image playerSpr = null!;
    Sequence? cupSeq;

    internal override void Build()
    {
        Add(Object, "teacup-floor");
        for (int i = 1; i <= COUNT; i++) cups.Add(Cup(i));
        defCup = cups[EVENT_PLACE];
        eventCup = Cup(EVENT_PLACE + 1);
        playerSpr = new GameObject("Rider", eventCup) { Local = new(SEAT_APART, SEAT_HEIGHT) }.Add<Image>();
        playerSpr.Order = 1;
        Add(eventCup, "npc2_g", new(-SEAT_APART, SEAT_HEIGHT), order: 1);

        GameObject Cup(int number)
        {
            var cup = new GameObject($"Cup {number}", Object);
            Stand(cup, CUP_FOOT);
            Add(cup, $"teacup-{number}");
            Add(cup, $"teacup-{number}_near", order: 2);
            return cup;
        }
    }

    internal override void Open() => StartDefaultAnim();

    public void StartDefaultAnim()
    {
        ShowPlayer(false);
        Turn(Ease.InOutQuart);
        cupSeq!.Pause(PAUSE_SEC);
    }

    public void StartUmiAnim()
    {
        ShowPlayer(true);
        var system = UserData.Instance.systemData;
        playerSpr.Sprite = system.GetBodySkinFrontSprite();
        Turn(Ease.Linear);
        cupSeq!.Insert(0, Orbit(eventCup, EVENT_PLACE, Ease.Linear));
    }

    void ShowPlayer(bool isEvent) => (defCup.Active, eventCup.Active) = (!isEvent, isEvent);

    void Turn(Func<float, float> ease)
    {
        cupSeq?.Kill();
        cupSeq = new Sequence(this);
        for (int i = 0; i < cups.Count; i++) cupSeq.Insert(0, Orbit(cups[i], i, ease));
        cupSeq.Loop();
    }

    Tween Orbit(GameObject cup, int place, Func<float, float> ease) =>
        cup.DOMoveEllipse(Object.World, radius, place * 360f / cups.Count, TURNS, TURNS_SEC).Ease(ease);
}
