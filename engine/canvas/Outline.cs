using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Draws a line round the text or image on its object while it is switched on: a mark that comes and goes.</summary>
public class Outline : Component
{
    public SKColor Color
    {
        get;
        set
        {
            field = value;
            Update();
        }
    } = SKColors.White;

    public float Width
    {
        get;
        set
        {
            field = value;
            Update();
        }
    } = 3;

    protected override void OnEnable() => Update();

    protected override void OnDisable() => Draw(null);

    void Update()
    {
        if (ActiveAndEnabled)
            Draw(new TextOutline(Color, Width));
    }

    void Draw(TextOutline? line)
    {
        if (Object.Get<Text>() is { } text)
            text.Outline = line;
        if (Object.Get<Image>() is { } image)
            image.Outline = line;
    }
}
