using System.Buffers;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Game.Core.Data.Saves;

/// <summary>
/// Reads and writes the JSON of save files and remote messages. It holds an object's public fields in the order of their
/// declaration, those of the base class last: renaming or moving a field changes the file. Numbers are also read from
/// texts and booleans, and lists keep what the constructor has put into them. Members that this version of the game does
/// not know are kept and written back.
/// </summary>
public static class SaveJson
{
    static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        ReadCommentHandling = JsonCommentHandling.Skip,   // messages are written by hand
        AllowTrailingCommas = true,
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepFieldsOnly, KeepUnknown } },
        Converters =
        {
            new Lenient<int>(static (writer, value) => writer.WriteNumberValue(value), Convert.ToInt32),
            new Lenient<long>(static (writer, value) => writer.WriteNumberValue(value), Convert.ToInt64),
            new Lenient<bool>(static (writer, value) => writer.WriteBooleanValue(value), Convert.ToBoolean),
            new Lenient<float>(WriteFraction, Convert.ToSingle),
            new Lenient<double>(WriteFraction, Convert.ToDouble),
        },
    };

    public static void Write<T>(IBufferWriter<byte> output, T value)
    {
        using var writer = new Utf8JsonWriter(output, new JsonWriterOptions { Encoder = options.Encoder, SkipValidation = true });
        JsonSerializer.Serialize(writer, value, options);
    }

    /// <summary>Throws if the text is no valid JSON or does not fit the type.</summary>
    public static T? Read<T>(ReadOnlySpan<byte> json) => JsonSerializer.Deserialize<T>(json, options);

    public static string ToText<T>(T value) => JsonSerializer.Serialize(value, options);
    public static T? FromText<T>(string json) => JsonSerializer.Deserialize<T>(json, options);

    /// <summary>Removes all properties of a type, so that only its fields are saved.</summary>
    static void KeepFieldsOnly(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        for (var i = type.Properties.Count - 1; i >= 0; i--)
            if (type.Properties[i].AttributeProvider is PropertyInfo) type.Properties.RemoveAt(i);
    }

    /// <summary>The members of each loaded object that this version of the game does not know.</summary>
    static readonly ConditionalWeakTable<object, Dictionary<string, JsonElement>> unknown = [];
    static volatile bool hasUnknown;   // avoids thousands of lookups in a large save

    /// <summary>Keeps unknown members of classes. For structs this is impossible, since each copy is another object.</summary>
    static void KeepUnknown(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object || type.Type.IsValueType) return;
        var rest = type.CreateJsonPropertyInfo(typeof(Dictionary<string, JsonElement>), " ");
        rest.IsExtensionData = true;
        rest.Get = static owner => hasUnknown && unknown.TryGetValue(owner, out var members) ? members : null;
        rest.Set = static (owner, members) =>
        {
            unknown.AddOrUpdate(owner, (Dictionary<string, JsonElement>)members!);
            hasUnknown = true;
        };
        type.Properties.Add(rest);
    }

    /// <summary>Writes whole numbers with a decimal, too: 12.0.</summary>
    static void WriteFraction<T>(Utf8JsonWriter writer, T value) where T : IUtf8SpanFormattable
    {
        Span<byte> text = stackalloc byte[40];
        value.TryFormat(text, out var length, default, CultureInfo.InvariantCulture);
        if (!char.IsAsciiDigit((char)text[length - 1]))   // infinite, or no number
        {
            writer.WriteStringValue(text[..length]);
            return;
        }
        if (text[..length].IndexOfAny((byte)'.', (byte)'E') < 0) ".0"u8.CopyTo(text[length..(length += 2)]);
        writer.WriteRawValue(text[..length], skipInputValidation: true);
    }

    /// <summary>Reads a value also from a text, a boolean or null, which older files may hold instead.</summary>
    sealed class Lenient<T>(Action<Utf8JsonWriter, T> write, Func<object?, IFormatProvider, T> convert) : JsonConverter<T> where T : struct
    {
        public override bool HandleNull => true;

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => write(writer, value);

        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => convert(reader.TokenType switch
        {
            JsonTokenType.Null => default(T),
            JsonTokenType.True => true,
            JsonTokenType.False => false,
            JsonTokenType.String => reader.GetString(),
            JsonTokenType.Number when reader.TryGetInt64(out var whole) => whole,
            JsonTokenType.Number => reader.GetDouble(),
            _ => throw new JsonException($"expected a value of type {type.Name}"),
        }, CultureInfo.InvariantCulture);
    }
}
