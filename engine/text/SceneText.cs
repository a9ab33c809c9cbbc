namespace Mercavia.Engine;

/// <summary>
/// Words that lie on the board, among sprites and pawns, in a layer and order of their own. The object needs a rectangle, which may
/// hang under any thing of the board: <c>cell.AddRect("Price").Add&lt;SceneText&gt;()</c>.
/// </summary>
public class SceneText : Text
{
    public override string Layer
    {
        get;
        set
        {
            field = value;
            World.Drawing.OrderChanged();
        }
    } = Drawing.DefaultLayer;

    public override int Order
    {
        get;
        set
        {
            field = value;
            World.Drawing.OrderChanged();
        }
    }
}
