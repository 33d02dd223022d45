namespace Engine;

/// <summary>Something inside a component that takes named settings of a template, like the values of a material.</summary>
public interface ISettings
{
    /// <summary>False when it has no such member, or none that can hold the value.</summary>
    bool Put(string member, TemplateValue value);
}
