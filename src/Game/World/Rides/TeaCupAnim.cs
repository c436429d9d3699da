using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>Cups that chase each other round an ellipse. In one scene the player sits in one of them with Umi.</summary>
public sealed class TeaCupAnim : Ride
{
    const int CupCount = 6, Turns = 3, EventPlace = 4;
    const float TurnsSec = 25, PauseSec = 5, SeatHeight = 28, SeatApart = 23, CupFoot = 40;

    static readonly Vector2 radius = new(170, 140);

    readonly List<GameObject> cups = [];
    GameObject defCup = null!, eventCup = null!;
    Image playerSpr = null!;
    Sequence? cupSeq;

    internal override void Build()
    {
        Add(Object, "teacup-floor");
        for (int i = 1; i <= CupCount; i++) cups.Add(Cup(i));
        defCup = cups[EventPlace];
        eventCup = Cup(EventPlace + 1);
        playerSpr = new GameObject("Rider", eventCup) { Local = new(SeatApart, SeatHeight) }.Add<Image>();
        playerSpr.Order = 1;
        Add(eventCup, "npc2_g", new(-SeatApart, SeatHeight), order: 1);

        GameObject Cup(int number)
        {
            var cup = new GameObject($"Cup {number}", Object);
            Stand(cup, CupFoot);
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
        cupSeq!.Pause(PauseSec);
    }

    public void StartUmiAnim()
    {
        ShowPlayer(true);
        var system = UserData.Instance.systemData;
        playerSpr.Sprite = system.GetBodySkinFrontSprite();
        Turn(Ease.Linear);
        cupSeq!.Insert(0, Orbit(eventCup, EventPlace, Ease.Linear));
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
        cup.DOMoveEllipse(Object.World, radius, place * 360f / cups.Count, Turns, TurnsSec).Ease(ease);
}
