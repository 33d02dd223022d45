using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI
{
    /// <summary>The gallery: all pictures on a wall, and each of them by itself.</summary>
    public abstract partial class GalleryScreen : ExtraScreen
    {
        static readonly ListKeys pairs = new()
        {
            Columns = 2,
            PageLines = 2,
            Sides = Ends.Stop,
        };

        readonly List<GalleryPicture> pictures = [.. MasterManager.GetList<GalleryList>().Select(static r => new GalleryPicture(r))];
        readonly AssetSet files = new();
        Choice<GalleryPicture, GalleryRow> wall = null!;
        bool hasLooked;

        partial CustomScrollView pictureList { get; set; }
        partial PictureScreen single { get; set; }

        protected override IChoice?[] Lists()
        {
            foreach (var picture in pictures.Where(static p => p.IsKnown))
                files.Request<Sprite>(picture.Group, picture.Asset);
            wall = new(pictureList, pairs)
            {
                Remembers = false,
                IsPossible = static p => p.IsKnown,
                Chosen = Look,
            };
            return [wall];
        }

        void Look(GalleryPicture picture)
        {
            single.For(pictures.FindAll(static p => p.IsKnown), picture);
            Enter(single);
            hasLooked = true;
        }

        /// <summary>The cursor comes back to the picture that was seen last.</summary>
        protected override void Refresh() => wall.Show(pictures, hasLooked ? pictures.IndexOf(single.Shown) : 0);

        /// <summary>The button that fingers have.</summary>
        public void Look() => wall.Choose();

        protected override void OnTeardown()
        {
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
