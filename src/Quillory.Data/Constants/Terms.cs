/*
 * Names the keys under which shown texts are looked up, and collects them in All so that a
 * language's table can be checked for gaps. All takes the string constants declared here through
 * ConstantFields, drops those ending in "_" because they are only beginnings of keys, removes
 * repeats and then adds the four post-round lists. The sounds inherited from the base type stay
 * out, since only a type's own constants are read. Any public string constant added here becomes a
 * key that the table is expected to have, so a text that is not a term belongs in Constants.
 */
namespace Quillory.Data;

/// <summary>Localisation term keys: looked up in the language's table when they are shown.</summary>
public abstract class Terms : Sounds
{
    /// <summary>
    /// The value is the key and not the shown text, even where it reads like plain English.
    /// Rewording it changes no translation; it only makes the lookup ask for another key.
    /// </summary>
    public const string TERM_ERROR = "Error";
    /// <summary>
    /// Keys follow no single style: capitals, sentences and underscores all occur. Take the case
    /// from the constant and do not normalise it.
    /// </summary>
    public const string TERM_UPDATE = "UPDATE";
    public const string TERM_WARNING = "Warning";
    public const string TERM_PLEASE_WAIT = "PLEASE WAIT";
    public const string TERM_RANDOM_SELECTION_ERROR = "Random_Selection_Error";
    /// <summary>
    /// Same text as POINTS further down. Distinct leaves "Points" in All once, so the two constants
    /// call for a single table entry.
    /// </summary>
    public const string TERM_POINTS = "Points";
    public const string TERM_ALL_CATEGORIES = "All categories";
    public const string TERM_EMAIL_FORMAT = "Wrong email format";
    public const string TERM_SELECT_CHARACTERS_TO_PLAYERS = "Choose characters to players";
    public const string TERM_SELECT_CHARACTERS_TO_TEAMS = "Choose characters to teams";
    public const string TERM_DELETE_PLAYER = "Do you want to delete the player?";
    public const string TERM_DELETE_TEAM = "Do you want to delete the team?";
    public const string TERM_MICROPHONE_PERMISSION = "You won't be able to use voice chat without microphone access";
    /// <summary>
    /// The constant says LOST and the key says "Left"; search the table for the key's wording.
    /// </summary>
    public const string TERM_MAIN_DEVICE_LOST_TITLE = "Main Device Left Title";
    public const string TERM_MAIN_DEVICE_LOST_DESCRIPTION = "Main Device Left Description";
    public const string TERM_HOST_DEVICE_QUIT_TITLE = "Host device has quit";
    public const string TERM_HOST_DEVICE_QUIT_DESCRIPTION = "Host device has closed the game";
    public const string TERM_REMOTE_PLAYER_CONNECTED_TITLE = "Remote Player";
    public const string TERM_REMOTE_PLAYER_CONNECTED_DECRIPTION = "Remote Player Connected";
    /// <summary>
    /// A different key from REMOTE_PLAYER_DISCONNECTED's family below: "Player Connected" has no
    /// "Remote" in front, while "Remote Player Connected" is the description above.
    /// </summary>
    public const string TERM_REMOTE_PLAYER_CONNECTED = "Player Connected";
    public const string TERM_REMOTE_PLAYER_DISCONNECTED = "Player Disconnected";
    public const string TERM_ALL_DEVICES_CONNECTED_TITLE = "All devices connected title";
    public const string TERM_ALL_DEVICES_CONNECTED_DESCRIPTION = "All devices connected description";
    /// <summary>
    /// The 6 is only part of the key. Nothing here ties it to the limit that is enforced, so a
    /// changed limit needs a new translation, and the key may stay as it is.
    /// </summary>
    public const string TERM_YOU_CAN_ONLY_ADD_MAX_PLAYERS = "you can only add max 6 players";
    /// <summary>
    /// Reads like the key above but for the number: 4 is for a team, 6 for the game. Mixing the two
    /// up would still find a text, just the wrong one.
    /// </summary>
    public const string TERM_MAXIMUM_PLAYERS_IN_TEAM = "you can only add max 4 players";
    public const string TERM_NEED_ONE_PLAYER_IN_TEAM = "you need to add at least one player to select team";
    public const string TERM_NEED_TWO_PLAYER_IN_TEAM = "you need to add at least two player to the team";
    public const string TERM_YOU_CAN_ONLY_ADD_MAX_CATEGORIES = "you can only add max 6 categories";
    public const string TERM_ARE_YOU_SURE_YOU_WANT_TO_QUIT = "Are you sure you want to quit";
    public const string TERM_ARE_YOU_SURE_YOU_WANT_TO_GO_HOME = "Are you sure you want to quit the game and move to home";
    /// <summary>
    /// The three discard keys are short identifiers, unlike the sentences above them. All treats
    /// both kinds alike.
    /// </summary>
    public const string TERM_ARE_YOU_SURE_YOU_WANT_TO_DISCARD_GAME_SETUP = "Discard_Game_Setup";
    public const string TERM_ARE_YOU_SURE_YOU_WANT_TO_DISCARD_PLAYER_SETUP = "Discard_Player_Setup";
    public const string TERM_ARE_YOU_SURE_YOU_WANT_TO_DISCARD_TEAM_SETUP = "Discard_Team_Setup";
    public const string TERM_GAME_STARTED_BY_HOST = "Game Started by host";
    /// <summary>
    /// Title and description are separate keys, and both need an entry. All checks them one by one
    /// and knows nothing of pairs.
    /// </summary>
    public const string TERM_UNKNOWN_ERROR = "UNKNOWN_ERROR";
    public const string TERM_UNKNOWN_ERROR_DESCRIPTION = "UNKNOWN_ERROR_DESCRIPTION";
    public const string TERM_GAME_PAUSED = "Game Paused";
    public const string TERM_GAME_PAUSED_BY_HOST = "Game Paused by host";
    /// <summary>
    /// The minimum of 2, and of 3 in the next two, is written into the key. The check itself has to
    /// keep its own number in step with the translations.
    /// </summary>
    public const string TERM_FIRST_NAME_MIN_CHARACTERS = "First name must have at least 2 characters";
    public const string TERM_LAST_NAME_MIN_CHARACTERS = "Last name must have at least 3 characters";
    public const string TERM_TEAM_NAME_MIN_CHARACTERS = "Team name must have at least 3 characters";
    /// <summary>
    /// The whole sentence is the key, question mark included. Correcting even one character here
    /// means changing the same key in each language's table.
    /// </summary>
    public const string TERM_NEW_GAME_WARNING = "By starting a new game, your previous saved game will be overwritten. Do you wish to continue?";
    public const string TERM_REMOTEPLAYER_NOT_SELECTED_AVATAR = "Select players to control";
    public const string TERM_CHANGING_REGION_WITH_A_SAVED_GAME = "Changing region with a saved game will cause data to be lost!";
    public const string TERM_LOCALLY_SAVED_DATA_IS_NOT_PROPER = "Locally saved data is not proper or not available so game can not be rejoined";
    public const string TERM_UNABLE_TO_JOIN_GAME = "Unable to join game";
    /// <summary>
    /// The closing full stop belongs to the key; HOST_LOAD_FIRST is a similar sentence with a key
    /// of its own.
    /// </summary>
    public const string TERM_PLEASE_MAKE_SURE_THE_GAME_HOST_HAS_OPENED_THE_GAME_BEFORE_CONNECTING = "Please make sure the game host has opened the game before connecting.";
    public const string TERM_CHOOSE_AVATAR_TITLE = "Choose Avatar";
    public const string TERM_CHOOSE_AVATAR_DESCRIPTION = "You want to take a fresh photo or select photo from the gallery?";
    public const string TERM_DISCARD_REGISTRATION_TITLE = "Discard Registration";
    public const string TERM_DISCARD_REGISTRATION_DESCRIPTION = "Are you sure you want to discard the registration";
    public const string TERM_DISCARD_SUPPORT_TITLE = "Discard Support Form";
    public const string TERM_DISCARD_SUPPPORT_DESCRIPTION = "Are you sure you want to discard the support form";
    public const string TERM_DISCARD_MY_PROFILE_TITLE = "DISCARD_MY_PROFILE_TITLE";
    public const string TERM_DISCARD_MY_PROFILE_DESCRIPTION = "DISCARD_MY_PROFILE_DESCRIPTION";
    public const string TERM_ADVANCE_TO_ANY_RING = "Advance to any ring!";
    public const string TERM_LEAVE_GAME = "Leave Game";
    /// <summary>
    /// "wont" has no apostrophe in this key, while TERM_MICROPHONE_PERMISSION has one in "won't".
    /// Each has to match its table entry as it stands.
    /// </summary>
    public const string TERM_WANT_TO_LEAVE_THE_GAME = "Are you sure you want to leave the game? You wont be able to come back to the game after leaving";
    public const string TERM_NO_INTERNET_CONNECTION = "No internet connection";
    public const string TERM_VISIT_SUPPORT_CENTRE = "VISIT SUPPORT CENTRE";
    public const string TERM_VIEW_INSTRUCTIONS = "VIEW INSTRUCTIONS";
    public const string TERM_HELP_CENTRE = "HELP CENTRE";
    public const string TERM_HURRY_NOT_MUCH_TIME = "HURRY! NOT MUCH TIME LEFT!";
    /// <summary>
    /// Has no TERM_ prefix but is in All all the same, because All selects by type and by the last
    /// character, not by the constant's name.
    /// </summary>
    public const string ERROR_UNABLE_TO_LOAD_INSTRUCTIONS = "ERROR_UNABLE_TO_LOAD_INSTRUCTIONS";
    /// <summary>
    /// The first of several pairs that end in _INDIVIDUAL and _TEAM. Both forms are whole keys, so
    /// All lists each, and a new pair needs two constants.
    /// </summary>
    public const string TERM_ROLL_THE_DICE_DESCRIPTION_INDIVIDUAL = "ROLL_THE_DICE_DESCRIPTION_INDIVIDUAL";
    public const string TERM_ROLL_THE_DICE_DESCRIPTION_TEAM = "ROLL_THE_DICE_DESCRIPTION_TEAM";
    /// <summary>
    /// "1-2 hours" is part of the key; another waiting time is a matter for the translations.
    /// </summary>
    public const string TERM_SERVER_OUTAGE = "We're currently experiencing high traffic and working hard to resolve the issue. Please try again in 1-2 hours. Thanks for your patience!";
    public const string TERM_QUIT_APP = "Quit";
    public const string TERM_ON = "On";
    public const string TERM_OFF = "Off";
    public const string TERM_PROFILE_UPDATED_TITLE = "PROFILE_UPDATED_TITLE";
    public const string TERM_PROFILE_UPDATED_DESCRIPTION = "PROFILE_UPDATED_DESCRIPTION";
    public const string TERM_VIDEO_UNAVAILABLE = "Unable to load video file.";
    public const string TERM_CODE_COPIED_TITLE = "Code copied";
    public const string TERM_CODE_COPIED_DESCRIPTION = "The join code is now copied in your clipboard";
    public const string TERM_DELETE_PLAYER_TITLE = "Delete Player";
    public const string TERM_UPLOAD_PLAYER_PICTURE = "Upload Player Picture";
    public const string TERM_CHOOSE_PLAYER_PICTURE = "Do you want to upload new picture from Library or Camera";
    public const string TERM_DELETE_TEAM_TITLE = "Delete Team";
    public const string TERM_QUESTION_AUDIO_NOT_LOADED = "Unable to load question audio file.";
    public const string TERM_QUESTION_VIDEO_NOT_LOADED = "Unable to load question video file.";
    /// <summary>
    /// Button captions have "Button " in front of the key, which keeps "Button Delete" apart from
    /// keys such as "Delete Player".
    /// </summary>
    public const string TERM_OK = "Button Ok";
    public const string TERM_CANCEL = "Button Cancel";
    public const string TERM_CONFIRM = "Button Confirm";
    public const string TERM_DELETE = "Button Delete";
    public const string TERM_ALLOW = "Button Allow";
    public const string TERM_DENY = "Button Deny";
    public const string TERM_START_SCREEN = "Button Start Screen";
    public const string TERM_WAIT = "Button Wait";
    public const string TERM_TRY_AGAIN = "Button Try Again";
    public const string TERM_CAMERA = "Button Camera";
    public const string TERM_GALLERY = "Button Gallery";
    public const string TERM_LIBRARY = "Button Library";
    /// <summary>
    /// The exception among the captions: the key is "Yes", while its counterpart is "Button No". A
    /// key built from the prefix and the word would miss it.
    /// </summary>
    public const string TERM_YES = "Yes";
    public const string TERM_NO = "Button No";
    public const string TERM_LOW_MEMORY_TITLE = "Low memory";
    /// <summary>
    /// Joins a space and an underscore: the title's key followed by "_message" in small letters.
    /// </summary>
    public const string TERM_LOW_MEMORY_MESSAGE = "Low memory_message";
    /// <summary>
    /// Here the TERM_ prefix is in the key as well, unlike in most entries.
    /// </summary>
    public const string TERM_RESTRICTED_BY_INTERNET_PROVIDER = "TERM_RESTRICTED_BY_INTERNET_PROVIDER";
    public const string TERM_GAME_IN_PROGRESS_TITLE = "Game in progress";
    /// <summary>
    /// The message's key is "NotCompleteGamePopup" and does not follow from its title's, "Game in
    /// progress".
    /// </summary>
    public const string TERM_GAME_IN_PROGRESS_MESSAGE = "NotCompleteGamePopup";
    public const string TERM_GAME_IN_PROGRESS_CLOSE = "Okay, I will close the other game first";
    public const string TERM_GAME_IN_PROGRESS_CONTINUE = "Continue with new game anyway";
    /// <summary>
    /// A space stands where the apostrophe of "IT'S" would be, as in NEXT_PLAYERS_TURN's "NEXT
    /// PLAYER S TURN". Putting the apostrophe back would change the key.
    /// </summary>
    public const string TERM_ITS_YOUR_TURN_INDIVIDUAL = "IT S YOUR TURN_INDIVIDUAL";
    public const string TERM_ITS_YOUR_TURN_TEAM = "IT S YOUR TURN_TEAM";
    public const string TERM_OUT_OF_TIME_INDIVIDUAL = "OUT_OF_TIME_INDIVIDUAL";
    public const string TERM_OUT_OF_TIME_TEAM = "OUT_OF_TIME_TEAM";
    public const string TERM_WON_RING_INDIVIDUAL = "WON_RING_INDIVIDUAL";
    public const string TERM_WON_RING_TEAM = "WON_RING_TEAM";
    public const string TERM_NOT_YOUR_TURN_INDIVIDUAL = "NOT_YOUR_TURN_INDIVIDUAL";
    public const string TERM_NOT_YOUR_TURN_TEAM = "NOT_YOUR_TURN_TEAM";
    /// <summary>
    /// Spaces within the phrase, but an underscore before the ending; the other pairs around it use
    /// underscores throughout.
    /// </summary>
    public const string TERM_CHOOSE_YOUR_RING_QUESTION_INDIVIDUAL = "CHOOSE YOUR RING QUESTION_INDIVIDUAL";
    public const string TERM_CHOOSE_YOUR_RING_QUESTION_TEAM = "CHOOSE YOUR RING QUESTION_TEAM";
    public const string TERM_WON_ASSISTS_INDIVIDUAL = "WON_ASSISTS_INDIVIDUAL";
    public const string TERM_WON_ASSISTS_TEAM = "WON_ASSISTS_TEAM";
    public const string TERM_GOLDEN_QUESTION_REWARD = "Golden_Question_Reward";
    public const string TERM_GOLDEN_QUESTION_TO_WIN = "Golden_Question_To_Win";
    public const string TERM_VOUCHER_CODE = "VOUCHER CODE";
    public const string TERM_VOUCHER_CODE_DESCRIPTION = "Voucher_code_description";
    public const string TERM_GO_TO_WEBSITE = "GO TO WEBSITE";
    public const string TERM_STORAGE_FULL_TITLE = "STORAGE_FULL_TITLE";
    public const string TERM_STORAGE_FULL_MESSAGE = "STORAGE_FULL_MESSAGE";
    /// <summary>
    /// The key contains "_ALERT_", which the constant's name leaves out; the microphone messages
    /// further down do the same.
    /// </summary>
    public const string TERM_SHORT_TEAMNAME_TITLE = "SHORT_TEAMNAME_ALERT_TITLE";
    public const string TERM_SHORT_TEAMNAME_BODY = "SHORT_TEAMNAME_ALERT_BODY";
    public const string TERM_SUGGESTED_FOR_YOU = "SUGGESTED_FOR_YOU";

