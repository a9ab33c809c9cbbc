/*
 * Translates SDL scancodes into Key values through a table that Build fills once. Codes between
 * the runs entered there keep Key's default value, and Of answers Key.None for codes past the
 * table's end.
 */
using SDL;

namespace Mercavia.Engine;

/// <summary>Finds the key at a place of the keyboard from the number that the system gives it.</summary>
static class Keys
{
    static readonly Key[] Known = Build();

    public static Key Of(SDL_Scancode code) => (int)code < Known.Length ? Known[(int)code] : Key.None;

    static Key[] Build()
    {
        // RGUI, 231, is the highest code entered below, which makes 232 places.
        var keys = new Key[(int)SDL_Scancode.SDL_SCANCODE_RGUI + 1];
        // Both count their keys in the order of the common standard, but for the tens and a few gaps.
        void Run(SDL_Scancode code, Key from, Key to)
        {
            // Both ends are included. Digit1 to Digit9 land on codes 30 to 38; a Key member
            // inserted among them would shift those after it onto wrong codes.
            for (var key = from; key <= to; key++)
                keys[(int)code++] = key;
        }
        Run(SDL_Scancode.SDL_SCANCODE_A, Key.A, Key.Z);
        Run(SDL_Scancode.SDL_SCANCODE_1, Key.Digit1, Key.Digit9);
        // SDL has 0 after 9, at code 39, so it can't open the run of digits.
        Run(SDL_Scancode.SDL_SCANCODE_0, Key.Digit0, Key.Digit0);
        Run(SDL_Scancode.SDL_SCANCODE_RETURN, Key.Enter, Key.Backslash);
        Run(SDL_Scancode.SDL_SCANCODE_SEMICOLON, Key.Semicolon, Key.Up);
        Run(SDL_Scancode.SDL_SCANCODE_NUMLOCKCLEAR, Key.NumLock, Key.NumpadEnter);
        Run(SDL_Scancode.SDL_SCANCODE_KP_1, Key.Numpad1, Key.Numpad9);
        Run(SDL_Scancode.SDL_SCANCODE_KP_0, Key.Numpad0, Key.Numpad0);
        Run(SDL_Scancode.SDL_SCANCODE_KP_PERIOD, Key.NumpadPeriod, Key.NumpadPeriod);
        Run(SDL_Scancode.SDL_SCANCODE_APPLICATION, Key.ContextMenu, Key.ContextMenu);
        Run(SDL_Scancode.SDL_SCANCODE_LCTRL, Key.LeftCtrl, Key.LeftCtrl);
        Run(SDL_Scancode.SDL_SCANCODE_LSHIFT, Key.LeftShift, Key.LeftShift);
        Run(SDL_Scancode.SDL_SCANCODE_LALT, Key.LeftAlt, Key.LeftAlt);
        Run(SDL_Scancode.SDL_SCANCODE_LGUI, Key.LeftMeta, Key.LeftMeta);
        Run(SDL_Scancode.SDL_SCANCODE_RCTRL, Key.RightCtrl, Key.RightCtrl);
        Run(SDL_Scancode.SDL_SCANCODE_RSHIFT, Key.RightShift, Key.RightShift);
        Run(SDL_Scancode.SDL_SCANCODE_RALT, Key.RightAlt, Key.RightAlt);
        Run(SDL_Scancode.SDL_SCANCODE_RGUI, Key.RightMeta, Key.RightMeta);
        return keys;
    }
}
