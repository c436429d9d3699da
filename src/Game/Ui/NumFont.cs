using System.Globalization;
using Engine;

namespace Game.Ui;

/// <summary>A number in pictures, one for each digit.</summary>
public class NumFont : Component
{
    /// <summary>CENTER: about its own place. LEFT: ends there. RIGHT: begins there.</summary>
    public enum FontAnchor { CENTER, LEFT, RIGHT }

    protected readonly List<Image> m_imageList = [];        // from the ones up

    /// <summary>Width of a digit.</summary>
    protected float FONT_W = 44;
    /// <summary>More room between two digits.</summary>
    protected float m_ofset;
    protected FontAnchor m_fontAnchor;

    /// <summary>Digits 0 to 9.</summary>
    [Wired] protected List<Sprite?> m_numSprite;
    /// <summary>The template of a digit.</summary>
    [Wired] protected Image m_image;

    protected int m_num { get; private set; }

    /// <param name="num">0 or more.</param>
    public void SetNum(int num)
    {
        m_num = Math.Max(0, num);
        DisplayUpdate();
    }

    public void SetAnchor(FontAnchor fontAnchor)
    {
        m_fontAnchor = fontAnchor;
        DisplayUpdate();
    }

    public void SetOfset(float ofset)
    {
        m_ofset = ofset;
        DisplayUpdate();
    }

    protected override void Awake() => m_image.Active = false;

    protected virtual void DisplayUpdate()
    {
        string digits = m_num.ToString(CultureInfo.InvariantCulture);
        int n = digits.Length;
        while (m_imageList.Count < n) m_imageList.Add(m_image.Object.Clone(Object).Get<Image>()!);
        float ones = m_fontAnchor switch
        {
            FontAnchor.CENTER => (n - 1) * (FONT_W + m_ofset) / 2,
            FontAnchor.LEFT => -FONT_W / 2,
            _ => (n - 0.5f) * FONT_W + (n - 1) * m_ofset,
        };
        for (int i = 0; i < m_imageList.Count; i++)
        {
            var image = m_imageList[i];
            image.Active = i < n;
            if (i >= n) continue;
            image.Object.Anchored = new(ones - (FONT_W + m_ofset) * i, 0);
            image.Sprite = m_numSprite[digits[n - 1 - i] - '0'];
        }
    }
}
