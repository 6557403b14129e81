/*
 * Looks for areas of a project that use each other in a ring, by reading the compiled types.
 * UsedBy gathers what a type names in its base, interfaces, fields, signatures and locals, NamedIn
 * adds what its instructions refer to, and Parts breaks each find into plain types. The test
 * groups these uses by pair of areas, strips the areas that lead into no ring, and lists the rest
 * as the failure message.
 */
using System.Reflection;
using System.Reflection.Emit;
using Foundation.Core;
using Game.App;

namespace Game.Tests;

/// <summary>Areas are the folders right below a project's own. Namespaces follow them, so the compiled code tells who uses whom.</summary>
public class AreaTests
{
    /// <summary>Uses that close a ring and may stay, each with its reason.</summary>
    private static readonly (string From, string To)[] Allowed = [];

    /// <summary>
    /// Keyed by the signed 16-bit value: two-byte codes begin with 0xFE and so have negative keys.
    /// </summary>
    private static readonly Dictionary<short, OpCode> OpCodesByValue =
        typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!).ToDictionary(code => code.Value);

    /// <summary>
    /// Each type only stands for its assembly; any other type of the same project would do.
    /// </summary>
    [Theory]
    [InlineData(typeof(EventDispatcher))]
    [InlineData(typeof(GameInstaller))]
    public void NoRingOfAreasUsesItself(Type anyOfTheProject)
    {
        var project = anyOfTheProject.Assembly;
        // GetTypes also returns nested and compiler-made types, so code inside lambdas and async
        // methods is read too.
        var uses = project.GetTypes()
            .SelectMany(type => UsedBy(type).Where(used => used.Assembly == project).Select(used => (User: type, Used: used)))
            .ToLookup(use => (From: AreaOf(use.User), To: AreaOf(use.Used)))
            .Where(use => use.Key is { From: not "", To: not "" } && use.Key.From != use.Key.To && !Allowed.Contains(use.Key))
            .ToArray();
        // Areas that use none of the others that are left go, until only rings are left and those who use them.
        var left = uses.Select(use => use.Key.From).ToHashSet();
        // With A using B and B using C, left starts as A and B. B goes, since C is not in it, and
        // then A. Were C to use B, B and C would hold each other and A would stay as their user.
        while (left.RemoveWhere(area => !uses.Any(use => use.Key.From == area && left.Contains(use.Key.To))) > 0) { }
        Assert.True(left.Count == 0, string.Join("\n", uses.Where(use => left.Contains(use.Key.From) && left.Contains(use.Key.To)).OrderBy(use => use.Count()).Select(use =>
            $"{use.Key.From} uses {use.Key.To} {use.Count()} times: {string.Join(", ", use.Select(each => $"{Outermost(each.User).Name} → {Outermost(each.Used).Name}").Distinct().Take(12))}")));
    }

    /// <summary>Empty for what belongs to the whole project, and for what the compiler adds.</summary>
    private static string AreaOf(Type type) => type.Namespace?.Split('.') is [var project, var area, ..] && project == type.Assembly.GetName().Name ? area : "";

    /// <summary>
    /// Climbs out of nested types, so a closure is reported under the class it was written in.
    /// </summary>
    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private static IEnumerable<Type> UsedBy(Type type)
    {
        // DeclaredOnly counts a member's types for the type that declares it, not again for each
        // heir.
        const BindingFlags own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        var methods = type.GetMethods(own).Cast<MethodBase>().Concat(type.GetConstructors(own));
        return new[] { type.BaseType }.Concat(type.GetInterfaces())
            .Concat(type.GetFields(own).Select(field => field.FieldType))
            .Concat(methods.SelectMany(method => method.GetParameters().Select(parameter => parameter.ParameterType)
                .Append((method as MethodInfo)?.ReturnType)
                .Concat(method.GetMethodBody()?.LocalVariables.Select(local => local.LocalType) ?? [])
                .Concat(NamedIn(method))))
            .SelectMany(Parts);
    }

    /// <summary>What the method's instructions call, read, make and ask for.</summary>
    private static IEnumerable<Type?> NamedIn(MethodBase method)
    {
        // Abstract methods have no body; the empty array makes the loop yield nothing.
        var code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        // Tokens in generic code may refer to type parameters, which ResolveMember can only
        // resolve with these arguments. Constructors throw when asked for generic arguments, so
        // IsGenericMethod is checked first.
        var typeArguments = method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null;
        var methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var i = 0; i < code.Length;)
        {
            // A one-byte code is its own key. For the bytes FE 01, ++i reads the second, and
            // 0xFE01 becomes -511 as a short, the value of ceq.
            var operation = OpCodesByValue[code[i] == 0xFE ? unchecked((short)(0xFE00 | code[++i])) : code[i]];
            i++;
            if (operation.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
            {
                var member = method.Module.ResolveMember(BitConverter.ToInt32(code, i), typeArguments, methodArguments)!;
                // A type counts as itself, any other member as the type that declares it. A member
                // without one gives null, which Parts drops.
                yield return member as Type ?? member.DeclaringType;
                if (member is MethodInfo { IsGenericMethod: true } generic)
                    foreach (var argument in generic.GetGenericArguments()) yield return argument;
            }
            // The operand's size must be exact, or the next operand byte would be read as an
            // instruction. A switch holds a count and one 4-byte target each: three targets take 4
            // + 4 * 3 = 16 bytes. The default covers tokens, long branches, 32-bit integers and
            // short floats.
            i += operation.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, i),
                _ => 4,
            };
        }
    }

    /// <summary>
    /// Dictionary&lt;string, Foo[]&gt; gives string, Foo and the dictionary itself: arrays,
    /// references and pointers are replaced by their element, and type parameters are left out.
    /// </summary>
    private static IEnumerable<Type> Parts(Type? type)
    {
        if (type is null || type.IsGenericParameter) return [];
        if (type.HasElementType) return Parts(type.GetElementType());
        return type.GetGenericArguments().SelectMany(Parts).Append(type);
    }
}
