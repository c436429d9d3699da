/*
 * Plays one feeding per StartAnim call: it sets the pictures and sounds, then a sequence fades the
 * fish in, runs the bait clip, waits, calls act and fades out. The caller's act therefore runs
 * while the fish still shows, and the object switches itself off afterwards.
 */
using Engine;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>The fish comes close, the bait sinks to it, and hearts rise. Nothing can be pressed meanwhile.</summary>
public sealed class FeedingAnim : Component
{
    /// <summary>
    /// The sequence waits HeartSeconds rather than for feedAnim to report its end, so a change to
    /// that clip's length needs a change here.
    /// </summary>
    const float ComeSeconds = 0.8f, HeartSeconds = 1.36f, RestSeconds = 0.3f, LeaveSeconds = 0.2f;

    [Wired] Group bg, fishObject;
    [Wired] Fitted fishImage;
    [Wired] Image baitImage;
    [Wired] List<Image> heart;
    [Wired] Clip sprinkle, feedAnim;

    /// <param name="cnt">The kind of bait.</param>
    public void StartAnim(int fishID, int cnt, Action act)
    {
        var (master, sound) = (GameMasterData.Instance, SoundManager.Instance);
        Active = true;
        bg.Alpha = fishObject.Alpha = 0;
        fishImage.Show(master.fishData.GetFishSprite(fishID));
        baitImage.Sprite = master.itemData.GetItemSprite(master.itemData.GetItemIDFromBaitID(cnt));
        foreach (var one in heart) one.Sprite = Content.Sprite($"エサやりハート{cnt}");
        feedAnim.ShowFirst();
        sprinkle.Play();
        sound.playSE(GAME_DEF.SE_2_POCHA);
        // Join runs beside the Append before it: act comes after 0.8 + 1.36 + 0.3 = 2.46 seconds,
        // the end at 2.66.
        new Sequence(this)
            .Append(fishObject.FadeTo(1, ComeSeconds)).Join(bg.FadeTo(1, ComeSeconds / 2))
            .Call(() =>
            {
                sound.playSE(GAME_DEF.SE_85_ESA);
                feedAnim.Play();
            })
            .Pause(HeartSeconds + RestSeconds)
            .Call(act)
            .Append(bg.FadeTo(0, LeaveSeconds)).Join(fishObject.FadeTo(0, LeaveSeconds))
            .OnEnd(() => Active = false);
    }
}
