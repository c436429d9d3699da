using Engine;
using Game.Save;

namespace Game.Story.Credits;

/// <summary>The credits behind the first three parts of the story: lines glide from right to left, and the last one stays under the logo.</summary>
public abstract class CreditsRoll(int textID, string valueColor) : CreditsPanel
{
    /// <summary>How long a line takes from one side to the other.</summary>
    const float MES_SEC = 20;

    const float Side = 600, OffScreen = 10000, LogoSec = 3;

    /// <summary>The logo, and whatever else comes with the last line.</summary>
    [Wired] Group m_logo;

    /// <summary>Used in turn, so that three lines are under way at once.</summary>
    [Wired] List<CreditsLine> m_mesTexts = [];

    /// <summary>How high the last line stays.</summary>
    public float LastLineY { get; set; }

    List<CreditsText> m_mesList = [];
    int m_mesIdx;

    public virtual void Init()
    {
        m_mesIdx = 0;
        foreach (var holder in m_mesTexts) holder.Object.X = OffScreen;
        m_logo.Alpha = 0;
        Show();
        m_mesList = ReadLines(textID, PlayRecord.Short(), valueColor);
    }

    /// <summary>Rolls the credits. The routine ends when a tap is possible; the tap calls back.</summary>
    public IEnumerator<Wait> StartEnding(Action callback)
    {
        float gap = MES_SEC / m_mesTexts.Count;
        yield return 4f;
        for (m_mesIdx = 0; m_mesIdx < m_mesList.Count - 1; m_mesIdx++)
        {
            NextMessage();
            yield return gap;
        }
        yield return MES_SEC - gap;
        m_logo.FadeTo(1, LogoSec);
        NextMessage();
        yield return MES_SEC / 2 + 3;
        yield return Run(InviteTap(CursorSec, callback));
    }

    void NextMessage()
    {
        if (m_mesIdx >= m_mesList.Count) return;
        var holder = m_mesTexts[m_mesIdx % m_mesTexts.Count];
        bool isLast = m_mesIdx == m_mesList.Count - 1;
        holder.Show(m_mesList[m_mesIdx]);
        holder.Object.X = Side;
        if (isLast) holder.Object.Y = LastLineY;
        holder.MoveXTo(isLast ? 0 : -Side, isLast ? MES_SEC / 2 : MES_SEC).Ease(Ease.Linear);
    }
}

/// <summary>A gliding line, with the face of whom it thanks.</summary>
public sealed class CreditsLine : Component
{
    [Wired] Label text;
    [Wired] GameObject portrait;
    [Wired] Image face;

    public void Show(CreditsText line)
    {
        text.Text = line.Text;
        face.Sprite = GameMasterData.Instance.npcData.GetIconSprite(line.Npc);
        portrait.Active = face.Sprite is not null;
    }
}

/// <summary>After chapter 19: the player fishes from a boat while the sun goes down.</summary>
public sealed class Ending() : CreditsRoll(ENDING_TEXT_ID, "FFFFFF")
{
    const int ENDING_TEXT_ID = 33333333;

    [Wired] Clip m_bgAnime, m_playerAnime;
    [Wired] Image m_playerImage, m_rodImage, m_pigImage;

    public override void Init()
    {
        base.Init();
        var worn = UserData.Instance.systemData;
        if (worn.GetBodySkinSpriteList() is [{ } body, ..]) m_playerImage.Sprite = body;
        if (worn.GetRodSkinSpriteList() is [{ } rod, ..]) m_rodImage.Sprite = rod;
        m_pigImage.Sprite = GameMasterData.Instance.itemData.GetPigSkinSprite(worn.GetPigSkinID());
    }

    /// <summary>The clips stop by themselves when the panel is hidden.</summary>
    public override void SetActive(bool isActive)
    {
        base.SetActive(isActive);
        if (!isActive) return;
        m_bgAnime.Play();
        m_playerAnime.Play();
    }
}

/// <summary>The credits after chapter 35, over the dance on the square.</summary>
public sealed class EndingChap2() : CreditsRoll(ENDING_TEXT_ID, "0F204A")
{
    const int ENDING_TEXT_ID = 33333334;
}

/// <summary>The credits after chapter 62, over the parade.</summary>
public sealed class EndingChap3() : CreditsRoll(ENDING_TEXT_ID, "FFFFFF")
{
    const int ENDING_TEXT_ID = 33333335;
}
