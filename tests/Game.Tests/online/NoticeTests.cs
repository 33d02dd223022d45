/*
 * Feeds server answers into the game's news and link code and reads back what the player would
 * get: stored preferences, plain text, rows of the title menu, addresses handed to the browser.
 * Two tests play the real title in a hidden host against a LocalServer, stepping frames by hand
 * until an answer has arrived. Preferences, Device.Browser and the settings in
 * MiscAssetDescAccessor.Desc are static, so addresses are written straight into them while the
 * game runs, and a replaced browser is put back within the test. Rows gives the title's current
 * commands in order, which is how the tests see whether a link is offered.
 */
using System.Fade;
using Engine;
using Misc;
using Vorn.Defaine;
using Vorn.Systems.Network;
using Vorn.UI.KeyInput;

namespace Vorn.Tests;

/// <summary>News and links at the title: only where there are addresses, and nothing from outside is trusted.</summary>
[Trait("Speed", "Slow")]
public sealed class NoticeTests
{
    [Fact]
    public void Newer_news_open_by_themselves_once()
    {
        // The host has to exist first, since the callback writes to the preferences it provides.
        using var host = new Host(new() { Hidden = true });
        string Take(string text, int status = 200)
        {
            // No request is sent: the callback gets a made-up answer, and the address plays no
            // part.
            new GetPontivInfomation("https://example.com/info").ResponseCallback(new(status, text));
            // The "-" tells a key that was never written from one that holds an empty text.
            string Of(string key) => Preferences.Get(key, "-");
            return $"{Of("AutoInfomation")} {Of("InfomationNumber")} {Of("InfomationLanguge")} {Of("InfomationUpdate")}";
        }
        // The last language holds markup and is dropped, so the stored list ends after "fr,".
        string news = """{"info_no":3,"update":"5","lang":["en","fr","<b>"]}""";
        Assert.Equal("0 - - -", Take(""));
        Assert.Equal("-", Preferences.Get("InfomationLastDate", "-")); // to be asked again at the next start
        Assert.Equal("1 3 en,fr, 5", Take(news));
        // The same update a second time sets the opening flag back to 0 and keeps the rest.
        Assert.Equal("0 3 en,fr, 5", Take(news));
        Assert.Equal("0 3 en,fr, 5", Take("<html>"));
        // With status 500 even a well-formed body changes nothing: update 9 is not stored and 5
        // remains.
        Assert.Equal("0 3 en,fr, 5", Take(news.Replace("5", "9"), 500));
        // Number 0 with the new update 6 means there is no news: number and update are stored, the
        // languages stay, and nothing opens.
        Assert.Equal("0 0 en,fr, 6", Take(news.Replace("5", "6").Replace("3", "0")));
        Assert.Equal("1 4 de, 7", Take("""{"info_no":4,"update":"7","lang":["de",null]}"""));
    }

    /// <summary>
    /// Tags are removed before entities are decoded, so "&amp;lt;b&amp;gt;" survives as the visible
    /// text "&lt;b&gt;". Scripts, styles and remarks vanish with their content, in capitals too,
    /// and a script that is never closed swallows the rest. A br gives one line break, while a
    /// heading followed by a paragraph gives an empty line between them.
    /// </summary>
    [Theory]
    [InlineData(
        "<html><head><title>x</title></head><body><h1>A <b>storm</b></h1>\r\n<p>Ships&nbsp;stay &amp; wait.</p></body>",
        "A storm\n\nShips stay & wait."
    )]
    [InlineData("One<script>alert('<p>')</script><!-- <p> --> two<br/>three<STYLE>p{}</STYLE>", "One two\nthree")]
    [InlineData("&lt;b&gt;<a href='file:///x'>here</a>\u0007<p", "<b>here")]
    [InlineData("end<script>never closed", "end")]
    public void Of_a_page_only_the_words_are_taken(string page, string text) => Assert.Equal(text, NoticePage.TextOf(page));

    /// <summary>
    /// Of these five only the https address may pass; plain http, files, the custom scheme and the
    /// empty text are refused.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/a?b=c", true)]
    [InlineData("http://example.com/", false)]
    [InlineData("file:///usr/bin/env", false)]
    [InlineData("vorn://start", false)]
    [InlineData("", false)]
    public void Only_safe_addresses_go_to_the_browser(string address, bool isOpened)
    {
        var browser = Device.Browser;
        List<string> opened = [];
        Device.Browser = a =>
        {
            // Recording the call shows that a refused address never reaches the browser, which the
            // return value of Open alone would not tell.
            opened.Add(a);
            return true;
        };
        Assert.Equal(isOpened, Device.Open(address));
        Device.Browser = browser;
        Assert.Equal(isOpened ? [address] : [], opened);
    }

    static TitleCommandId[] Rows
    {
        // The rows come in the order Gather finds them, and the tests compare that order as well.
        // The title menu has to exist already, or reading this throws.
        get
        {
            List<TitleCommandId> rows = [];
            foreach (var row in Scenes.Any<TitleMenuCommandController>()!.Node.Gather<TitleCommandContentView>())
                rows.Add(row.CommandId);
            return [.. rows];
        }
    }