    /// <summary>
    /// From here the constants have no TERM_ prefix, yet they are keys like those above and are
    /// listed in All.
    /// </summary>
    public const string POINTS = "Points";

    public const string SUCCESS = "Success";

    public const string ISSUE_ADDED = "Issue added";

    public const string PLAYER = "Player";
    public const string TEAM = "Team";

    /// <summary>
    /// The three dots are part of the key. "FINALROUND" in Constants is a video tag and not another
    /// spelling of this term.
    /// </summary>
    public const string FINAL_ROUND = "FINAL ROUND...";

    public const string RING_QUESTION = "RING QUESTION";

    public const string MULTIPACK = "MULTIPACK";

    /// <summary>
    /// The key is in small letters, unlike its neighbours.
    /// </summary>
    public const string WIN_RATE = "win_rate";

    public const string NO_QUESTIONS_POPUP = "NO_QUESTIONS_POPUP";

    // Beginnings of terms: a number follows and, for teams, "_TEAM".
    public const string CORRECT_ANSWER = "CORRECT_ANSWER_";
    /// <summary>
    /// The closing underscore is what keeps both beginnings out of All. With the number 2 the key
    /// becomes "WRONG_ANSWER_2", or "WRONG_ANSWER_2_TEAM" for a team. A check that goes through All
    /// does not cover such built keys, so a gap among them shows up only when the text is needed.
    /// </summary>
    public const string WRONG_ANSWER = "WRONG_ANSWER_";

