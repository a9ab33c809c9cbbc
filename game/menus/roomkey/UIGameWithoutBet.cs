using Mercavia.Engine;

namespace Mercavia;

/// <summary>A field for the number of a friend's table, and a button that leads there once something stands in it.</summary>
public sealed class UIGameWithoutBet : Component
{
    InputField _roomToJoinIdField = null!;

    public TileButton JoinRoomButton { get; private set; } = null!;

    public string InputText => _roomToJoinIdField.Content;

    public static UIGameWithoutBet Add(SceneObject parent)
    {
        var line = parent.AddRect("Number of a table").Add<UIGameWithoutBet>();
        var field = line._roomToJoinIdField = Kit.Field(line.Object, Locales.GameUI.MainmenuEnterTableid).Place(0, 0, 176, 62);
        field.Checks.Add(static (_, _, letter) => char.IsAsciiDigit(letter) ? letter : '\0');
        var join = line.JoinRoomButton = Kit.Button(line.Object, Glaze.Sea, Locales.GameUI.GuiBtnJoin).Place(186, 0, 142, 66);
        join.Interactable = false;
        field.Changed.Keep(number => join.Interactable = number.Length > 0);
        field.Submitted.Keep(_ => join.Click());
        return line;
    }
}