    [Fact]
    public void The_title_leads_only_where_there_are_addresses()
    {
        // Paths other than these two get a 404, so a wrongly built address shows up as missing
        // news or a missing text.
        using var server = new LocalServer(r =>
            r.RawUrl switch
            {
                "/info/mv_hv5_information.json" => """{"info_no":3,"update":"5","lang":["en"]}""",
                "/detail/3?type=1&device=sp&lang=en&link=no" => "<p>The ferry sails again.</p>",
                _ => null,
            }
        );
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });
        host.Until(() => Scenes.Any<TitleWindowController>() != null && FadeManager.Instance!.IsFadeFinish(), 20);
        // Three frames after each key let the menu react before the next key arrives.
        void Press(params Key[] keys)
        {
            foreach (var key in keys)
            {
                host.Tap(key);
                host.Step(3);
            }
        }
        host.Step(30);
        // At this point the settings do not yet name the server; the empty list checked further
        // down shows that this call did not reach it.
        Notice.Ask();
        Press(Key.Z);
        Assert.Equal([TitleCommandId.LoadGame, TitleCommandId.NewGame, TitleCommandId.Extra, TitleCommandId.Option], Rows);
        Press(Key.UpArrow, Key.UpArrow, Key.Z);
        Assert.Equal([TitleCommandId.Config, TitleCommandId.License, TitleCommandId.Back], Rows);
        Press(Key.X);

        // The settings are changed while the title is open, and the menu opened next already shows
        // the Web row. The companion address is plain http, and the list of links below has no row
        // for it.
        var online = MiscAssetDescAccessor.Desc!.online;
        (online.notice_folder, online.notice_pages) = (server.Address + "info", server.Address + "detail/");
        (online.service, online.privacy_policy.other, online.companion.other) = (
            "https://example.com/shore",
            "https://example.com/p",
            "http://x"
        );
        Assert.Empty(server.Asked);
        Notice.Ask();
        // The answer comes over a real connection on another thread, so frames alternate with
        // short sleeps, for about ten seconds at the least before giving up.
        for (int i = 0; i < 1000 && !Notice.IsThere; i++, Thread.Sleep(10))
            host.Step();
        Notice.Ask(); // not again on the same day
        Press(Key.Z);
        Assert.Equal([TitleCommandId.Config, TitleCommandId.Web, TitleCommandId.License, TitleCommandId.Back], Rows);
        Press(Key.DownArrow, Key.Z);
        Assert.Equal([TitleCommandId.Service, TitleCommandId.PrivacyPolicy, TitleCommandId.SettingConfigBack], Rows);
        var browser = Device.Browser;
        string opened = "";
        // The assignment is also the result: the address is kept, and true is returned unless it
        // is empty.
        Device.Browser = address => (opened = address) != "";
        Press(Key.Z);
        Device.Browser = browser;
        Assert.Equal("https://example.com/shore", opened);

        // Two steps back leave the links and then the options; News is the row below Option.
        Press(Key.X, Key.X, Key.DownArrow);
        // The cursor sits somewhere beneath the row it marks, so the row is looked up among the
        // nodes above it.
        Assert.Equal(TitleCommandId.News, Scenes.Any<Vorn.UI.Cursor>()!.Node.Above<TitleCommandContentView>()?.CommandId);
        Press(Key.Z);
        var window = Scenes.Any<ReadingWindow>()!;
        for (int i = 0; i < 1000 && !Reads("The ferry sails again."); i++, Thread.Sleep(10))
            host.Step();
        Assert.True(Reads("The ferry sails again."));
        Press(Key.X);
        Assert.Contains(TitleCommandId.News, Rows);
        // Three calls of Ask led to one request for the information. The page's address carries
        // the number 3 from that answer.
        Assert.Equal(["/info/mv_hv5_information.json", "/detail/3?type=1&device=sp&lang=en&link=no"], server.Asked);

        // The label has to match the whole text, so leftover markup would fail here.
        bool Reads(string text) => window.Node.Gather<Label>().Find(l => l.Text == text) is not null;
    }

    [Fact]
    public void Where_no_demo_plays_new_news_come_before_the_title()
    {
        using var server = new LocalServer(_ => "<p>Fair winds.</p>");
        using var host = new Host(UnwrittenShore.Options with { Hidden = true, Size = (1280, 720) });
        host.Until(() => MiscAssetDescAccessor.Desc is not null, 20);
        var settings = MiscAssetDescAccessor.Desc!;
        // This has to be emptied before the title appears, so that no demo is made; the
        // Assert.Null below confirms it.
        settings.advertisement_demo_initializer = "";
        host.Until(() => Scenes.Any<TitleWindowController>() is not null, 20);
        Assert.Null(MiscAssetDescAccessor.Instance.AdvertisementDemo);
        settings.online.notice_pages = server.Address;
        // The news are put in by hand, so the server is only needed for the page itself.
        new GetPontivInfomation("").ResponseCallback(new(200, """{"info_no":3,"update":"5","lang":["en"]}"""));
        // In the first pass the window has to be open, and X closes it. In the second it must not
        // be running, so news that opened again would let the wait run out.
        for (int i = 0; i < 2; i++) // once
        {
            host.Until(() => Scenes.Any<ReadingWindow>() is { IsRunning: true } == (i == 0) && FadeManager.Instance!.IsFadeFinish(), 20);
            host.Step(30);
            host.Tap(Key.X);
            host.Step(30);
        }
        Assert.Equal(
            [TitleCommandId.LoadGame, TitleCommandId.NewGame, TitleCommandId.Extra, TitleCommandId.Option, TitleCommandId.News],
            Rows
        );
    }
}