    /// <summary>
    /// The keys are in the singular, "Select_Team" and "Select_Player", though the constants speak
    /// of several.
    /// </summary>
    public const string SELECT_TEAMS_TO_CONTROL = "Select_Team";
    public const string SELECT_PLAYERS_TO_CONTROL = "Select_Player";

    public const string PLEASE_ENTER_JOIN_CODE = "Please enter join code";
    /// <summary>
    /// Not the same key as TERM_REMOTE_PLAYER_DISCONNECTED, which is "Player Disconnected". Both
    /// are reachable through Constants, so check which one a screen means.
    /// </summary>
    public const string REMOTE_PLAYER_DISCONNECTED = "Remote Player Disconnected";
    public const string HOST_LOAD_FIRST = "Please make sure game host load the game first on the host device";
    public const string CHECK_GAME_CODE = "Check game code";

    public const string QUESTION_ERROR = "QUESTION_ERROR";
    public const string QUESTION_ERROR_DESCRIPTION = "QUESTION_ERROR_DESCRIPTION";

    public const string ADD_NEW_PLAYER = "ADD NEW PLAYER";
    public const string ADD_NEW_TEAM = "ADD NEW TEAM";
    public const string BAD_LUCK = "Bad luck";
    public const string CONGRATULATIONS = "Congratulations!";
    public const string RINGS = "Rings";
    public const string PLEASE_SELECT = "Please select";
    public const string ADD_ON_CATEGORIES = "Add-on Categories";
    public const string NO_TEAM_DATA = "NO TEAM DATA";
    public const string NO_PLAYER_DATA = "NO PLAYER DATA";
    public const string NO_FILTER = "No Filter";
    public const string NEXT_QUESTION = "NEXT QUESTION";
    public const string NEXT_PLAYERS_TURN = "NEXT PLAYER S TURN";

