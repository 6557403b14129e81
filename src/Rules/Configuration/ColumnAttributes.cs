namespace Rules.Configuration;

/// <summary>The member refers to a row of another table. Files never set it; the table builds it from a column.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ForeignKeyAttribute : Attribute;

/// <summary>Files may leave the column out.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OptionalValueAttribute : Attribute;

/// <summary>The value is built by the constructor that takes the JSON value.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class UseConstructorAttribute : Attribute;
