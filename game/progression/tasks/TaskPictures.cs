/*
 * Maps a task's id to an emoji. The ids are those that DeedWatch reports and must match exactly,
 * case included; any other gets the clipboard, so a new task has a picture before an arm is added
 * here.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What tasks and quests are about, as pictures.</summary>
public static class TaskPictures
{
    public static Picture Of(string task) =>
        task switch
        {
            "goToIsland" => Emoji.DesertIsland,
            "collectRent" => Emoji.MoneyBag,
            "travel" => Emoji.Airplane,
            "monopoly" => Emoji.Crown,
            "buyOut" => Emoji.Handshake,
            "buildResorts" => Emoji.BeachWithUmbrella,
            "buildHotels" => Emoji.BellhopBell,
            "spendOnProperty" => Emoji.MoneyWithWings,
            "chanceCards" => Emoji.Joker,
            _ => Emoji.Clipboard,
        };
}