    public const string TURN_SOUND_ON = "TURN_SOUND_ON";
    public const string GET_READY_FOR_THE_GOLDEN_QUESTION = "GET READY FOR THE GOLDEN QUESTION";
    public const string GOLDEN_QUESTION_PRICES = "Golden_Question_Prices";

    public const string CLAIM_PRIZE_FAILED = "Claim prize failed";
    public const string CLAIM_PRIZE_POPUP_HEADER = "Claim_Prize_Popup_Header";
    public const string CLAIM_PRIZE_POPUP_BODY = "Claim_Prize_Popup_Body";
    public const string CLAIM_PRIZE_EXIT = "Claim_Prize_Exit";

    public const string PLAYER_STATUS_READY = "PLAYER_STATUS_READY";
    public const string PLAYER_STATUS_CONNECTING = "PLAYER_STATUS_CONNECTING";

    /// <summary>
    /// As with the short team name, "_ALERT_" appears only in the key.
    /// </summary>
    public const string TURN_ON_MIC_TITLE = "TURN_ON_MIC_ALERT_TITLE";
    public const string TURN_ON_MIC_MESSAGE = "TURN_ON_MIC_ALERT_MESSAGE";

    public const string DEFAULT_MESSAGE_REGISTERED_PREVIOUSLY_TITLE = "DEFAULT_MESSAGE_REGISTERED_PREVIOUSLY_TITLE";
    public const string DEFAULT_MESSAGE_REGISTERED_PREVIOUSLY_BODY = "DEFAULT_MESSAGE_REGISTERED_PREVIOUSLY_BODY";
    /// <summary>
    /// The button of the "registered previously" set lacks the word PREVIOUSLY, while the NEWLY and
    /// ALL sets carry theirs in all three keys. The keys therefore cannot be composed from the name
    /// of the set.
    /// </summary>
    public const string DEFAULT_MESSAGE_REGISTERED_BUTTON = "DEFAULT_MESSAGE_REGISTERED_BUTTON";
    public const string DEFAULT_MESSAGE_REGISTERED_NEWLY_TITLE = "DEFAULT_MESSAGE_REGISTERED_NEWLY_TITLE";
    public const string DEFAULT_MESSAGE_REGISTERED_NEWLY_BODY = "DEFAULT_MESSAGE_REGISTERED_NEWLY_BODY";
    public const string DEFAULT_MESSAGE_REGISTERED_NEWLY_BUTTON = "DEFAULT_MESSAGE_REGISTERED_NEWLY_BUTTON";
    public const string DEFAULT_MESSAGE_REGISTERED_ALL_TITLE = "DEFAULT_MESSAGE_REGISTERED_ALL_TITLE";
    public const string DEFAULT_MESSAGE_REGISTERED_ALL_BODY = "DEFAULT_MESSAGE_REGISTERED_ALL_BODY";
    public const string DEFAULT_MESSAGE_REGISTERED_ALL_BUTTON = "DEFAULT_MESSAGE_REGISTERED_ALL_BUTTON";

