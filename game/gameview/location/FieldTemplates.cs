using Mercavia.Engine;

namespace Mercavia;

/// <summary>Gives every background that can be collected its ground for matches and its pictures, under the names that its item tells.</summary>
static class FieldTemplates
{
    public static void AddTo(World world)
    {
        foreach (var field in Field.All)
        {
            string folder = $"SteamItems/Background/Skin{field.Item[..2]}/Background{field.Item[3..]}/";
            world.Templates.Add(new Template(folder + "Field", root => LocationBackground.Build(root, field), onBoard: true));
            foreach (string picture in (string[])["Preview", "FieldPreview", "Profile"])
                world.Assets.Add(folder + picture, () => Miniature.Water(field));
            // Behind menus nothing else should catch the eye.
            world.Assets.Add(folder + "Background", () => Miniature.OpenWater(field));
        }
    }
}
