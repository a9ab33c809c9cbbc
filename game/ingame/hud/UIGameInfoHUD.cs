using Mercavia.Engine;

namespace Mercavia;

/// <summary>A line at the foot of the screen.</summary>
public sealed partial class UIGameInfoHUD : BaseView
{
    Text _version = null!,
        _tableInfo = null!;

    public void ShowVersion(string version) => _version.Content = version;

    public void ShowTableInfo(string info) => _tableInfo.Content = info;
}