    public const string CATEGORY_NOT_AVAILABLE_ERROR = "CATEGORY_NOT_AVAILABLE_ERROR";

    /// <summary>
    /// Lists are not constants, so ConstantFields does not find them and All has to name each one.
    /// They must also stay above All: static initialisers run from top to bottom, and a list
    /// declared below it would still be null when All is built, which throws.
    /// </summary>
    public static readonly IReadOnlyList<string> Post_Round_Message_CaseTie =
        ["PostRoundMessage-CaseTie-1", "PostRoundMessage-CaseTie-2", "PostRoundMessage-CaseTie-3"];
    /// <summary>
    /// The constant has CaseTie in its name, but the entries are for a win by a large margin; the
    /// texts decide what is shown.
    /// </summary>
    public static readonly IReadOnlyList<string> Post_Round_Message_CaseTie_Win_LargeMargin =
        ["PostRoundMessage-CaseWinLargeMargin-1", "PostRoundMessage-CaseWinLargeMargin-2", "PostRoundMessage-CaseWinLargeMargin-3"];
    /// <summary>
    /// These entries say "CaseWinningSlimMargin" where the list above says "CaseWinLargeMargin", so
    /// neither set of keys can be derived from the other.
    /// </summary>
    public static readonly IReadOnlyList<string> Post_Round_Message_CaseTie_Win_SlimMargin =
        ["PostRoundMessage-CaseWinningSlimMargin-1", "PostRoundMessage-CaseWinningSlimMargin-2", "PostRoundMessage-CaseWinningSlimMargin-3"];
    /// <summary>
    /// A further variant, "-4", is covered by All as soon as it is added to this list; a new list
    /// has to be added to All by hand.
    /// </summary>
    public static readonly IReadOnlyList<string> Post_Round_Message_Case_FallingBehind =
        ["PostRoundMessage-CaseFallingBehind-1", "PostRoundMessage-CaseFallingBehind-2", "PostRoundMessage-CaseFallingBehind-3"];

    /// <summary>Every whole term named here, so that a language's table can be checked.</summary>
    public static IReadOnlyList<string> All { get; } =
    [
        .. ConstantFields.Of(typeof(Terms)).Select(field => field.Text).Where(term => !term.EndsWith('_')).Distinct(),
        .. Post_Round_Message_CaseTie,
        .. Post_Round_Message_CaseTie_Win_LargeMargin,
        .. Post_Round_Message_CaseTie_Win_SlimMargin,
        .. Post_Round_Message_Case_FallingBehind,
    ];
}
