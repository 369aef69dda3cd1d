using Engine;

namespace Orvane;

public static partial class Globals
{
    public static class Colors
    {
        public static readonly Color Brand = new(198 / 255f, 26 / 255f, 36 / 255f);
        public static readonly Color BasketballCourtBaseBorder = new(0.8392f, 0.4902f, 0);
        public static readonly Color MenuDark = new(0.133f, 0.129f, 0.141f);
        public static readonly Color MenuMedium = new(0.2196f, 0.216f, 0.2235f);
        public static readonly Color TextDark = new(0.2f, 0.2f, 0.2f);
        public static readonly Color TextLight = new(0.96f, 0.96f, 0.96f);
        public static readonly Color Selected = new(0.96f, 0.96f, 0.96f);
        public static readonly Color SelectedAlt = new(0, 0, 1);
        public static readonly Color Unselected = new(0.5f, 0.5f, 0.5f);
        public static readonly Color IncorrectLight = new(0.937f, 0.16f, 0.1f);
        public static readonly Color IncorrectDark = new(0.7f, 0.1f, 0.1f);
        public static readonly Color CorrectLight = new(0.525f, 1, 0.227f);
        public static readonly Color CorrectDark = new(0.1f, 0.7f, 0.1f);
    }
}
