/*
 * Drives the page of one way to play: it connects the taps, shows the chosen picture large and
 * moves on to the other ways. Built subscribes to the nodes that Layout has made, so it needs them
 * to exist. Opening the page and tapping a thumbnail both end in Choose, which keeps frames and
 * large picture in step.
 */
using Quillory.Data;
using Quillory.Engine.Drawing;
using Quillory.Shell;

namespace Quillory.Home;

/// <summary>One of the four ways to play: pictures, and what it takes.</summary>
/// <param name="way">Names its terms and pictures.</param>
public abstract partial class WaysToPlayView(string way) : HomeBaseView
{
    /// <summary>
    /// Sets the number of thumbnails and so the pictures that must exist, numbered from 1. It can't
    /// be 0, as the first thumbnail is chosen whenever the page appears.
    /// </summary>
    private const int Pages = 3;

    private List<UIThumbnail> thumbnails = [];

    protected override TabMenu.Tab Tab => TabMenu.Tab.WAYS_TO_PLAY;

    protected override void Built()
    {
        linkOpener.OnTapped += link =>
        {
            if (link is not null)
                OnSelected(link);
        };
        foreach (var thumbnail in thumbnails)
            thumbnail.OnTapped += OnThumbnailTapped;
    }

    public override void ViewWillAppear(UIView? sourceView)
    {
        base.ViewWillAppear(sourceView);
        // Each appearance starts at the first picture again, without the tap sound.
        Choose(thumbnails[0]);
    }

    private void OnThumbnailTapped(UIThumbnail thumbnail)
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        Choose(thumbnail);
    }

    private void Choose(UIThumbnail chosen)
    {
        foreach (var thumbnail in thumbnails)
            thumbnail.SetState(thumbnail == chosen);
        mainImage.Picture = chosen.Sprite;
        // Starts the new picture faint, so that the change is seen as a short fade.
        mainImage.Alpha = 0.3f;
        mainImage.FadeTo(1, 0.2f);
    }

    /// <summary>
    /// The way is lowered for the file name: "TV" and page 1 give "ways/tv1.webp".
    /// </summary>
    private IDrawable? PictureOf(int page) => Pictures[$"ways/{way.ToLowerInvariant()}{page}.webp"];

    public void ButtonTVPlayTapped() => Turn<TVPlayView>();
    public void ButtonTablePlayTapped() => Turn<TablePlayView>();
    public void ButtonRemotePlayTapped() => Turn<RemotePlayView>();
    public void ButtonTravelPlayTapped() => Turn<TravelPlayView>();

    private void Turn<T>() where T : UIView
    {
        PlaySound(Constants.SFX_BUTTONTAP);
        MoveTo<T>();
    }
}

/// <summary>
/// The word given here picks the terms, the pictures and the marked tab, so it has to agree with
/// all three.
/// </summary>
public sealed class TVPlayView() : WaysToPlayView("TV");
public sealed class TablePlayView() : WaysToPlayView("Table");
public sealed class RemotePlayView() : WaysToPlayView("Remote");
public sealed class TravelPlayView() : WaysToPlayView("Travel");
