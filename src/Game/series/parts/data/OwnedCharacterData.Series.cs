/*
 * Writes the character's save-data form as JSON, not the live object.
 */
using Engine;

namespace Vorn.Data.User;

partial class OwnedCharacterData
{
    public string ToJSON() => Json.Write(ToSaveData());
}
