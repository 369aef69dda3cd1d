namespace Engine.Desktop.Graphics;

/// <summary>
/// Finds the best quality at which pictures are ready in time. It gives way soon, and tries a better one again only after
/// a while that grows with each try in vain, so that the picture does not keep changing.
/// </summary>
/// <param name="most">The share of a picture's time that drawing may take.</param>
/// <param name="best">The level beyond which it does not try.</param>
sealed class QualityKeeper(int level, float most = 1, int best = 0)
{
    /// <summary>For processors that draw by themselves: they have other work too, and no display that waits for them.</summary>
    public const float SoftwareMost = 0.85f;

    /// <summary>Pictures that may be late. A better level may cost five times as much: where it does, it ends before anybody sees a picture stand still.</summary>
    const int Patience = 20, PatienceWithNew = 3, New = 30;
    const float Ease = 0.5f;

    /// <summary>Pictures with time left before a better level is tried: soon at first, as a good card need not show less than it can.</summary>
    const int FirstTry = 40, SecondTry = 800, LongestWait = 20000;

    int late, early, wait = FirstTry, sinceBetter = New;
    float share = 0.6f;

    public int Level { get; private set; } = level;

    /// <summary>
    /// A processor that draws starts at the level that is made for it and stays below: while the camera rests it has time left,
    /// but not when the camera moves again.
    /// </summary>
    public static QualityKeeper For(bool isSoftware, int? level = null)
    {
        int first = level ?? Quality.FirstLevel(isSoftware);
        return isSoftware ? new QualityKeeper(first, SoftwareMost, Quality.FirstLevel(isSoftware)) : new QualityKeeper(first);
    }

    public Quality Quality => Quality.Levels[Level];

    /// <summary>Tells how much of the time for a picture this one took; 1 = all of it.</summary>
    public void Note(float taken)
    {
        // One hitch (a model that is loaded, another program) says nothing about the machine.
        share += (Math.Min(taken, 2) - share) * 0.1f;
        late = share > most ? late + 1 : 0;
        early = share < Ease ? early + 1 : 0;
        if (late > (sinceBetter++ < New ? PatienceWithNew : Patience) && Level < Quality.Levels.Length - 1)
        {
            wait = Math.Clamp(wait * 2, SecondTry, LongestWait);
            sinceBetter = New;
            Change(1);
        }
        else if (early > wait && Level > best)
        {
            sinceBetter = 0;
            Change(-1);
        }
    }

    void Change(int by)
    {
        Level += by;
        (late, early, share) = (0, 0, 0.8f);
    }
}
