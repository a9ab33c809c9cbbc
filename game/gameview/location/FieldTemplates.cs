using Mercavia.Engine;

namespace Mercavia;

/// <summary>Builds the grounds on which matches are played.</summary>
static class FieldTemplates
{
    [Template("Field_Classic", OnBoard = true)]
    static void Classic(SceneObject root) => LocationBackground.Build(root, Field.All[0]);

    [Template("Field_Fantasy", OnBoard = true)]
    static void Fantasy(SceneObject root) => LocationBackground.Build(root, Field.All[1]);

    [Template("Field_Wonderland", OnBoard = true)]
    static void Wonderland(SceneObject root) => LocationBackground.Build(root, Field.All[2]);
}
