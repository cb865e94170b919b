/*
 * Names the sounds that code asks for and sorts those names into effects and music, so that the
 * catalogue can be checked against them. The sorting goes by the constants' own names, read
 * through ConstantFields: an SFX_ prefix or a place in EndingTimers makes an effect, and whatever
 * is left counts as music. The three lists are built once, in the order EndingTimers, Effects,
 * Music, each from the one before. A new public string constant here therefore joins a list by
 * itself, and the catalogue is then expected to have it.
 */
namespace Quillory.Data;

/// <summary>Names of entries in the sounds catalogue. Their odd spaces are part of them.</summary>
public abstract class Sounds
{
    /// <summary>
    /// The SFX_ prefix of the constant decides its list, not the text. Without the prefix this
    /// entry would move from Effects to Music.
    /// </summary>
    public const string SFX_GENIUS_BOARD_MOVE = "Genius board move";
    public const string SFX_UNREGISTERED_FLICKER = "Unregistered flicker";
    public const string SFX_SELECTANSWER = "SelectAnswer";
    public const string SFX_MAIN_QUESTION_CORRECT_ANSWER = "MainQuestionCorrectAnswer";
    public const string SFX_MAIN_QUESTION_WRONG_ANSWER = "MainQuestionWrongAnswer";
    public const string SFX_BUTTONTAP = "Button Tap";
    /// <summary>
    /// The "_r8b" ending belongs to the catalogue name here and in the next entry, so it cannot be
    /// cut off for tidiness.
    /// </summary>
    public const string SFX_QUESTIONSELECTIONSCREEN = "Question selection screen - UI popup_r8b";
    public const string SFX_SELECTQUESTIONCATEGORY = "Select Question Category_r8b";
    /// <summary>
    /// The text is just "Dice"; the catalogue name cannot be worked out from the constant's name.
    /// </summary>
    public const string SFX_DICEROLL = "Dice";
    /// <summary>
    /// Ends in a space. Trimming this text, or the catalogue's, on one side only would stop the two
    /// from matching.
    /// </summary>
    public const string SFX_LIFELINE5050 = "Lifeline 50-50 ";
    public const string SFX_LIFELINEEXTRA30 = "Lifeline Extra 30";
    public const string SFX_LIFELINESKIPQUESTION = "Lifeline Skip Question";
    public const string SFX_OUTOFTIME = "Out of time";
    public const string SFX_SLIDE_MENU_IN = "Slide menu in";
    public const string SFX_SLIDE_MENU_OUT = "Slide menu out";
    public const string SFX_TREASURE_CHEST_OPEN = "Treasure chest open";
    public const string SFX_REGISTRATION_SUCCESS = "Registration success";
    public const string SFX_REGISTRATION_FORM_NOT_COMPLETE = "Registration form not complete";
    /// <summary>
    /// Two spaces stand before "Wheel"; an editor or formatter that joins them changes the name.
    /// </summary>
    public const string SFX_FORTUNE_PRIZE_WHEEL = "Fortune Prize  Wheel";
    public const string SFX_WHEEL_OF_FORTUNE_WIN = "Wheel of fortune - win";
    public const string SFX_WHEEL_OF_FORTUNE_UNLUCKY = "Wheel of fortune - unlucky";
    public const string SFX_WHEEL_CLICK = "Wheel click";
    public const string SFX_BONUS_POPUP = "Bonus popup";
    public const string SFX_WINNER_ANNOUNCEMENT = "Winner announcement";
    public const string SFX_ANSWER_POPUP = "Answer popup";
    public const string SFX_SCORE_GAIN = "Score Gain";
    public const string SFX_WIN_RING_POPUP = "Win Ring Popup";
    public const string SFX_RING_WRONG_ANSWER = "Ring Wrong Answer";
    public const string SFX_RING_CORRECT_ANSWER = "Ring Correct Answer";
    public const string SFX_JACKPOT_SPIN = "Jackpot spin";
    public const string SFX_JACKPOT_WIN = "Jackpot win";
    /// <summary>
    /// A third jackpot entry beside "Jackpot spin" and "Jackpot win"; the doubled word is the whole
    /// name.
    /// </summary>
    public const string SFX_JACKPOT_JACKPOT = "Jackpot Jackpot";
    public const string SFX_QUIZBOMB_LOSE = "QuizBomb lose";
    public const string SFX_QUIZBOMB_WIN = "QuizBomb win";
    public const string SFX_QUIZBOMB_TICK = "QuizBomb tick";
    public const string SFX_PITFALL_WIN = "Pitfall win";
    public const string SFX_PITFALL_FALLING = "Pitfall falling";
    public const string SFX_PITFALL_LOSE = "Pitfall lose";
    /// <summary>
    /// The points-grab sounds go by two names: GRABBUCKS here, GRAB_POINTS in SFX_GRAB_POINTS_WIN
    /// and MUSIC_GRAB_POINTS. Search for both when changing them.
    /// </summary>
    public const string SFX_GRABBUCKS_COIN = "GrabBucks coin";
    public const string SFX_GRABBUCKS_RARE_COIN = "GrabBucks rare coin";
    public const string SFX_GRAB_ITEM = "Grab item";
    public const string SFX_DROP_ITEM = "Drop item";
    public const string SFX_PROGRESS_BAR = "Progress bar";
    public const string SFX_SLIDER_VALUE_POPUP = "Slider value popup";
    public const string SFX_STARTED_LISTENING = "Started listening";
    public const string SFX_STOPPED_LISTENING = "Stopped listening";
    public const string SFX_ANSWER_VALIDATION_ERROR = "Answer validation error";
    /// <summary>
    /// From here many texts are written without spaces, but not all: "Players_buttons" and "Intro
    /// Golden Question" follow other patterns. Copy the name from the catalogue rather than build
    /// it.
    /// </summary>
    public const string SFX_RING_QUESTION_TITLE_IN = "RingQuestionTitleIn";
    public const string SFX_RING_QUESTION_TEXT_IN = "RingQuestionTextIn";
    public const string SFX_RING_QUESTION_CHOICES_IN = "RingQuestionChoicesIn";
    public const string SFX_RING_QUESTION_CHOICE_TAPPED = "RingQuestionChoiceTapped";
    public const string SFX_RING_QUESTION_LOCKED_IN = "RingQuestionLockedIn";
    public const string SFX_RING_QUESTION_ANSWER_REVEAL = "RingQuestionAnswerReveal";
    public const string SFX_MAIN_QUESTION_CHOICE_TAPPED = "MainQuestionChoiceTapped";
    public const string SFX_MAIN_QUESTION_ASSIST_TAPPED = "MainQuestionAssistTapped";
    public const string SFX_MAIN_QUESTION_ASSIST_IN = "MainQuestionAssistIn";
    public const string SFX_MAIN_QUESTION_MEDIA_IN = "MainQuestionMediaIn";
    public const string SFX_MAIN_QUESTION_TEXT_IN = "MainQuestionTextIn";
    public const string SFX_MAIN_QUESTION_CHOICES_IN = "MainQuestionChoicesIn";
    public const string SFX_FINAL_ROUND_QUESTION_INTRO = "FinalRoundQuestionIntro";
    public const string SFX_FINAL_ROUND_QUESTION_TEXT_IN = "FinalRoundQuestionTextIn";
    public const string SFX_FINAL_ROUND_QUESTION_CHOICE_TAPPED = "FinalRoundQuestionChoiceTapped";
    public const string SFX_FINAL_ROUND_QUESTION_CORRECT_ANSWER = "FinalRoundQuestionCorrectAnswer";
    public const string SFX_FINAL_ROUND_QUESTION_WRONG_ANSWER = "FinalRoundQuestionWrongAnswer";
    public const string SFX_QUIZBOMB_TITLE_IN = "QuizBombTitleIn";
    public const string SFX_QUIZBOMB_AWAITING = "QuizBombAwaiting";
    public const string SFX_QUIZBOMB_SKIP = "QuizBombSkip";
    public const string SFX_JACKPOT_TITLE_IN = "JackpotTitleIn";
    public const string SFX_JACKPOT_SPIN_BUTTON_TAPPED = "JackpotSpinButtonTapped";
    public const string SFX_JACKPOT_SPIN_BUTTON_FLASH = "JackpotSpinButtonFlash";
    public const string SFX_QUESTION_SELECT_PLAYER_ICON_IN = "QuestionSelectPlayerIconIn";
    public const string SFX_QUESTION_SELECT_PLAYER_NAME_IN = "QuestionSelectPlayerNameIn";
    public const string SFX_QUESTION_SELECT_PLAYER_NAME_MOVE = "QuestionSelectPlayerNameMove";
    public const string SFX_QUESTION_SELECT_CATEGORY_IN = "QuestionSelectCategoryIn";
    public const string SFX_QUESTION_SELECT_ARROW_FLASH = "QuestionSelectArrowFlash";
    public const string SFX_PLAY_NEW_GAME_BUTTON_TAPPED = "PlayNewGameButtonTapped";
    public const string SFX_NEXT_BUTTON_TAPPED = "NextButtonTapped";
    public const string SFX_BACK_BUTTON_TAPPED = "BackButtonTapped";
    public const string SFX_CATEGORY_BUTTON_TAPPED = "CategoryButtonTapped";
    public const string SFX_PLAY_GAME_BUTTON_TAPPED = "PlayGameButtonTapped";
    public const string SFX_MODAL_VIEW_SHOWN = "ModalViewShown";
    /// <summary>
    /// Separate from SFX_PITFALL_WIN: "PitfallWinText" and "Pitfall win" are two entries, and both
    /// must be in the catalogue.
    /// </summary>
    public const string SFX_PITFALL_WIN_TEXT = "PitfallWinText";
    public const string SFX_PITFALL_LOSE_TEXT = "PitfallLoseText";
    public const string SFX_WHEEL_TITLE_IN = "WheelTitleIn";
    public const string SFX_WHEEL_HANDLE_PULL = "WheelHandlePull";
    public const string SFX_WHEEL_SPINNING = "WheelSpinning";
    public const string SFX_PLAYERS_BUTTONS = "Players_buttons";
    public const string SFX_INTRO_GOLDEN_QUESTION = "Intro Golden Question";
    public const string SFX_GOLDEN_QUESTION_WIN = "Golden Question Win";
    public const string SFX_GOLDEN_QUESTION_LOSE = "Golden Question Lose";
    /// <summary>
    /// Last of the constants that reach Effects by their prefix.
    /// </summary>
    public const string SFX_GRAB_POINTS_WIN = "GrabPointsWin";

