using Mercavia.Engine;

namespace Mercavia;

/// <summary>Dresses clips of drawn frames in other pictures, so that one clip serves in several colours.</summary>
public interface IGafManager
{
    /// <summary>Shows the frames of a texture in place of the clip's own. Nothing happens when either is missing.</summary>
    void SetCustomMaterial(VectorClip? clip, Atlas? texture);
}

public sealed class GafManager(IContext context) : Entity(context), IGafManager
{
    readonly IGAFConfig _config = context.GetResourceManager().Load<GAFConfig>("Configs/GAFConfig") ?? new();

    public void SetCustomMaterial(VectorClip? clip, Atlas? texture)
    {
        if (clip.Alive() && texture != null)
            clip.Frames = texture.Sprites;
    }

    public void SwapArrowTexture(VectorClip? clip, Atlas? texture) => SetCustomMaterial(clip, texture);

    public void SwapCityTexture(VectorClip? clip) => Swap(clip, _config.City);

    public void SwapResortTexture(VectorClip? clip) => Swap(clip, _config.Resort);

    /// <param name="bgcolor">The country whose hotel it is, from 1.</param>
    public void SwapHotelTexture(VectorClip? clip, int bgcolor)
    {
        var hotels = _config.Hotels;
        Swap(
            clip,
            bgcolor switch
            {
                1 => hotels.HotelSpain,
                2 => hotels.HotelChina,
                3 => hotels.HotelIaly,
                4 => hotels.HotelGermany,
                5 => hotels.HotelEngland,
                7 => hotels.HotelFrance,
                8 => hotels.HotelRussia,
                _ => hotels.HotelAmerica,
            }
        );
    }

    void Swap(VectorClip? clip, string texture) => SetCustomMaterial(clip, ResourceManager.Load<Atlas>(texture));
}
