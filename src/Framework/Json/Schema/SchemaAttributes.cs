namespace Tervani;

// Limits and hints on a configuration's fields, for an editor outside the program. Nothing in play reads them.

/// <summary>A marker that can tell whether it makes sense on a field of some type.</summary>
public interface IJsonAttributeValidation
{
    bool Validate(Type type);
}

/// <summary>A marker with the keyword under which an exporter writes it, if any.</summary>
public abstract class JsonSchemaAttribute(string? keyword) : PropertyAttribute
{
    public virtual string? SchemaPropertyName => keyword;
}

/// <summary>A marker that holds a number.</summary>
public abstract class JsonNumberAttribute(string keyword, float value) : JsonSchemaAttribute(keyword)
{
    public float Value { get; set; } = value;
}

/// <summary>A limit, which the value may reach unless it is exclusive.</summary>
public abstract class JsonBoundAttribute(string keyword, string exclusiveKeyword, float value = 0)
    : JsonNumberAttribute(keyword, value), IJsonAttributeValidation
{
    public bool Exclusive { get; set; }

    public override string? SchemaPropertyName => Exclusive ? exclusiveKeyword : base.SchemaPropertyName;

    public bool Validate(Type type) =>
        !type.IsEnum && Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.Decimal;
}

public sealed class JsonMinimumAttribute() : JsonBoundAttribute("minimum", "exclusiveMinimum");

public sealed class JsonMaximumAttribute() : JsonBoundAttribute("maximum", "exclusiveMaximum");

public sealed class JsonAlgorithmMinimumAttribute(float value)
    : JsonBoundAttribute("algorithmMinimum", "algorithmExclusiveMinimum", value);

public sealed class JsonAlgorithmMaximumAttribute(float value)
    : JsonBoundAttribute("algorithmMaximum", "algorithmExclusiveMaximum", value);

public sealed class JsonAlgorithmDeviationAttribute(float value) : JsonNumberAttribute("algorithmDeviation", value);

public sealed class JsonAlgorithmPercentageDeviationAttribute(float value)
    : JsonNumberAttribute("algorithmPercentageDeviation", value);

public sealed class JsonMultipleOfAttribute(float value)
    : JsonNumberAttribute("multipleOf", value), IJsonAttributeValidation
{
    public bool Validate(Type type) => Value > 0;
}

public sealed class JsonTitleAttribute(string title) : JsonSchemaAttribute("title")
{
    public string Title => title;
}

public sealed class JsonDescriptionAttribute(string description) : JsonSchemaAttribute(null)
{
    public string Description => description;
}

public sealed class JsonMinLengthAttribute() : JsonSchemaAttribute("minLength")
{
    public int MinLength { get; set; }
}

public sealed class JsonMaxLengthAttribute() : JsonSchemaAttribute("maxLength")
{
    public int MaxLength { get; set; }
}

public sealed class JsonPatternAttribute() : JsonSchemaAttribute("pattern")
{
    public string Pattern { get; set; } = "";
}

public sealed class JsonTextAreaAttribute() : JsonSchemaAttribute(null);

/// <summary>To whom an editor shows a field.</summary>
public enum DisplayFidelityLevel { All, Default, Advanced, Basic }

public sealed class JsonDisplayFidelityAttribute(DisplayFidelityLevel value)
    : JsonSchemaAttribute("displayFidelityLevel")
{
    public DisplayFidelityLevel Value => value;
}

/// <summary>A remote editor does not offer the field.</summary>
public sealed class JsonDisableRemoteChangesAttribute() : JsonSchemaAttribute("disableRemoteChanges");
