/*
 * Copies the config shallowly, so objects its fields refer to are shared.
 */
namespace Vorn.Data.User;

partial class Config
{
    public Config Clone() => (Config)MemberwiseClone();
}
