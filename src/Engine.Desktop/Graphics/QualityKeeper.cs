namespace Engine.Desktop.Graphics;

/// <summary>
/// Finds the best quality at which pictures are ready in time. It gives way soon, and tries a better one again only after
/// a while that grows with each try in vain, so that the picture does not keep changing.
/// </summary>
/// <param name="most">The share of a picture's time that drawing may take.</param>
sealed class QualityKeeper(int level, float most = 1)
{
    /// <summary>For processors that draw by themselves: they have other work too, and no display that waits for them.</summary>
    public const float SoftwareMost = 0.85f;

    const int Patience = 20;
    const float Ease = 0.5f;
    const int FirstTry = 400, LongestWait = 20000;

    int late, early, wait = FirstTry;
    float share = 0.6f;

    public int Level { get; private set; } = level;

    public Quality Quality => Quality.Levels[Level];

    /// <summary>Tells how much of the time for a picture this one took; 1 = all of it.</summary>
    public void Note(float taken)
    {
        // One hitch (a model that is loaded, another program) says nothing about the machine.
        share += (Math.Min(taken, 2) - share) * 0.1f;
        late = share > most ? late + 1 : 0;
        early = share < Ease ? early + 1 : 0;
        if (late > Patience && Level < Quality.Levels.Length - 1)
        {
            wait = Math.Min(wait * 2, LongestWait);
            Change(1);
        }
        else if (early > wait && Level > 0) Change(-1);
    }

    void Change(int by)
    {
        Level += by;
        (late, early, share) = (0, 0, 0.8f);
    }
}
