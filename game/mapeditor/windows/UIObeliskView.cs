/*
 * Shows one wonder: Build makes the frame, a stage with glow, pier and picture, and the text
 * below, and Show then fills in title, picture and description from the data. Show needs the
 * fields that Build sets.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A wonder on its pier, and below it what it gives.</summary>
public sealed class UIObeliskView : UIWindowCommonView
{
    PaperWindow _window = null!;
    Art _picture = null!;
    Text _description = null!;

    public void Show(ObeliskData obelisk)
    {
        _window.Title.Say(obelisk.NameLocaleKey);
        _picture.Picture = Picture.Named(obelisk.ObeliskIconPath);
        _description.Say(obelisk.DescriptionLocaleKey);
    }

    [Template(WindowNames.UIObeliskView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIObeliskView>();
        view._window = view.Frame(default, 620, band: Glaze.Iris);
        var stage = view._window.Body.AddRect("Stage");
        stage.Rect.Size = new(0, 300);
        // At 420 the glow is taller than the stage of 300 and reaches 60 past it above and below.
        Kit.Surface(stage, new GlowLook(Glaze.Iris.Light.Faint(.8f))).At(.5f, .5f, 0, 0, 420, 420).TakesHits = false;
        Kit.Surface(stage, new PierLook()).At(.5f, 1, 0, 0, 264, 132).TakesHits = false;
        // The picture spans 8 to 216 and the pier 168 to 300, so they overlap by 48 and the wonder
        // seems to stand on it.
        view._picture = Kit.Art(stage, default, 208).At(.5f, 0, 0, 8);
        view._description = Kit.Body(view._window.Body).Aligned(Alignment.Upper);
        view._description.Toned(Ink.Dark);
    }
}
