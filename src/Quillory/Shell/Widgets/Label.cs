/*
 * Keeps a term and shows its text from Localisation, looking it up again when the term is set or
 * the language changes.
 */
using Quillory.Engine.Drawing;
using Quillory.Engine.Files;
using Quillory.Engine.Nodes;

namespace Quillory.Shell;

/// <summary>A text that stands in the language table: it follows the language of the device.</summary>
public sealed class Label : Text
{
    private readonly Localisation localisation;
    private string term;

    public Label(TextStyle style, string term = "") : base(style)
    {
        localisation = Scene.Get<Localisation>();
        this.term = term;
        // Hands over both subscribing and unsubscribing, so that Life can undo the first with the
        // second.
        Life.Hear(Translate, heard => localisation.LanguageChanged += heard, heard => localisation.LanguageChanged -= heard);
        Translate();
    }

    public string Term
    {
        get => term;
        set
        {
            term = value;
            Translate();
        }
    }

    /// <summary>
    /// An empty term gives an empty text without a lookup.
    /// </summary>
    private void Translate() => Value = term.Length > 0 ? localisation.Text(term) : "";
}
