namespace Mercavia;

/// <summary>Who leads: in chips and in stardust this month, and today.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndLeaderBoard)]
public sealed class UILeaderboardController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    /// <summary>The page that was open last.</summary>
    int _tab;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        // Whoever comes from a match, or has just got something, looks for his new place.
        LeaderboardService.Forget();
        var view = CreateView<UILeaderboard>(binder, WindowNames.UILeaderboard, GUILayer.Windows);
        IConcreteLeaderboardController[] pages =
        [
            new ChipsLeaderboardController(Context, view.Chips),
            new StardustLeaderboardController(Context, view.Stardust),
            new DailyLeaderboardController(Context, view.Daily),
        ];
        foreach (var page in pages)
            AtClose(page.Release);
        void Show(int tab)
        {
            foreach (var (i, page) in pages.Index())
                if (i != tab)
                    page.Hide();
            pages[tab].Show();
            _tab = tab;
        }
        view.Tabs.SetSilently(_tab);
        Show(_tab);
        view.Tabs.Changed.Add(Show);
        void OnLanguageChange(LanguageInfo language) => pages[_tab].Refresh();
        void OnAvatarOptionsChanged(object? sender, bool isHide) => pages[_tab].Refresh();
        Localization.OnLanguageChange += OnLanguageChange;
        Variables.AvatarOptionsChanged += OnAvatarOptionsChanged;
        AtClose(() =>
        {
            Localization.OnLanguageChange -= OnLanguageChange;
            Variables.AvatarOptionsChanged -= OnAvatarOptionsChanged;
        });
    }
}
