using Mercavia.Engine;

namespace Mercavia;

/// <summary>Pages behind tabs.</summary>
public static class TabsExtensions
{
    /// <summary>Shows the page of the chosen tab and hides the others, from now on.</summary>
    public static Tabs Turn(this Tabs tabs, params SceneObject[] pages)
    {
        void Show(int chosen)
        {
            for (int i = 0; i < pages.Length; i++)
                pages[i].Active = i == chosen;
        }
        tabs.Changed.Keep(Show);
        Show(tabs.Selected);
        return tabs;
    }

    /// <summary>Chooses the next page, and the first one after the last.</summary>
    public static void SwitchNext(this Tabs tabs)
    {
        if (tabs.Count > 0)
            tabs.Selected = (tabs.Selected + 1) % tabs.Count;
    }
}
