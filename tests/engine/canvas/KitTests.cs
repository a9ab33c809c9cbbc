/*
 * Builds the ready-made parts of the interface and checks their looks, sizes and behaviour over
 * time. Build makes them inside a template with a canvas of its own, instantiates it in the shared
 * world and lets half a second pass, so entrances and layout have had time before a test looks.
 * What a test builds stays in the world until Dispose, so several builds stand there together.
 * Live moves time on by hand; nothing moves between two calls of it. Every line of the log is
 * kept, whatever its kind, for the test that demands silence.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public sealed class KitTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Width = 1280, Height = 720 });
    readonly List<string> _log = new();

    /// <summary>
    /// The stack goes along with the message so that a failing test shows where the complaint came
    /// from.
    /// </summary>
    public KitTests() => _world.Log.Written += line => _log.Add(line.Message + line.Stack);

    public void Dispose() => _world.Dispose();

    /// <summary>Builds as templates do: asleep, under a canvas, woken when complete.</summary>
    T Build<T>(Func<SceneObject, T> build)
    {
        // The template's function fills this in while Instantiate runs, hence the captured
        // variable instead of a return value.
        T made = default!;
        _world.Do(() => new Template("Test", root =>
            {
                root.Add<Canvas>();
                made = build(root);
            }).Instantiate(_world));
        Live(.5);
        return made;
    }

    /// <summary>
    /// Small steps rather than one long one, so that delays and movements pass through their
    /// frames; .3 seconds are about 15 of them.
    /// </summary>
    void Live(double seconds)
    {
        for (double time = 0; time < seconds; time += .02)
            _world.Step(.02);
    }

    [Fact]
    public void Everything_can_be_built_in_a_template_and_lives_without_complaint()
    {
        // The parts are put together with their less usual settings as well, such as a price that
        // is too dear or a counter that is full. The 0 at the end only satisfies Build, which
        // wants a result.
        Build(root =>
        {
            Kit.Sea(root);
            Kit.Veil(root);
            var body = Kit.Window(root, "Title", 900, 600).Body;
            Kit.Dialog(root, Emoji.Trophy, "Title", "Words").Answer(Glaze.Sun, "Yes");
            Kit.Button(body, Glaze.Sun, "Play", Symbol.PlayFill).Badge.Content = "3";
            Kit.IconButton(body, Glaze.Night, Symbol.XBold);
            Kit.ArtButton(body, Emoji.Trophy, "Cups");
            Kit.Banner(body, Glaze.Sea, Emoji.Trophy, "Cups", "All of them");
            Kit.Toggle(body, on: true);
            Kit.Slider<Slider>(body, 0, 10, 5);
            Kit.Progress(body, Glaze.Leaf, .5f).Caption.Content = "1 / 2";
            Kit.Tabs(body, "One", "Two").Selected = 1;
            Kit.Field(body, "Name", Symbol.MagnifyingGlassBold);
            Kit.DropDown(body, "One", "Two");
            var row = Kit.Row(Kit.Scroll(Kit.Hollow(body).Object).Content!.Object, "Name", "Line");
            Kit.Avatar(row.Before, Glaze.Leaf, Emoji.Panda);
            row.Chosen = true;
            Kit.Setting(body, "Sound", "How loud", Symbol.SpeakerHighFill);
            var item = Kit.Item(body, Glaze.Iris, Emoji.Unicorn, 4);
            (item.Count, item.Owned) = ("×12", true);
            Kit.Choice(body).Chosen = true;
            Kit.Sum(body, Symbol.CoinsFill, Glaze.Sun.Base, "Rent", "70 000");
            Kit.Pill(body, Emoji.Trophy, "340").Plus.Interactable = false;
            Kit.Card(body, "Gift", "A house").Show(Glaze.Leaf, Emoji.Crown);
            Kit.Tooltip(body, "Words that explain");
            var price = Kit.PriceButton(body, Glaze.Sea, "120", Emoji.Trophy);
            (price.Price.Old, price.Less.Content, price.TooDear) = ("150", "−20 %", true);
            Kit.PricePill(price.Object, "Free");
            Kit.Counter(body, 12, 3).Full = true;
            var way = Kit.Progress(body, Glaze.Sun, .5f);
            (way.Marks, way.Steps, way.Caption.Content) = ([.25f, 1], 4, "1 / 2");
            Kit.LetterField(body, "Write to us", 300);
            Kit.Divider(body);
            return 0;
        });
        // The picture is taken before the log is read, so that complaints from drawing count too.
        using var picture = Snapshot.Take(_world);
        Assert.True(_log.Count == 0, string.Join("\n", _log));
    }

    [Fact]
    public void A_button_tells_its_state_by_its_glaze_and_its_letters_stay_legible()
    {
        var button = Build(root => Kit.Button(root, Glaze.Sea, "Join"));
        // Setting the glaze for the chosen state changes nothing by itself; the caption takes its
        // colour only with Chosen.
        button.ChosenGlaze = Glaze.Sun;
        Assert.Equal(Glaze.Sea.Text, button.Caption.Color);
        button.Chosen = true;
        Assert.Equal(Glaze.Sun.Text, button.Caption.Color);
        // What was chosen is to be seen, also where nobody can change it.
        button.Interactable = false;
        Assert.Equal(Glaze.Sun.Text, button.Caption.Color);
        button.Chosen = false;
        // Locked and not chosen, it turns to slate. Chosen comes before locked, and locked before
        // the button's own glaze.
        Assert.Equal(Glaze.Slate.Text, button.Caption.Color);
        float face = button.Face.Rect.Position.Y;
        button.Interactable = true;
        // The events are handed over directly, with no pointer in the world. After .3 seconds the
        // face has sunk by 2 to 5; y points up, so the earlier position is the greater one.
        button.OnPointerEnter(new PointerEvent());
        button.OnPointerDown(new PointerEvent());
        Live(.3);
        Assert.InRange(face - button.Face.Rect.Position.Y, 2, 5);
    }

    [Fact]
    public void The_title_of_a_large_button_breaks_once_before_it_gets_small()
    {
        // Both are built without words and get the same ones in turn, so each text must also find
        // its way back from the size and the lines of the one before.
        var banner = Build(root => Kit.Banner(root, Glaze.Sun, Emoji.GameDie, "", default).Sized(592, 290));
        var title = banner.Object.GetAllInChildren<Text>().First();
        var button = Build(root => Kit.Button(root, Glaze.Sun, "").Sized(280, 112));
        foreach (var (words, lines) in new[] { ("Play solo", 1), ("Играть одному", 2), ("Tek başına oyna", 2), ("Грати наодинці", 2) })
        {
            title.Content = button.Caption.Content = words;
            Live(.1);
            // The number of lines is demanded of the banner's title only. The button may break as
            // it likes, as long as all its words fit in.
            Assert.Equal((lines, true), (title.LineCount, title.Layout.Complete));
            // Size is what is asked for and Scale what fitting makes of it; only the product is
            // the height of the letters one sees.
            Assert.InRange(title.Size * title.Layout.Scale, 48, 62);
            Assert.True(button.Caption.Layout.Complete);
            Assert.InRange(button.Caption.Size * button.Caption.Layout.Scale, 28, 42);
        }
    }

    [Fact]
    public void What_is_too_dear_looks_so_and_still_answers()
    {
        int clicks = 0;
        var button = Build(root => Kit.PriceButton(root, Glaze.Sea, "1 250 000", Emoji.Trophy));
        button.Clicked.Add(() => clicks++);
        // The text is found by its content, so exactly one text in the button may show the sum.
        var sum = button.Object.GetAllInChildren<Text>().Single(text => text.Content == button.Price.Sum);
        Assert.True(sum.Layout.Complete);
        Assert.Equal(Glaze.Sea.Text, sum.Color);
        button.TooDear = true;
        Assert.Equal(Glaze.Coral.Edge, sum.Color);
        // TooDear changes the colour, not the button: this click counts, and together with the one
        // at the end makes 2.
        button.Click();
        // Locked for another reason, it has nothing to say about money.
        button.Interactable = false;
        Assert.Equal(Glaze.Slate.Text, sum.Color);
        (button.Interactable, button.TooDear) = (true, false);
        Assert.Equal(Glaze.Sea.Text, sum.Color);
        button.Click();
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void A_dialog_grows_with_its_words_and_its_answers_share_the_width()
    {
        // Each call builds another dialog in the same world, alike but for the words, so that
        // heights can be compared.
        Dialog Ask(string words) =>
            Build(root =>
            {
                var dialog = Kit.Dialog(root, Emoji.Trophy, "Title", words);
                dialog.Answer(Glaze.Shell, "No");
                dialog.Answer(Glaze.Sun, "Yes");
                return dialog;
            });
        var small = Ask("Sure?");
        var large = Ask(string.Join(" ", Enumerable.Repeat("Are you quite sure?", 12)));
        Assert.True(large.Rect.Height > small.Rect.Height + 60);
        // A Scale of 1 shows that the dialog has made room by growing instead of shrinking its
        // letters.
        Assert.True(large.Words.Layout is { Complete: true, Scale: 1 });
        var answers = large.Object.GetAllInChildren<TileButton>().ToArray();
        Assert.Equal(answers[0].Rect.Width, answers[1].Rect.Width);
        // Two equal answers, the gutter between them and 72 beside them make up the whole width.
        Assert.Equal(Dialog.Width, answers[0].Rect.Width * 2 + Space.Gutter + 72, .5f);
    }

    [Fact]
    public void Tabs_tell_the_page_that_was_chosen_once()
    {
        var pages = new List<int>();
        var tabs = Build(root => Kit.Tabs(root, "One", "Two", "Three"));
        tabs.Changed.Add(pages.Add);
        tabs.Selected = 2;
        tabs.Selected = 2;
        // Submitting the first toggle goes the way of a key press and is told like a change from
        // code, while choosing page 2 again was not told.
        tabs.Object.GetAllInChildren<Toggle>().First().OnSubmit();
        Assert.Equal([2, 0], pages);
    }

    [Fact]
    public void More_tabs_than_there_is_room_for_scroll_to_the_one_that_is_chosen()
    {
        var tabs = Build(root => Kit.Tabs(root, "Chips", "Gold", "Boosters").Place(0, 0, 400, 68));
        Assert.False(tabs.Scrolls);
        // Three tabs fit into the 400; these three more make six, and the row has to scroll.
        foreach (string name in new[] { "Backgrounds", "Buildings", "Tickets" })
            tabs.Add(name);
        Assert.True(tabs.Scrolls);
        foreach (int page in new[] { 5, 2, 0 })
        {
            tabs.Selected = page;
            // Scrolling takes time, so the corners are read only after half a second. Corners 0
            // and 2 serve as the left and right edges, and both must lie within the row.
            Live(.5);
            var (tab, all) = (tabs[page].Toggle.Rect.WorldCorners, tabs.Rect.WorldCorners);
            Assert.InRange(tab[0].X, all[0].X, all[2].X);
            Assert.InRange(tab[2].X, all[0].X, all[2].X);
            // Lying in view is not enough; the toggle must also be open to being pressed.
            Assert.True(Reach.CanTake(tabs[page].Toggle));
        }
    }

    [Fact]
    public void Nobody_is_told_to_wait_for_what_comes_at_once_and_a_failure_can_be_tried_again()
    {
        SceneObject contents = null!;
        var placeholder = Build(root =>
        {
            contents = root.AddRect("Contents");
            var made = Kit.Placeholder(root, "Nothing yet", Emoji.Trophy);
            made.Contents = contents;
            return made;
        });
        bool IsWaiting() => placeholder.Object.GetInChildren<Spinner>() != null;
        // The wait is shown only after a delay, which lies between .3 and .5 seconds as the two
        // halves of this test show. Until then the contents stay where they are.
        placeholder.ShowLoading();
        Live(.3);
        Assert.True(contents.Active && !IsWaiting());
        // An answer in time calls the wait off. Without that the spinner would come up during the
        // next half second.
        placeholder.ShowEmpty(false);
        Live(.5);
        Assert.True(contents.Active && !IsWaiting());

        int tries = 0;
        placeholder.ShowLoading();
        Live(.5);
        Assert.True(!contents.Active && IsWaiting());
        // The button of the failure starts loading anew from within its own click, so the
        // placeholder has to bear being changed while it is answering.
        placeholder.ShowFailure("It broke", "Again", () =>
        {
            tries++;
            placeholder.ShowLoading();
        });
        Assert.False(IsWaiting());
        placeholder.Object.GetInChildren<TileButton>()!.Click();
        Live(.5);
        Assert.True(tries == 1 && IsWaiting());
        placeholder.ShowFailure("It is gone", "Again", static () => { });
        Assert.Contains("It is gone", placeholder.Object.GetAllInChildren<Text>().Select(text => text.Content));
        // The words given when it was built return, not those of the last failure.
        placeholder.ShowEmpty(true);
        Assert.Equal("Nothing yet", placeholder.Object.GetInChildren<Text>()!.Content);
    }

    [Fact]
    public void The_uppermost_window_keeps_its_veil_when_another_comes_below()
    {
        Entrance Open(int order) =>
            Build(root =>
            {
                // Each window has a canvas of its own, and its order, not the time of its
                // appearing, decides which is uppermost.
                root.Get<Canvas>()!.Order = order;
                var window = root.Add<Entrance>();
                window.Veil = Kit.Veil(root);
                return window;
            });
        var upper = Open(5);
        _world.Do(() => upper.Appear());
        Live(.5);
        var lower = Open(1);
        _world.Do(() => lower.Appear());
        Live(.5);
        // The lower window appeared later, yet its veil stays clear, so that two veils never
        // darken the view together. It takes over once the upper one has left.
        Assert.Equal((1, 0), (upper.Veil!.Opacity, lower.Veil!.Opacity));
        _world.Do(() => upper.Leave());
        Live(.5);
        Assert.Equal(1, lower.Veil.Opacity);
    }
}
