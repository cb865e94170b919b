/*
 * Fetches a PDF or takes its bytes, turns its pages into pictures and stacks them in a scrolling
 * column. Load ends in the public Show, which has Render run by the Worker; the private Show then
 * places the pages and raises OnLoaded. Both ways in begin with Close, and a Lifetime per load
 * lets a late result be recognised and dropped. Scrolling leads to FindPage, which reports a
 * change of page.
 */
using PDFtoImage;
using Quillory.Backend;
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;
using Quillory.Engine.Scenes;
using SkiaSharp;

namespace Quillory.Shell;

/// <summary>Shows a document of the storage host, page below page, as wide as there is room.</summary>
public sealed class PdfViewer : Node
{
    /// <summary>
    /// Pixels across a rendered page, whatever the width of the view; the height follows from the
    /// page's proportions.
    /// </summary>
    private const int PageWidth = 1400;
    private const int MostPages = 30;

    private readonly Column pages;
    private readonly ScrollView scroll;
    /// <summary>
    /// Owned by the viewer: the Image nodes merely show them, so they are disposed here, in Close
    /// and in OnDestroyed.
    /// </summary>
    private readonly List<Picture> pictures = [];
    private Lifetime? loading;

    /// <summary>
    /// The page reported last. Close sets it back to 0 without raising OnPageChanged.
    /// </summary>
    private int currentPage;

    public PdfViewer()
    {
        scroll = Add(new ScrollView(pages = new Column(24)));
        scroll.OnScrolled += FindPage;
    }

    /// <summary>The address of the document that was asked for last.</summary>
    public string FilePath { get; private set; } = "";

    public event Action? OnLoaded;
    public event Action? OnLoadFailed;

    /// <summary>The page before and the one that fills most of the view now, from 0.</summary>
    public event Action<int, int>? OnPageChanged;

    /// <param name="page">The page to open at, from 0.</param>
    public void Load(string address, int page = 0)
    {
        Close();
        FilePath = address;
        // On success the public Show calls Close again, which releases this lifetime and makes way
        // for the one of the rendering.
        Scene.Get<IHttp>().Send(HttpCall.Get(address), loading = Life.Own(new Lifetime(Scene)), call =>
        {
            if (call.Reply.IsSuccess)
                Show(call.Reply.Body, page);
            else
                Fail(call.Reply.Error);
        });
    }

    /// <summary>The same for a document that is here already.</summary>
    public void Show(byte[] document, int page = 0)
    {
        Close();
        // Kept in a local, too, because a later load may have replaced the field by the time the
        // pages are ready.
        var owner = loading = Life.Own(new Lifetime(Scene));
        Scene.Get<Worker>().Run(() => Render(document), rendered => Show(rendered, page, owner));
    }

    /// <summary>Ends a load, too: neither event comes after this.</summary>
    public void Close()
    {
        if (loading is not null)
            Life.Release(loading);
        (loading, currentPage) = (null, 0);
        // The nodes go before the pictures that they draw.
        pages.DestroyChildren();
        pictures.ForEach(picture => picture.Dispose());
        pictures.Clear();
    }

    protected override void OnDestroyed() => pictures.ForEach(picture => picture.Dispose());

    /// <summary>
    /// Static, so it touches no node or field while the Worker runs it. Gives either the pages and
    /// no error, or an error and an empty list.
    /// </summary>
    private static (List<Picture> Pages, string? Error) Render(byte[] document)
    {
        var rendered = new List<Picture>();
        if (!OperatingSystem.IsLinux() && !OperatingSystem.IsWindows() && !OperatingSystem.IsMacOS())
            return (rendered, "This system can't show documents.");
        try
        {
            // A document of 45 pages is cut to 30; the range ..count leaves out its end, so it
            // stands for pages 0 to 29.
            var count = Math.Min(Conversion.GetPageCount(document), MostPages);
            foreach (var bitmap in Conversion.ToImages(document, ..count, options: new RenderOptions(Width: PageWidth, WithAspectRatio: true)))
                using (bitmap)
                    rendered.Add(new PixelPicture(SKImage.FromBitmap(bitmap)));
            return (rendered, null);
        }
        // Whatever the document holds: without it there is nothing to show, and the app goes on.
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            // A fault at the fourth page would otherwise leave the first three without an owner.
            rendered.ForEach(picture => picture.Dispose());
            return ([], fault.Message);
        }
    }

    private void Show((List<Picture> Pages, string? Error) rendered, int page, Lifetime owner)
    {
        // Closed or replaced while it was rendered: the pages never reached the list, so they are
        // disposed here, and no event is raised.
        if (owner.HasEnded)
        {
            rendered.Pages.ForEach(picture => picture.Dispose());
            return;
        }
        if (rendered.Error is { } error)
        {
            Fail(error);
            return;
        }
        pictures.AddRange(rendered.Pages);
        foreach (var picture in pictures)
            pages.Add(new Image(picture)).High(Width * picture.Size.Height / picture.Size.Width);
        // ScrollTo needs the places of the pages that were added just now. A page number outside
        // the document leaves the view at the start.
        pages.LayoutNow();
        scroll.NormalisedPosition = 0;
        if (page > 0 && page < pages.Children.Count)
            scroll.ScrollTo(pages.Children[page], seconds: 0, room: 0);
        OnLoaded?.Invoke();
    }

    /// <summary>
    /// Finds the page under the middle of the view by adding up heights and gaps. With pages of 976
    /// and a gap of 24, a view 800 high scrolled by 600 has its middle at 1000, where page 1
    /// begins. The last page takes whatever lies beyond.
    /// </summary>
    private void FindPage()
    {
        var middle = scroll.Offset.Y + Height / 2;
        var page = 0;
        for (var top = 0f; page < pages.Children.Count - 1 && (top += pages.Children[page].Height + pages.Gap) <= middle;)
            page++;
        if (page == currentPage || pages.Children.Count == 0)
            return;
        var before = currentPage;
        // Stored before the event, so a listener that scrolls is compared with the new page.
        currentPage = page;
        OnPageChanged?.Invoke(before, page);
    }

    private void Fail(string error)
    {
        Scene.Log.Warning($"[PdfViewer] {error}");
        OnLoadFailed?.Invoke();
    }
}
