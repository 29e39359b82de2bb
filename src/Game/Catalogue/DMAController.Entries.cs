namespace NightShift.Game;

// What the files of the catalogue are made of.
public partial class DMAController
{
    public sealed class DMAPage
    {
        /// <summary>Ids of its entries, from top to bottom.</summary>
        public readonly List<string> mElements = [];

        /// <summary>Text id of its name.</summary>
        public string? maintitleid;
    }

    public sealed class DMAElement
    {
        public const string Title = "title";
        public const string Description = "description";
        public const string TitleWithDescription = "titlewithdescription";
        public const string Link = "link";
        public const string Space = "space";
        public const string Video = "video";

        /// <summary>The heading of somebody who shares the page.</summary>
        public const string Colleague = "colleague";

        /// <summary>Its stages. The last one that is reached says what it shows.</summary>
        public readonly List<DMAUnlockableString> mDescriptions = [];

        public string mElementType = "";

        /// <summary>By type: the text id of its title, the entry it leads to, or its film or picture.</summary>
        public string additionalid = "";

        public string elementid = "";

        /// <summary>Height of a space.</summary>
        public int amount;

        public bool HasStages => mElementType is Title or Description or TitleWithDescription or Video or Colleague;
    }

    public sealed class DMAUnlockableString
    {
        /// <summary>Text id of what shows at this stage, and an event that reaches it.</summary>
        public string id = "";

        /// <summary>"Level", "Logro" or "Event".</summary>
        public string type = "Level";

        /// <summary>The level, achievement or event that it waits for, or "NoBlock".</summary>
        public string unlockdata = "";
    }
}
