namespace Mercavia.Services;

/// <summary>Lootboxes and what is in them.</summary>
static class LootboxFunctions
{
    /// <summary>Settings by lootbox id.</summary>
    [CloudFunction("getParsedLootboxContent")]
    static object GetContent(BackendCall call) => new { };
}
