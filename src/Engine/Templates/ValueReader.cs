/*
 * Turns text into boxed values by asking in a fixed order: the table of readers, enum names, a
 * static Parse found by reflection, and last arrays and lists, whose items go through Read again.
 * CanRead asks the same questions without a text, so a kind of type added to one method belongs in
 * the other too. IsChecking is shared state that makes sprites and enums stricter.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using Engine.Drawing;
using Engine.Interface;
using Engine.Motion;
using Engine.Physics;

namespace Engine.Templates;

/// <summary>Converts an attribute's text to a member's value. Objects and components are bound later, by name.</summary>
public static class ValueReader
{
    /// <summary>
    /// Keyed by the plain type, as Read removes Nullable before it looks here. Numbers use the
    /// invariant culture, so "1.5" means the same on every system.
    /// </summary>
    static readonly Dictionary<Type, Func<string, object?>> readers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text => text switch { "true" => true, "false" => false, _ => throw new FormatException("write true or false") },
        [typeof(int)] = text => int.Parse(text, CultureInfo.InvariantCulture),
        [typeof(long)] = text => long.Parse(text, CultureInfo.InvariantCulture),
        [typeof(float)] = text => float.Parse(text, CultureInfo.InvariantCulture),
        [typeof(double)] = text => double.Parse(text, CultureInfo.InvariantCulture),
        [typeof(Vector2)] = text => Numbers(text) is [var x, var y] ? new Vector2(x, y) : throw new FormatException("write x,y"),
        [typeof(Vector4)] = text => Numbers(text) switch
        {
            [var all] => new Vector4(all),
            [var x, var y, var z, var w] => new Vector4(x, y, z, w),
            _ => throw new FormatException("write one number or four"),
        },
        [typeof(Color)] = text => InterfaceColors.Read(text),
        [typeof(Curve)] = Curve.Parse,
        [typeof(Sprite)] = text =>
            text == "" ? null
            : IsChecking && !SpriteLibrary.Has(text) ? throw new KeyNotFoundException("there is no such drawing")
            : SpriteLibrary.Get(text),
        [typeof(LayerMask)] = text => LayerMask.Parse(text),
    };

    /// <summary>True while content is checked: an unknown name is then a mistake, where the game would show a placeholder.</summary>
    internal static bool IsChecking { get; set; }

    internal static bool CanRead(Type type) =>
        readers.ContainsKey(Plain(type)) || Plain(type).IsEnum || ParserOf(type) != null || ItemType(type) is { } item && CanRead(item);

    /// <summary>Reads a value of that type. Items of a list are separated by commas, or by semicolons if they contain commas.</summary>
    internal static object? Read(Type type, string text)
    {
        // An int? is read as an int. Empty text does not become null here; int.Parse rejects it.
        type = Plain(type);
        if (readers.TryGetValue(type, out var read)) return read(text);
        if (type.IsEnum) return ReadChoice(type, text);
        if (ParserOf(type) is { } parse) return parse(text);
        // Vectors use commas themselves, so "1,2; 3,4" gives two Vector2 items, while "1,2" for an
        // int[] gives two numbers.
        if (ItemType(type) is { } item)
            return ListOf(type, item, Split(text, item == typeof(Vector2) || item == typeof(Vector4) ? ';' : ',').Select(part => Read(item, part)));
        throw new FormatException($"a {type.Name} cannot be written as a text");
    }

    static object ReadChoice(Type type, string text)
    {
        // Enum.Parse combines names separated by commas, so "A|B" becomes both values together. It
        // also accepts bare numbers, even those without a name, which is why the next step asks
        // IsDefined while checking. Flags are exempt, because a combination usually has no name of
        // its own.
        var choice = Enum.Parse(type, text.Replace('|', ','), ignoreCase: true);
        return !IsChecking || Enum.IsDefined(type, choice) || type.IsDefined(typeof(FlagsAttribute)) ? choice
            : throw new FormatException($"there are {string.Join(", ", Enum.GetNames(type))}");
    }

    /// <summary>
    /// Keeps null results too, so a type without a fitting Parse is not searched again.
    /// DoNotWrapExceptions lets the parser's own exception reach the caller instead of a
    /// TargetInvocationException.
    /// </summary>
    static readonly ConcurrentDictionary<Type, Func<string, object?>?> parsers = [];

    /// <summary>Returns the type's static Parse(text), which the game's own types may have; null if there is none.</summary>
    static Func<string, object?>? ParserOf(Type type) => parsers.GetOrAdd(type, static type =>
        type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)]) is { } parse && parse.ReturnType == type
            ? text => parse.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null) : null);

    /// <summary>
    /// Empty parts are dropped after trimming: "1, 2," gives two parts, and an empty text gives
    /// none, hence an empty list.
    /// </summary>
    internal static string[] Split(string text, char separator = ',') =>
        text.Split(separator, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    /// <summary>
    /// Recognises arrays and exactly List&lt;T&gt;; other collections give null and count as no
    /// list.
    /// </summary>
    internal static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
        : null;

    /// <summary>
    /// The values may be a lazy query, so a bad item throws while the list is being filled. The
    /// array is made last, when the number of items is known.
    /// </summary>
    internal static object ListOf(Type type, Type item, IEnumerable<object?> values)
    {
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(item))!;
        foreach (var value in values) list.Add(value);
        if (!type.IsArray) return list;
        var array = Array.CreateInstance(item, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    static Type Plain(Type type) => Nullable.GetUnderlyingType(type) ?? type;

    /// <summary>
    /// Accepts any count of numbers; the callers match the length.
    /// </summary>
    static float[] Numbers(string text) =>
        [.. Split(text).Select(part => float.Parse(part, CultureInfo.InvariantCulture))];
}
