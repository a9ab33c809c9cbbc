using System.Collections;
using System.Data.Common;
using System.Globalization;

namespace Mercavia.Services;

/// <summary>
/// All SQL of the backend goes through here, inside the transaction of one request. Statements are written as
/// <c>$"select … where id = {id}"</c>: every hole becomes a parameter, never text; a list in a hole becomes <c>(a, b, c)</c>, for
/// <c>in</c>. The same statements run on SQLite and PostgreSQL, so keep to what both know. Times are written and read as
/// <see cref="DateTime"/> in UTC, and stored in milliseconds.
/// </summary>
abstract class Database
{
    /// <summary>Whether the request has written anything.</summary>
    public bool HasChanged { get; protected set; }

    /// <summary>Whether what the request has written is dropped in the end.</summary>
    public bool IsUndone { get; private set; }

    /// <summary>Drops everything that this request has written, when it ends.</summary>
    public void Undo() => IsUndone = true;

    /// <summary>Runs a statement and tells how many rows it changed.</summary>
    public int Run(FormattableString sql) => Execute(sql, Write);

    /// <summary>Runs a statement whose outcome nobody asks for. It may travel together with the next one.</summary>
    public void Note(FormattableString sql) => Execute(sql, WriteLater);

    /// <summary>
    /// Reads rows as texts, numbers, times or records: the columns fill the parameters of the record's constructor, in their order.
    /// Also for statements that write and end in <c>returning</c>.
    /// </summary>
    public List<T> Rows<T>(FormattableString sql) => Execute(sql, (text, values) =>
        {
            using var reader = Read(text, values);
            var rows = new List<T>();
            while (reader.Read())
                rows.Add(RowReader<T>.Read(reader));
            return rows;
        });

    /// <summary>The first row, or null (0 for a number) when there is none.</summary>
    public T? First<T>(FormattableString sql) => Rows<T>(sql).FirstOrDefault();

    /// <summary>Runs a text with parameters $1, $2 and so on, and counts the rows that it changed.</summary>
    protected abstract int Write(string sql, List<object> values);

    /// <inheritdoc cref="Note"/>
    protected virtual int WriteLater(string sql, List<object> values) => Write(sql, values);

    protected abstract DbDataReader Read(string sql, List<object> values);

    protected abstract StoreException Explain(DbException e);

    protected void Start()
    {
        HasChanged = false;
        IsUndone = false;
    }

    T Execute<T>(FormattableString sql, Func<string, List<object>, T> execute)
    {
        var values = new List<object>();
        var names = new object[sql.ArgumentCount];
        for (var i = 0; i < names.Length; i++)
            names[i] = sql.GetArgument(i) is IEnumerable list and not (string or byte[])
                ? $"({string.Join(", ", list.Cast<object?>().Select(Add).DefaultIfEmpty("null"))})"
                : Add(sql.GetArgument(i));
        string Add(object? value)
        {
            values.Add(Convert(value));
            return "$" + values.Count.ToString(CultureInfo.InvariantCulture);
        }

        var text = names.Length == 0 ? sql.Format.Replace("{{", "{").Replace("}}", "}") : string.Format(sql.Format, names);
        HasChanged |= !text.AsSpan().TrimStart().StartsWith("select", StringComparison.Ordinal);
        try
        {
            return execute(text, values);
        }
        catch (DbException e)
        {
            throw Explain(e);
        }
    }

    static object Convert(object? value) =>
        value switch
        {
            null => DBNull.Value,
            // PostgreSQL can't hold it, and nobody means it.
            string text when text.Contains('\0') => throw new BackendException(
                BackendErrorCode.InvalidRequest,
                "A text has a forbidden character."
            ),
            string or byte[] or long => value,
            DateTime time => new DateTimeOffset(DateTime.SpecifyKind(time, DateTimeKind.Utc)).ToUnixTimeMilliseconds(),
            bool or int or uint or short or byte or Enum => System.Convert.ToInt64(value, CultureInfo.InvariantCulture),
            _ => throw new ArgumentException($"The store has no column for {value.GetType()}."),
        };
}
