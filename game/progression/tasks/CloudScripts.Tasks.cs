namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript GetTasks => new("getTasks");
    public static CloudScript UpdateIndividualTasksStates => new("updateIndividualTasksStates");
    public static CloudScript UpdateTasksV2 => new("updateTasksV2");
}
