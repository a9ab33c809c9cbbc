/*
 * Scans the assembly once by reflection and groups the registered types by command, so that a new
 * command needs only its attribute and a public constructor taking board and cell.
 */
using System.Reflection;

namespace Mercavia;

/// <summary>Makes the commands of cells, found by their <see cref="OnCellAttribute"/>.</summary>
public static class CellCommandFactory
{
    static readonly ILookup<CellCommand, (OnCellAttribute Registration, Type Type)> Commands = typeof(CellCommandFactory)
        .Assembly.GetTypes()
        .SelectMany(type => type.GetCustomAttributes<OnCellAttribute>(inherit: false).Select(registration => (registration, type)))
        .ToLookup(pair => pair.registration.Command);

    /// <summary>A fresh command; null for <see cref="CellCommand.Undefined"/>.</summary>
    public static GameplayCommand? Create(CellCommand command, IBoardManager board, Cell cell)
    {
        if (command == CellCommand.Undefined)
            return null;
        // False sorts before true, so a tutorial type wins on a tutorial board and is dropped
        // elsewhere. First throws when no type is left.
        var found = Commands[command]
            .Where(found => !found.Registration.InTutorial || board.IsTutorialBoard)
            .OrderBy(found => !found.Registration.InTutorial)
            .First();
        return (GameplayCommand)Activator.CreateInstance(found.Type, board, cell)!;
    }
}
