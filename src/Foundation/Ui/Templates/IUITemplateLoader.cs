namespace Foundation.Ui;

public interface IUITemplateLoader
{
    /// <summary>The component on the template's root; null when it cannot be loaded.</summary>
    /// <param name="templateGuid">Null: the type's short name.</param>
    Task<UIComponent?> LoadTemplate(Type uiType, string? templateGuid);

    /// <summary>Releases what was loaded for the component's type.</summary>
    void ReleaseTemplate(UIComponent template);
}
