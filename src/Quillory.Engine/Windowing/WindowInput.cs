/*
 * Turns SDL events into pointer and keyboard input for a scene. Take sorts each event: mouse,
 * wheel and finger input goes to scene.Pointers at once, while keyboard input is wrapped in an
 * action and handed to scene.Post. Mouse positions are scaled by PixelDensity, finger positions by
 * the scene's ScreenSize. Between events it remembers whether the left button is down and which
 * finger holds which number.
 */
using Quillory.Engine.Scenes;
using SDL;
using static SDL.SDL3;

namespace Quillory.Engine.Windowing;

/// <summary>Translates what the player does in the window for the scene.</summary>
internal sealed class WindowInput(Scene scene)
{
    /// <summary>
    /// The finger at index i is sent as pointer i + 1, and a default value marks a free place. The
    /// list grows to the largest number of fingers held at once.
    /// </summary>
    private readonly List<SDL_FingerID> fingers = [];
    /// <summary>
    /// Follows the left button only, and holds back Leave while something may be dragged.
    /// </summary>
    private bool isMouseDown;

    /// <summary>Pixels that one unit of the system's window coordinates covers.</summary>
    public float PixelDensity { get; set; } = 1;

    /// <summary>
    /// SDL can also report touches as mouse events, marked SDL_TOUCH_MOUSEID. They are passed over
    /// here, or one touch would arrive twice, since the finger events bring it too.
    /// </summary>
    public void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when e.motion.which != SDL_TOUCH_MOUSEID:
                Mouse(PointerPhase.Move, e.motion.x, e.motion.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                when e.button.which != SDL_TOUCH_MOUSEID && e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                isMouseDown = e.button.down;
                Mouse(isMouseDown ? PointerPhase.Down : PointerPhase.Up, e.button.x, e.button.y);
                break;
            // The menu comes with the press; the right button's release matches no case and is
            // dropped.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.which != SDL_TOUCH_MOUSEID && e.button.Button == SDLButton.SDL_BUTTON_RIGHT:
                Mouse(PointerPhase.Menu, e.button.x, e.button.y);
                break;
            case SDL_EventType.SDL_EVENT_SCREEN_KEYBOARD_SHOWN or SDL_EventType.SDL_EVENT_SCREEN_KEYBOARD_HIDDEN:
                // Worked out before the lambda, because a lambda can't capture an in parameter
                // such as e. The key, text and composition cases use locals for the same reason.
                var isShown = e.Type == SDL_EventType.SDL_EVENT_SCREEN_KEYBOARD_SHOWN;
                scene.Post(() => scene.Keyboard.IsOnScreen = isShown);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL when e.wheel.which != SDL_TOUCH_MOUSEID:
                // The position is scaled to pixels like any mouse position, but the wheel's own
                // steps are passed on as SDL gives them.
                scene.Pointers.Send(PointerPhase.Scroll, e.wheel.mouse_x * PixelDensity, e.wheel.mouse_y * PixelDensity, 0, e.wheel.x, e.wheel.y);
                break;
            // With the left button held, a drag may go beyond the window's edge without being
            // ended by Leave.
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when !isMouseDown:
                Mouse(PointerPhase.Leave, -1, -1);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION
                or SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Finger(e.Type, e.tfinger);
                break;
            // Keys that KeyOf doesn't list are dropped here; what they write arrives separately as
            // text input.
            case SDL_EventType.SDL_EVENT_KEY_DOWN when KeyOf(e.key.key) is var key and not Key.None:
                var press = new KeyPress(key, ModifiersOf(e.key.mod), e.key.repeat);
                scene.Post(() => scene.Keyboard.Press(press));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT when e.text.GetText() is { Length: > 0 } text:
                scene.Post(() => scene.Keyboard.Type(text));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                // Unlike typed text, an empty composition is passed on: it clears what was being
                // composed.
                var composed = e.edit.GetText() ?? "";
                var caret = CaretIn(composed, e.edit.start);
                scene.Post(() => scene.Keyboard.Compose(composed, caret));
                break;
        }
    }

    private void Mouse(PointerPhase phase, float x, float y) => scene.Pointers.Send(phase, x * PixelDensity, y * PixelDensity);

    private void Finger(SDL_EventType type, in SDL_TouchFingerEvent finger)
    {
        // Gives -1 for a finger not yet seen. A Down for a known finger keeps its place, and other
        // events for an unknown one are ignored below.
        var index = fingers.IndexOf(finger.fingerID);
        if (type == SDL_EventType.SDL_EVENT_FINGER_DOWN && index < 0)
        {
            // The lowest free number: the second finger stays the second when the first is lifted.
            index = fingers.IndexOf(default);
            if (index < 0)
            {
                index = fingers.Count;
                fingers.Add(default);
            }
            fingers[index] = finger.fingerID;
        }
        if (index < 0)
            return;
        var phase = type switch
        {
            SDL_EventType.SDL_EVENT_FINGER_DOWN => PointerPhase.Down,
            SDL_EventType.SDL_EVENT_FINGER_MOTION => PointerPhase.Move,
            SDL_EventType.SDL_EVENT_FINGER_UP => PointerPhase.Up,
            _ => PointerPhase.Cancel,
        };
        // SDL gives finger positions as parts of the window from 0 to 1: x = 0.5 on a screen 800
        // wide becomes 400.
        scene.Pointers.Send(phase, finger.x * scene.ScreenSize.Width, finger.y * scene.ScreenSize.Height, index + 1);
        // The place is emptied, not removed, so later indexes don't shift. With fingers 1 and 2
        // down, lifting 1 leaves 2 as it is, and the next finger becomes 1.
        if (phase is PointerPhase.Up or PointerPhase.Cancel)
            fingers[index] = default;
    }

    /// <summary>SDL counts characters, we count the units of the string.</summary>
    internal static int CaretIn(string text, int characters)
    {
        // A negative count means that no position was given; the caret then goes to the end.
        if (characters < 0)
            return text.Length;
        var index = 0;
        // A surrogate pair is one character but two units. In a text of "a", one pair and "b", 2
        // characters give index 1, then 3, just before "b". A count beyond the text stops at its
        // length.
        for (; characters > 0 && index < text.Length; characters--)
            index += char.IsSurrogatePair(text, index) ? 2 : 1;
        return index;
    }

    /// <summary>
    /// Each SDL mask covers the left and the right key. The GUI key counts as Control, so shortcuts
    /// with Command on a Mac work like those with Ctrl elsewhere.
    /// </summary>
    private static KeyModifiers ModifiersOf(SDL_Keymod mod) =>
        ((mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? KeyModifiers.Shift : 0)
        | ((mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0 ? KeyModifiers.Control : 0)
        | ((mod & SDL_Keymod.SDL_KMOD_ALT) != 0 ? KeyModifiers.Alt : 0);

    /// <summary>
    /// Keycodes follow the keyboard layout, not the place of the key, so Key.Z is the key that
    /// gives a Z on the player's layout.
    /// </summary>
    private static Key KeyOf(SDL_Keycode key) => key switch
    {
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Escape,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_A => Key.A,
        SDL_Keycode.SDLK_B => Key.B,
        SDL_Keycode.SDLK_C => Key.C,
        SDL_Keycode.SDLK_D => Key.D,
        SDL_Keycode.SDLK_V => Key.V,
        SDL_Keycode.SDLK_X => Key.X,
        SDL_Keycode.SDLK_Y => Key.Y,
        SDL_Keycode.SDLK_Z => Key.Z,
        SDL_Keycode.SDLK_F1 => Key.F1,
        SDL_Keycode.SDLK_F3 => Key.F3,
        SDL_Keycode.SDLK_F12 => Key.F12,
        _ => Key.None,
    };
}
