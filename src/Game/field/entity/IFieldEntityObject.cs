namespace Vorn.Entity.Field;

/// <summary>Something that is shown, hidden and darkened together with an entity.</summary>
public interface IFieldEntityObject
{
    void Show(float duration);
    void Hide(float duration);
    void SetColorFade(bool fade, float duration);
}
