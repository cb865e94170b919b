/*
 * Gathers the fixed texts, limits and colours that code and stored data must agree on, plus two
 * addresses set at run time. Constants derives from Terms and Terms from Sounds, so one type name
 * reaches the values of all three. A const is compiled into the assemblies that use it, so a new
 * value reaches them only when they are rebuilt; the colours and addresses are read at run time.
 */
namespace Quillory.Data;

/// <summary>The names and values that the whole game compares against, stores or shows.</summary>
/// <remarks>The terms and sound names are inherited, so that each of those sets can be listed and checked by itself.</remarks>
public abstract class Constants : Terms
{
    /// <summary>Where pictures, sounds, videos and documents are stored; ends in "/". Set at start, before the first scene.</summary>
    public static string STORAGE_HOST_BASE_URL
    {
        get;
        // Adds the slash only where it is missing: "host/storage" and "host/storage/" both become
        // "host/storage/". A null throws at EndsWith. The initialiser below writes the backing
        // field without passing here, so its text has to carry the slash itself.
        set => field = value.EndsWith('/') ? value : value + "/";
    } = "https://localhost:7443/storage/";

    /// <summary>The product's support page. Set at start, before the first scene.</summary>
    public static string SUPPORT_PAGE_URL { get; set; } = "https://localhost:7443/support";

    // Keys of the device's settings store.
    public const string USER_ID = "UserID";
    /// <summary>
    /// In this group the text is the key, whatever the constant is called. Changing "EmailId" would
    /// leave a value already stored under it unfound.
    /// </summary>
    public const string EMAIL = "EmailId";
    public const string FIRST_NAME = "FirstName";
    public const string LAST_NAME = "LastName";
    public const string DEVICE_TOKEN = "DeviceToken";
    public const string VERSION = "Version";
    public const string COUNTRY_CODE = "CountryCode";
    public const string COUNTRY_ID = "CountryID";
    public const string PHONE_NUMBER = "PhoneNumber";
    public const string POST_CODE = "PostCode";
    public const string MARKETING = "Marketing";
    public const string MARKETING_SMS = "MarketingSms";
    public const string PLACE_OF_PURCHASE = "PlaceOfPurchase";
    public const string DOB = "DateOfBirth";
    public const string SAVED_GAME = "SavedGame";
    public const string PLAYED_ROOM_ID = "PlayedRoomId";
    public const string FORCE_INSTRUTIONS = "ForceInstructions";
    public const string FORCE_REGION_SELECTION = "ForceRegionSelection";
    public const string FORCE_REGISTER = "ForceRegister";
    public const string PERSISTENT_DATA_VERSION = "PersistentDataVersion";
    public const string GAME_SETUP = "GameSetup";
    public const string SFX_VOLUME = "SFXVolume";
    public const string MUSIC_VOLUME = "MusicVolume";
    public const string VOICE_CHAT_VOLUME = "VoiceChatVolume";

    /// <summary>
    /// Upper limits only; the lower ones are worded in TERM_FIRST_NAME_MIN_CHARACTERS and its
    /// neighbours.
    /// </summary>
    public const int FIRST_NAME_CHARACTERS_LIMIT = 17;
    public const int LAST_NAME_CHARACTERS_LIMIT = 18;
    public const int TEAM_NAME_CHARACTERS_LIMIT = 18;

    /// <summary>
    /// Alpha is left to Rgba's default of 255, so these are opaque.
    /// </summary>
    public static readonly Rgba COLOR_YELLOW = new(249, 181, 11);
    public static readonly Rgba COLOR_ORANGE = new(255, 105, 0);
    public static readonly Rgba COLOR_RED = new(244, 15, 37);
    public static readonly Rgba COLOR_PURPLE = new(211, 41, 163);
    public static readonly Rgba COLOR_BLUE = new(7, 198, 229);
    public static readonly Rgba COLOR_GREEN = new(118, 221, 27);
    public static readonly Rgba COLOR_GREY = new(50, 50, 50);
    public static readonly Rgba COLOR_LIGHT_GREY = new(179, 179, 179);

    /// <summary>
    /// Copies made while the type initialises, from top to bottom. Placed above the COLOR_ fields
    /// they would copy zeros, alpha included.
    /// </summary>
    public static readonly Rgba RING_COLOR_YELLOW = COLOR_YELLOW;
    public static readonly Rgba RING_COLOR_ORANGE = COLOR_ORANGE;
    public static readonly Rgba RING_COLOR_RED = COLOR_RED;
    public static readonly Rgba RING_COLOR_PURPLE = COLOR_PURPLE;
    public static readonly Rgba RING_COLOR_BLUE = COLOR_BLUE;
    public static readonly Rgba RING_COLOR_GREEN = COLOR_GREEN;

    /// <summary>
    /// Also copies, so they have to stay below the COLOR_ fields.
    /// </summary>
    public static readonly Rgba COLOR_YELLOW_rgba = COLOR_YELLOW;
    public static readonly Rgba COLOR_ORANGE_rgba = COLOR_ORANGE;
    public static readonly Rgba COLOR_RED_rgba = COLOR_RED;
    public static readonly Rgba COLOR_PURPLE_rgba = COLOR_PURPLE;
    public static readonly Rgba COLOR_BLUE_rgba = COLOR_BLUE;
    public static readonly Rgba COLOR_GREEN_rgba = COLOR_GREEN;

    public const string RING_YELLOW = "Yellow";
    public const string RING_ORANGE = "Orange";
    public const string RING_RED = "Red";
    public const string RING_PURPLE = "Purple";
    public const string RING_BLUE = "Blue";
    public const string RING_GREEN = "Green";

    public const string ASSIST_EXTRA_TIME = "ExtraTime";
    public const string ASSIST_SKIP = "Skip";
    /// <summary>
    /// The mixed case counts: == on strings is case-sensitive.
    /// </summary>
    public const string ASSIST_HALFHALF = "HalfHALF";

    /// <summary>
    /// A second spelling of the three assists. "ExtraTime" never equals "EXTRA_TIME", so a
    /// comparison must take its constant from the set that its data uses.
    /// </summary>
    public const string VALIDATION_ASSIST_EXTRA_TIME = "EXTRA_TIME";
    public const string VALIDATION_ASSIST_SKIP = "SKIP";
    public const string VALIDATION_ASSIST_50_50 = "50/50";

    public const string FINAL_ROUND_VIDEO_TAG = "FINALROUND";
    public const string RING_QUESTION_VIDEO_TAG = "RING";
    public const string RANDOM_QUESTION_VIDEO_TAG = "RANDOM";
    /// <summary>
    /// Same text as OTHER below, but a separate constant: changing one does not change the other.
    /// </summary>
    public const string OTHER_CATEGORY_VIDEO_TAG = "OTHER";

    public const string PUB_QUIZ = "PUB QUIZ";
    public const string BACK_TO_SCHOOL = "BACK TO SCHOOL";
    public const string QUICK_THINKING = "QUICK THINKING";
    public const string SOUND_AND_MUSIC = "SOUND AND MUSIC";
    public const string TV_FILM_AND_BOOKS = "TV, FILM AND BOOKS";
    public const string BREAKING_NEWS = "BREAKING NEWS";
    public const string OTHER = "OTHER";

    public const string SEQUENTIAL = "sequential";

    public const string TAG_CHILDFRIENDLY = "Child Friendly";

    public const string AMAZON = "Amazon";

    public const string NEW_GAME = "NewGame";
    public const string JOIN_GAME = "JoinGame";
}
