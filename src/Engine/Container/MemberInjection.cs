/*
 * Finds by reflection which members and Construct methods of a type ask for services, and supplies
 * them to an object that exists already. DiContainer.Inject gets the plan for the target's runtime
 * type through Of, which keeps plans in a static table, and Apply then resolves each service from
 * the given container. A plan holds neither container nor target, so all containers share it.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine.Container;

/// <summary>What the container fills in an object that exists already.</summary>
internal sealed class MemberInjection
{
    /// <summary>
    /// DeclaredOnly shows one class at a time; walking up the base classes then reaches their
    /// private members too, which a query on the derived type leaves out.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, MemberInjection> Known = new();

    private readonly Type type;
    private readonly List<(MemberInfo Member, Type Service, bool Optional)> members = [];
    private readonly List<MethodInfo> constructs = [];

    private MemberInjection(Type type)
    {
        this.type = type;
        for (var level = type; level is not null && level != typeof(object); level = level.BaseType)
        {
            foreach (var member in level.GetMembers(Own))
            {
                var optional = member.GetCustomAttribute<InjectOptionalAttribute>() is not null;
                if (!optional && member.GetCustomAttribute<InjectAttribute>() is null) continue;
                // The cast holds because both attributes can stand only on fields and properties.
                members.Add((member, member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType, optional));
            }
            // Inserted in front while walking upwards: for C : B : A the list ends as A, B, C.
            constructs.InsertRange(0, level.GetMethods(Own).Where(m => m.Name == "Construct"));
        }
    }

    public static MemberInjection Of(Type type) => Known.GetOrAdd(type, static t => new MemberInjection(t));

    public void Apply(object target, DiContainer container)
    {
        foreach (var (member, service, optional) in members)
        {
            // The consumer is the target's runtime type, even for a member that a base class
            // declares; WhenInjectedInto is matched against it.
            var value = container.Resolve(service, type);
            if (value is null && !optional) throw container.Missing(service, type);
            if (value is null) continue;
            if (member is FieldInfo field) field.SetValue(target, value);
            else ((PropertyInfo)member).SetValue(target, value);
        }
        foreach (var construct in constructs)
        {
            construct.Invoke(target, BindingFlags.DoNotWrapExceptions, null, [.. construct.GetParameters().Select(p =>
                container.Resolve(p.ParameterType, type) ?? (p.HasDefaultValue ? p.DefaultValue : throw container.Missing(p.ParameterType, type)))], null);
        }
    }
}
