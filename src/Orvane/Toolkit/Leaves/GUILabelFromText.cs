using System.Numerics;
using Engine;
using Engine.Ui;
using static Engine.Ui.Make;

namespace Orvane;

/// <summary>Lays the contents of a text file over the screen, on a plate as large as they need.</summary>
public sealed class GUILabelFromText : Component
{
    /// <summary>The file's address among the assets.</summary>
    public required string textFile { get; init; }
    public required Sprite textBackground { get; init; }

    /// <summary>Rightwards and downwards from the screen's upper-left corner.</summary>
    public Vector2 position { get; init; }

    protected override void OnCreated()
    {
        SceneObject plate = Column(0, 10, Text(World.Outside.Assets.ReadText(textFile) ?? "", Theme.Body)).Fitted(width: true)
            .With(new Image { Sprite = textBackground, CatchesPointer = false }).At(position.X, position.Y, 0, 0);
        Object.Add(new SceneObject("GUILabel", new Canvas()).Holding(plate));
    }
}
