using System.Reflection;
using Engine.Interface;
using Engine.Templates;

namespace Engine.Objects;

/// <summary>
/// Runs methods that templates name: "Close", "Open(3)", "Shop.Buy(gold)", several separated by semicolons. A plain
/// name finds the nearest component with that method at or above the caller. "Shop." finds an object of that name below
/// the caller, or else below the nearest ancestor that has one.
/// </summary>
public static class Call
{
    const BindingFlags Open = BindingFlags.Public | BindingFlags.Instance;

    /// <summary>Runs the calls in order. One that fails or finds no method is logged; the others still run.</summary>
    public static void Run(Component from, string calls)
    {
        if (calls.Length == 0) return;
        foreach (var call in calls.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            try { RunOne(from, call); }
            catch (Exception error) { Log.Error(error, $"\"{call}\" called by {from}"); }
    }

    /// <summary>
    /// Describes a mistake in a template's calls. Null if there is none, or if the method may belong to an object above
    /// the template.
    /// </summary>
    internal static string? Mistake(GameObject from, string calls)
    {
        if (!HasGameComponent(from)) return null;
        foreach (var call in calls.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var (holder, operation, argument) = Split(call);
            if (holder != null) continue;
            if (Find(from, null, operation, argument != null) is not { } found) return $"no component at or above this object has the method \"{call}\"";
            if (argument == null) continue;
            try { ValueReader.Read(found.Method.GetParameters()[0].ParameterType, argument); }
            catch (Exception error) when (error is FormatException or ArgumentException or OverflowException) { return $"\"{call}\": {error.Message}"; }
        }
        return null;
    }

    /// <summary>True if the object or an ancestor has a component of the game that may offer methods.</summary>
    static bool HasGameComponent(GameObject from)
    {
        for (var at = from; at is not null; at = at.Parent)
            foreach (var component in at.Components)
                if (component is not ILook && component.GetType().Assembly != typeof(Component).Assembly) return true;
        return false;
    }

    static void RunOne(Component from, string call)
    {
        var (holder, operation, argument) = Split(call);
        if (Find(from.Object, holder, operation, argument != null) is not { } found)
            throw new MissingMethodException($"there is no such method{(holder == null ? "" : $" on an object \"{holder}\"")}");

        var parameters = found.Method.GetParameters();
        var values = new object?[parameters.Length];
        Array.Fill(values, Type.Missing);
        if (argument != null) values[0] = ValueReader.Read(parameters[0].ParameterType, argument);
        found.Method.Invoke(found.Target, BindingFlags.DoNotWrapExceptions | BindingFlags.OptionalParamBinding, null, values, null);
    }

    static (string? Holder, string Operation, string? Argument) Split(string call)
    {
        string? argument = null;
        var bracket = call.IndexOf('(');
        if (bracket >= 0)
        {
            argument = call[(bracket + 1)..].TrimEnd(')').Trim();
            if (argument == "") argument = null;
            call = call[..bracket];
        }
        var dot = call.LastIndexOf('.');
        return (dot < 0 ? null : call[..dot].Trim(), call[(dot + 1)..].Trim(), argument);
    }

    static (Component Target, MethodInfo Method)? Find(GameObject from, string? holder, string operation, bool hasArgument)
    {
        for (var at = from; at is not null; at = at.Parent)
        {
            var candidate = holder == null || at.Name == holder ? at : at.Find(holder) ?? at.FindBelow(holder);
            if (candidate is null) continue;
            foreach (var component in candidate.Components)
                // Buttons are skipped, or "Click" would call the button itself.
                if (component is not Button && Operation(component.GetType(), operation, hasArgument) is { } method) return (component, method);
        }
        return null;
    }

    static MethodInfo? Operation(Type type, string name, bool hasArgument)
    {
        MethodInfo? best = null;
        foreach (var method in type.GetMethods(Open))
        {
            if (method.Name != name || method.DeclaringType == typeof(Component) || method.DeclaringType == typeof(object)) continue;
            var parameters = method.GetParameters();
            if (!Accepts(parameters, hasArgument)) continue;
            if (best == null || parameters.Length < best.GetParameters().Length) best = method;
        }
        return best;
    }

    /// <summary>Whether a method can be called with one written argument, or without any. Optional parameters may be left out.</summary>
    static bool Accepts(ParameterInfo[] parameters, bool hasArgument)
    {
        var needed = parameters.Count(static parameter => !parameter.IsOptional);
        if (!hasArgument) return needed == 0;
        return parameters.Length > 0 && needed <= 1 && ValueReader.CanRead(parameters[0].ParameterType);
    }
}

/// <summary>Marks a component that only changes how its object looks and has no methods for templates to call.</summary>
public interface ILook;

/// <summary>Marks a text field that holds calls for <see cref="Call"/>, so that the build can check them.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class CallsAttribute : Attribute;
