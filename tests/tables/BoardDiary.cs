/*
 * Attaches a handler to the public events of a BoardManagerEvents by reflection, GameTimeChanged
 * aside, and lists the name and the clock's time whenever one is raised. This happens in the
 * constructor, so nothing raised before it is noted.
 */
using System.Linq.Expressions;
using Mercavia.Engine;

namespace Mercavia.Tests.GameView;

/// <summary>Notes what a board tells, and when.</summary>
public sealed class BoardDiary
{
    readonly World _world;

    public BoardDiary(World world, BoardManagerEvents board)
    {
        _world = world;
        foreach (var told in typeof(BoardManagerEvents).GetEvents().Where(told => told.Name != nameof(BoardManagerEvents.GameTimeChanged)))
        {
            var parameters = told.EventHandlerType!.GetMethod("Invoke")!
                .GetParameters()
                .Select(p => Expression.Parameter(p.ParameterType))
                .ToArray();
            // Events differ in their parameters, so each gets a lambda of its own type, which
            // drops them and only passes the name to Note.
            var note = Expression.Call(Expression.Constant(this), nameof(Note), null, Expression.Constant(told.Name));
            told.AddEventHandler(board, Expression.Lambda(told.EventHandlerType, note, parameters).Compile());
        }
    }

    /// <summary>Names of events and the seconds of game time at which they came.</summary>
    public List<(double Time, string Event)> Entries { get; } = [];

    void Note(string name) => Entries.Add((_world.Clock.Time, name));
}
