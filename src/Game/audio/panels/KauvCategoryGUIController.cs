/// <summary>The volumes of all categories.</summary>
public sealed partial class KauvCategoryGUIController : GUIPanel
{
    readonly KauvCategoryList categoryList_ = new();

    protected override void OnStart() => categoryList_.Iniatilize();

    protected override void OnGUI()
    {
        for (int i = 0; i < categoryList_.Count; i++)
        {
            var category = categoryList_[i]!;
            // Rows lie 40 apart: the third category, i = 2, has its sliders at y = 92 and its
            // labels and buttons 4 higher.
            float y = 12 + 40 * i;
            DrawLabel(new(8, y - 4), 160, $"Category : {category.Name}");
            // The slider starts from the category's own volume in each frame, so no copy is kept
            // that could drift from it. The comparison below sends a volume only when the slider
            // hands back another one.
            float volume = DrawSlider(new(272, y), new(120, 16), category.Volume, 0, 1);
            if (volume != category.Volume)
                category.SetVolume(volume);
            DrawLabel(new(176, y - 4), 96, $"Volume | {category.Volume:F2}");
            if (DrawButton(new(400, y - 4), new(96, 32), "Suspend"))
                category.Suspend(0);
            if (DrawButton(new(504, y - 4), new(96, 32), "Resume"))
                category.Resume(0);
        }
    }
}
