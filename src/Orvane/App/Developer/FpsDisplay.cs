using Engine;

namespace Orvane;

/// <summary>Marks the object at which a developer's own count of pictures may stand. It shows nothing by itself.</summary>
public sealed class FpsDisplay : Component;
