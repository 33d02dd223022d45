using Vorn.Data.Master;

namespace Vorn.Data;

/// <summary>Somebody whom the player sends on a new journey.</summary>
public sealed record NewGameSelectData(int CharacterStatusId)
{
    /// <summary>Empty until somebody gives one.</summary>
    public string CharacterName { get; init; } = "";

    public CharacterStatus? Status => MasterManager.GetData<CharacterStatus>(CharacterStatusId);
}
