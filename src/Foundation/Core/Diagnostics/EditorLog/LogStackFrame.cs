/*
 * Describes one place in a call stack, taken from one of three sources: a live StackFrame, a line
 * of an exception's text, or a message that names a file and line itself. The first source, and a
 * line that can be parsed, fill the single properties and let MakeFormattedNames join them.
 * Otherwise the given text itself serves as all three formatted names.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Foundation.Core;

/// <summary>One frame of a recorded call stack.</summary>
public sealed partial class LogStackFrame
{
    private const string SourceFolder = "Assets";

    public LogStackFrame(StackFrame frame)
    {
        var method = frame.GetMethod();
        MethodName = method?.Name;
        DeclaringType = method?.DeclaringType?.FullName;
        ParameterSig = string.Join(", ", method?.GetParameters().Select(parameter => $"{parameter.ParameterType} {parameter.Name}") ?? []);
        (FileName, LineNumber) = (frame.GetFileName(), frame.GetFileLineNumber());
        MakeFormattedNames();
    }

    /// <param name="line">Of an exception's text.</param>
    public LogStackFrame(string line)
    {
        if (EngineStackInfo().Match(line) is { Success: true } match && int.TryParse(match.Groups[4].Value, NumberStyles.None, CultureInfo.InvariantCulture, out var number))
        {
            (DeclaringType, MethodName, FileName, LineNumber) = (match.Groups[1].Value, match.Groups[2].Value, match.Groups[3].Value, number);
            MakeFormattedNames();
        }
        else
        {
            FormattedMethodNameWithFileName = FormattedMethodName = FormattedFileName = line;
        }
    }

    public LogStackFrame(string message, string fileName, int lineNumber)
    {
        (FileName, LineNumber) = (fileName, lineNumber);
        FormattedMethodNameWithFileName = FormattedMethodName = FormattedFileName = message;
    }

    public string? MethodName { get; }
    public string? DeclaringType { get; }
    public string? ParameterSig { get; }
    public int LineNumber { get; }
    public string? FileName { get; }
    public string FormattedMethodNameWithFileName { get; private set; } = "";
    public string FormattedMethodName { get; private set; } = "";
    public string FormattedFileName { get; private set; } = "";

    /// <summary>
    /// Reads the properties that the constructors fill, so it has to be called after them.
    /// </summary>
    private void MakeFormattedNames()
    {
        // Cuts the path down to the part from the source folder on: "/home/Assets/Unit.cs" becomes
        // "Assets/Unit.cs". At 0 there is nothing to cut, and -1 means no such folder or no file
        // name, so the name stays as it is.
        var start = FileName?.IndexOf(SourceFolder, StringComparison.OrdinalIgnoreCase) ?? -1;
        FormattedMethodName = $"{DeclaringType}.{MethodName}({ParameterSig})";
        FormattedFileName = $"{(start > 0 ? FileName![start..] : FileName)}:{LineNumber}";
        FormattedMethodNameWithFileName = $"{FormattedMethodName} (at {FormattedFileName})";
    }

    /// <summary>
    /// The first group is greedy and so takes the type with its namespace, up to the last dot
    /// before the method's name.
    /// </summary>
    [GeneratedRegex(@"at (.*)\.(.*)\(.*\) in (.*):line (\d+)")]
    private static partial Regex EngineStackInfo();
}
