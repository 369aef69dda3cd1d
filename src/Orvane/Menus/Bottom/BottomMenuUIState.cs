using Kelvo;

namespace Orvane;

/// <summary>Empty: the bottom menu shows what other slices hold.</summary>
public sealed class BottomMenuUIState : BaseStateContainer;
