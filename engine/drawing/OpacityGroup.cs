namespace Mercavia.Engine;

/// <summary>Fades, disables or opens to clicks everything below its object together.</summary>
public sealed class OpacityGroup : Component
{
    float _opacity = 1;
    bool _controlsAnswer = true;

    public float Opacity
    {
        get => _opacity;
        set
        {
            if (_opacity == value)
                return;
            _opacity = value;
            World.Drawing.Changed();
        }
    }

    /// <summary>Whether the controls below answer.</summary>
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            UpdateControls();
        }
    } = true;

    /// <summary>The controls below keep their looks but do nothing any more: a window that is leaving.</summary>
    public bool Frozen { get; set; }

    /// <summary>Whether what lies below stops a pointer at all.</summary>
    public bool TakesHits { get; set; } = true;

    protected override void OnEnable()
    {
        World.Drawing.OrderChanged();
        UpdateControls();
    }

    protected override void OnDisable()
    {
        World.Drawing.OrderChanged();
        UpdateControls();
    }

    void UpdateControls()
    {
        if (_controlsAnswer == (Interactable || !ActiveAndEnabled))
            return;
        _controlsAnswer = !_controlsAnswer;
        foreach (var control in Object.GetAllInChildren<Selectable>())
            control.UpdateState();
    }
}
