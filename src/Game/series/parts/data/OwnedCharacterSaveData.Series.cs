/*
 * Copies shallowly, so objects the fields refer to stay shared.
 */
namespace Vorn.Data.User;

partial class OwnedCharacterSaveData
{
    public OwnedCharacterSaveData Clone() => (OwnedCharacterSaveData)MemberwiseClone();
}