    /// <summary>
    /// These reach Music only because nothing puts them in Effects. A constant with a mistyped SFX_
    /// prefix would land among them in the same way.
    /// </summary>
    public const string MUSIC_UNREGISTERED_AMBIENCE = "Unregistered ambience";
    public const string MUSIC_STARTSCREEN = "StartScreenMusic";
    /// <summary>
    /// The number and "(Louder)" are plain parts of the name. Changing a turn's length in
    /// TurnTimesConfig does not choose another entry here.
    /// </summary>
    public const string MUSIC_QUESTIONSCREENNORMAL = "Main Timer 30 (Louder)";
    public const string MUSIC_FINALROUNDINTRO = "Final Round Music";
    /// <summary>
    /// The constant speaks of selecting a question, while the entry it names is a timer; go by the
    /// text when looking it up.
    /// </summary>
    public const string MUSIC_FINALROUNDSELECTQUESTION = "Final Question Timer 60 (Louder)";
    public const string MUSIC_QUESTIONSCREENRING = "Ring Timer 60 (Louder)";
    public const string MUSIC_WINGAME = "Winner-Music-End-Game";
    public const string MUSIC_INTRO_RANDOM_QUESTION = "Intro Random Question";
    /// <summary>
    /// The intro names do not repeat the category texts in Constants: "Intro Pub Category" stands
    /// against "PUB QUIZ". A category must be mapped to its intro and cannot be joined into the
    /// name.
    /// </summary>
    public const string MUSIC_INTRO_PUB_CATEGORY = "Intro Pub Category";
    public const string MUSIC_INTRO_BACK_TO_SCHOOL_CATEGORY = "Intro Back To School Category";
    public const string MUSIC_INTRO_IQ_CATEGORY = "Intro IQ Category";
    public const string MUSIC_INTRO_MUSIC_CATEGORY = "Intro Music Category";
    public const string MUSIC_INTRO_BOOK_CATEGORY = "Intro Book Category";
    public const string MUSIC_INTRO_NEWS_CATEGORY = "Intro News Category";
    public const string MUSIC_INTRO_RING_QUESTION = "Intro Ring Question";
    public const string MUSIC_INTRO_NEW_CATEGORY = "Intro New Category";
    public const string MUSIC_PITFALL = "PitfallMusic";
    public const string MUSIC_GRAB_POINTS = "GrabPointsMusic";
    public const string MUSIC_SELECT_QUESTION = "Select Question";

