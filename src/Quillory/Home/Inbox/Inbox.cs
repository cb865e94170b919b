using Newtonsoft.Json;
using Quillory.Data;
using Quillory.Engine.Files;
using Quillory.Engine.Scenes;

namespace Quillory.Home;

/// <summary>The user's messages in one file, newest first. Nothing is kept in memory: every change reads the file and writes it anew.</summary>
public sealed class Inbox(FileWriter files, Log log)
{
    internal const string FileName = "inbox.json";

    /// <summary>What the file held before its readable part took its place.</summary>
    internal const string DamagedFileName = FileName + ".damaged";

    /// <summary>The ids of the messages that the user has thrown away, the latest last: their senders send them again.</summary>
    internal const string DeletedFileName = "inbox.deleted.json";

    /// <summary>Far more than are ever sent at a time.</summary>
    private const int MostDeleted = 1000;

    private static readonly JsonSerializerSettings Format = new()
    {
        DateParseHandling = DateParseHandling.None,
        DateTimeZoneHandling = DateTimeZoneHandling.Local,
        MetadataPropertyHandling = MetadataPropertyHandling.Ignore,
    };

    /// <summary>The readable messages; none at worst.</summary>
    public List<MessageData> Load() => Read()?.Messages ?? [];

    public bool HasUnreadMessage() => Load().Exists(message => !message.Read);
    public bool HasMessages() => Load().Count > 0;

    public void AddMessage(MessageData message) => Change(messages =>
    {
        messages.Insert(0, message);
        return true;
    });

    /// <summary>Puts the message on top, in the place of the one with the same id.</summary>
    public void Replace(MessageData message) => Change(messages =>
    {
        messages.RemoveAll(old => old.Id == message.Id);
        messages.Insert(0, message);
        return true;
    });

    /// <summary>For good.</summary>
    public void Delete(string id) => Change(messages =>
    {
        if (FindById(messages, id) is not { } message)
            return false;
        // Before the message goes: after a crash in between it is still there, and doesn't come back later.
        files.Write(DeletedFileName, JsonConvert.SerializeObject(Deleted().Where(other => other != id).Append(id).TakeLast(MostDeleted)) + "\n", LogFault);
        return messages.Remove(message);
    });

    /// <summary>The message is here, or was until the user deleted it.</summary>
    public bool HasHad(string id) => FindById(Load(), id) is not null || Deleted().Contains(id);

    public static MessageData? FindById(List<MessageData> messages, string id) => messages.Find(message => message.Id == id);

    public void SetRead(string id, bool value) => ChangeOne(id, message => message.Read = value);
    public void ToggleRead(string id) => ChangeOne(id, message => message.Read = !message.Read);

    public void MarkAllRead() => Change(messages =>
    {
        messages.ForEach(message => message.Read = true);
        return true;
    });

    /// <summary>Gives the message with the same id these texts.</summary>
    /// <returns>Whether it had others.</returns>
    public bool Reword(MessageData now)
    {
        return Change(messages =>
        {
            if (FindById(messages, now.Id) is not { } old || TextsOf(old) == TextsOf(now))
                return false;
            (old.MessageTitle, old.MessageBody, old.ActionButton, old.ActionLink) = TextsOf(now);
            return true;
        });

        static (string?, string?, string?, string?) TextsOf(MessageData message) => (message.MessageTitle, message.MessageBody, message.ActionButton, message.ActionLink);
    }

    /// <summary>As on a new device: every message may come again.</summary>
    public void DeleteAll()
    {
        Persist([]);
        files.Delete(DeletedFileName, LogFault);
    }

    public void Persist(List<MessageData> messages) =>
        files.Write(FileName, JsonConvert.SerializeObject(messages, Format) + "\n", LogFault);

    private List<string> Deleted()
    {
        try
        {
            return files.Has(DeletedFileName) ? JsonConvert.DeserializeObject<List<string>>(files.ReadText(DeletedFileName)) ?? [] : [];
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or JsonException)
        {
            log.Error(fault.Message);
            return [];
        }
    }

    private void ChangeOne(string id, Action<MessageData> change) => Change(messages =>
    {
        if (FindById(messages, id) is not { } message)
            return false;
        change(message);
        return true;
    });

    /// <param name="change">Tells whether there is anything to write.</param>
    /// <returns>Whether there was.</returns>
    private bool Change(Func<List<MessageData>, bool> change)
    {
        // A file that can't be read now may be readable again later: writing would lose what it holds.
        if (Read() is not { } content || !change(content.Messages))
            return false;
        if (content.DamagedText is { } text)
            files.Write(DamagedFileName, text, LogFault);
        Persist(content.Messages);
        return true;
    }

    private void LogFault(Exception fault) => log.Error($"[Inbox] Can't save file to local storage: {fault.Message}");

    private Content? Read()
    {
        string text;
        try
        {
            if (!files.Has(FileName))
                return new([], null);
            text = files.ReadText(FileName);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            log.Error(fault.Message);
            return null;
        }
        return Parse(text);
    }

    private Content Parse(string text)
    {
        var isDamaged = false;
        var lenient = new JsonSerializerSettings(Format)
        {
            Error = (_, error) =>
            {
                log.Information(error.ErrorContext.Error.Message);
                error.ErrorContext.Handled = isDamaged = true;
            },
        };
        List<MessageData?>? messages = null;
        try
        {
            messages = JsonConvert.DeserializeObject<List<MessageData?>>(text, lenient);
        }
        catch (JsonException fault)
        {
            log.Error(fault.Message);
            isDamaged = true;
        }
        return new([.. (messages ?? []).OfType<MessageData>().Where(message => message.Id is not null)], isDamaged ? text : null);
    }

    /// <param name="DamagedText">The whole file, when not all of it could be read.</param>
    private sealed record Content(List<MessageData> Messages, string? DamagedText);
}
