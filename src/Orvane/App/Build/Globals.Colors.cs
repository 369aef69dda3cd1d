/*
 * Names theme colours by their use in plays and grades; the properties ask Theme at each call,
 * while the two fields keep fixed values.
 */
using Engine;
using Engine.Ui;

namespace Orvane;

public static partial class Globals
{
    /// <summary>The theme's colours by what they mean to plays and grades.</summary>
    public static class Colors
    {
        /// <summary>
        /// The parts are fractions of 255: 0.8392 is 214 and 0.4902 is 125.
        /// </summary>
        public static readonly Color BasketballCourtBaseBorder = new(0.8392f, 0.4902f, 0), SelectedAlt = new(0, 0, 1);

        public static Color Brand => Theme.Accent;
        public static Color MenuDark => Theme.Ink1;
        public static Color MenuMedium => Theme.Ink3;
        public static Color TextDark => Theme.TextPaper;
        public static Color TextLight => Theme.Text1;
        /// <summary>
        /// Shares Theme.Text1 with TextLight, so a change there alters both.
        /// </summary>
        public static Color Selected => Theme.Text1;
        public static Color Unselected => Theme.Outline;
        public static Color IncorrectLight => Theme.Wrong;
        public static Color IncorrectDark => Theme.WrongFill;
        public static Color CorrectLight => Theme.Success;
        public static Color CorrectDark => Theme.SuccessFill;
    }
}
