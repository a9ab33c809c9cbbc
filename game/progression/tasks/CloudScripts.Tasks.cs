/*
 * Names the server scripts for daily tasks and gives each its types: a payload, where it takes
 * one, and a result.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<DailyTaskSet> GetTasks => new("getTasks");
    public static CloudScript<int> UpdateIndividualTasksStates => new("updateIndividualTasksStates");
    public static CloudScript<Dictionary<string, int>, Nothing> UpdateTasksV2 => new("updateTasksV2");
}
