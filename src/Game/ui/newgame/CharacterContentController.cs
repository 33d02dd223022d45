using Engine;
using Vorn.Data;
using Vorn.Data.Master;

namespace Vorn.UI;

/// <summary>Somebody who sets out, as a face and in the clothes of the trade.</summary>
public sealed partial class CharacterContentController : Component
{
    partial MenuCharacterController face { get; set; }
    partial MenuCharacterController figure { get; set; }

    public void Show(CharacterStatus? person)
    {
        face.SetData(person, isFace: true);
        figure.SetData(person, isFace: false);
    }
}

/// <summary>All who set out, and where their names and trades lie.</summary>
public sealed partial class CharacterContentListView : Component
{
    readonly LiveList<CharacterContentController> people = new();

    public partial Node contentParent { get; set; }

    public void Show(IReadOnlyList<NewGameSelectData> party)
    {
        for (int i = 0; i < people.Count; i++)
            people[i]?.Show(party[i].Status);
    }
}
