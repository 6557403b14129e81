/*
 * Chooses a conversion by the type of a column or key and applies it to JSON values.
 * CreateConvertor picks the class, and an array asks it again for its elements, so int[][] ends at
 * the convertor for int. A value that does not fit may throw: JsonTableReader reports that as a
 * loading error, while Table.FindRow takes some of these errors for an unknown row.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Rules.Configuration;

/// <summary>Turns a JSON value into the value of a column.</summary>
public abstract class ValueConvertor(Type valueType)
{
    public Type ValueType => valueType;

    public abstract object? ConvertValue(object? value);

    /// <summary>
    /// The attribute on a field goes before its type, so an array field that has it is passed whole
    /// to one constructor.
    /// </summary>
    public static ValueConvertor CreateConvertor(FieldInfo member) =>
        member.IsDefined(typeof(UseConstructorAttribute))
            ? new ConstructorConversor(member.FieldType)
            : CreateConvertor(member.FieldType);

    public static ValueConvertor CreateConvertor(Type type)
    {
        if (type.IsPrimitive) return new PrimitiveTypeConversor(type);
        if (type.IsDefined(typeof(UseConstructorAttribute))) return new ConstructorConversor(type);
        return type.IsArray ? new ArrayConversion(type) : new NOPConversion(type);
    }
}

public sealed class PrimitiveTypeConversor(Type valueType) : ValueConvertor(valueType)
{
    /// <summary>
    /// Null throws, and so does a number out of range, such as 300 for a byte.
    /// </summary>
    public override object ConvertValue(object? value) =>
        value?.GetType() == ValueType ? value : Convert.ChangeType(value, ValueType, CultureInfo.InvariantCulture)!;
}

public sealed class ConstructorConversor(Type valueType) : ValueConvertor(valueType)
{
    /// <summary>
    /// The runtime type of the value selects the constructor, which gets it as the only argument.
    /// </summary>
    public override object? ConvertValue(object? value) => Activator.CreateInstance(ValueType, value);
}

public sealed class ArrayConversion(Type valueType) : ValueConvertor(valueType)
{
    private readonly ValueConvertor elementTypeConverter = CreateConvertor(valueType.GetElementType()!);

    public override object? ConvertValue(object? value)
    {
        // Null stays null and does not become an empty array.
        if (value is not IList list) return value;
        var array = Array.CreateInstance(elementTypeConverter.ValueType, list.Count);
        for (var i = 0; i < list.Count; i++)
            array.SetValue(elementTypeConverter.ConvertValue(list[i]), i);
        return array;
    }
}

/// <summary>Takes the value as it is.</summary>
public sealed class NOPConversion(Type valueType) : ValueConvertor(valueType)
{
    public override object? ConvertValue(object? value) => value;
}