    // Named like music, but these four stand among the sound effects and are played as such.
    public const string MUSIC_QUESTIONSCREENLASTFOURSECONDS = "Main Timer Ending (Louder)";
    /// <summary>
    /// The SFX_ filter passes these four by, so EndingTimers is what brings them into Effects and,
    /// through Except, keeps them out of Music. "Main Timer Ending (Lower)" takes that path, while
    /// "PitfallMusic" is in neither source of Effects and so stays in Music. Another ending timer
    /// has to be added to EndingTimers too, or it would be listed as music.
    /// </summary>
    public const string MUSIC_QUESTIONSCREENLASTFOURSECONDS_LOWER = "Main Timer Ending (Lower)";
    public const string MUSIC_RINGSCREENLASTFOURSECONDS = "Ring Timer Ending (Louder)";
    /// <summary>
    /// Static initialisers run from top to bottom, and the three lists below depend on it. With
    /// Music above Effects, Except would receive null and throw while the type initialises, and
    /// later uses of its static members would fail as well.
    /// </summary>
    public const string MUSIC_FINALSCREENLASTFOURSECONDS = "Final Question Timer Ending (Louder)";

    /// <summary>What sounds in a question's last seconds.</summary>
    public static IReadOnlyList<string> EndingTimers { get; } =
        [MUSIC_QUESTIONSCREENLASTFOURSECONDS, MUSIC_QUESTIONSCREENLASTFOURSECONDS_LOWER, MUSIC_RINGSCREENLASTFOURSECONDS, MUSIC_FINALSCREENLASTFOURSECONDS];

    /// <summary>Every name that must stand in the catalogue's list of sound effects.</summary>
    public static IReadOnlyList<string> Effects { get; } =
    [
        .. ConstantFields.Of(typeof(Sounds)).Where(field => field.Name.StartsWith("SFX_")).Select(field => field.Text),
        .. EndingTimers,
    ];

    /// <summary>Every name that must stand in the catalogue's list of music.</summary>
    public static IReadOnlyList<string> Music { get; } =
        [.. ConstantFields.Of(typeof(Sounds)).Select(field => field.Text).Except(Effects)];
}
