/*
 * Builds the gallery's list from the master table and holds the pictures' files for as long as the
 * screen exists; the base class does the choosing and opens the single page.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI
{
    /// <summary>The gallery: all pictures on a wall, and each of them by itself.</summary>
    public abstract partial class GalleryScreen : ExhibitionScreen<GalleryPicture, GalleryRow, PictureScreen>
    {
        static readonly ListKeys pairs = new()
        {
            Columns = 2,
            PageLines = 13,
            Sides = Ends.Stop,
        };

        readonly AssetSet files = new();

        /// <summary>
        /// Made once with the screen, and each picture settles then whether it is known.
        /// </summary>
        protected override IReadOnlyList<GalleryPicture> Exhibits { get; } =
        [.. MasterManager.GetList<GalleryList>().Select(static r => new GalleryPicture(r))];

        protected override IChoice?[] Lists()
        {
            // Unknown pictures are left out, since Hang never shows them.
            foreach (var picture in Exhibits.Where(static p => p.IsKnown))
                files.Request<Sprite>(picture.Group, picture.Asset);
            return [MakeList(pairs)];
        }

        protected override void OnTeardown()
        {
            // Only now, because the single page draws on these files too.
            files.Release();
            base.OnTeardown();
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class GalleryTopController : GalleryScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class GalleryTopController : GalleryScreen;
}
