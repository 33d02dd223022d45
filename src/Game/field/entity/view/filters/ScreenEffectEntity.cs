/*
 * Shows the picture of a camera on a mesh and feeds the shader that distorts it. One table ties
 * each shader value to a field of ScreenEffectSetting, and setting up, changing, copying and
 * animating values all go through it. Create comes first, because it fits the mesh to the picture,
 * and SetupEffect measures by that size. From then on UpdateEntity refits, runs the tasks and
 * sends the time and the place of the camera.
 */
using System.Numerics;
using System.Reflection;
using Common;
using Engine;
using Vorn.Camera;
using Vorn.Entity;

namespace Vorn.Map.Filter;

/// <summary>Shows the picture of the field bent and coloured: waves, heat, old memories, broken magic.</summary>
public sealed partial class ScreenEffectEntity : FilterEntityBase
{
    /// <summary>The values of the shader, and the members of a setting that feed them.</summary>
    static readonly (Prop Name, FieldInfo Member)[] parameters =
    [
        .. from pair in new[]
        {
            ("_WaveDestCellX", "wave_dest_cell_x"),
            ("_WaveDestCellY", "wave_dest_cell_y"),
            ("_DistortionStrength", "distortion_strength"),
            ("_RasterTimeScale", "raster_time_scale"),
            ("_Frequency", "frequency"),
            ("_Amplitude", amplitude),
            ("_HScrollValue", "h_speed"),
            ("_VScrollValue", "v_speed"),
            ("_WaveInterval", "wave_interval"),
            ("_WaveMaxScale", "wave_max_scale"),
            ("_WaveMinScale", "wave_min_scale"),
            ("_WaveTimeScale", "wave_time_scale"),
            ("_SepiaRatio", "sepia_ratio"),
            ("_VignetteScale", "vignette_scale"),
            ("_BlurRatio", "blur_ratio"),
            ("_MagneticHScaleValue", "magnetic_h_scale"),
            ("_MagneticTimeScale", "magnetic_time_scale"),
            ("_MagneticInterval", "magnetic_interval"),
            ("_MagneticMoveScale", "magnetic_move_scale"),
            ("_SaturationValue", "saturation_value"),
            ("_UseRaster", "use_raster"),
            ("_UseScroll", "auto_scroll"),
            ("_UseWave", "use_wave"),
            ("_UseMagneticEffect", "use_magnetic_effect"),
            ("_ApplyChangeSaturation", "apply_change_saturation"),
            ("_SpecifyWaveDestCell", "specify_wave_dest_cell"),
            ("_NormalTex", "normalmap_texture_name"),
            ("_AffectedTex", "affected_texture_name"),
        }
        select ((Prop)pair.Item1, typeof(ScreenEffectSetting).GetField(pair.Item2)!),
    ];
    const string amplitude = "amplitude";
    static readonly Prop mainTex = "_MainTex",
        vScale = "_VScale",
        elapsed = "_ElapsedSec",
        centerCellX = "_CenterCellX",
        centerCellY = "_CenterCellY",
        cameraY = "_CameraY";

    /// <summary>A value on its way.</summary>
    sealed class Task(Prop name, float start, float end, float seconds, Easing.Fuction easing)
    {
        float elapsedSec;

        public bool Execute(Material material)
        {
            elapsedSec += Clock.Delta;
            // With 0 seconds the end value is there at once, and nothing is divided by 0. An
            // easing that overshoots is cut to the range between start and end. From 0 to .5 in 2
            // seconds, linear easing gives .25 after 1 second.
            material[name] = float.Lerp(start, end, Math.Clamp(easing(seconds == 0 ? 1 : Math.Min(1, elapsedSec / seconds)), 0, 1));
            return elapsedSec >= seconds;
        }
    }

    /// <summary>
    /// Run in the order they were added, so of two tasks on the same value the later one wins.
    /// </summary>
    readonly List<Task> screenEffectTaskList = [];
    readonly MagneticNoise noise = new();
    float scale,
        elapsedSec;
    (int Width, int Height) mapSize,
        fitted;

    partial SceneCamera source { get; set; }
    public override Category Category => Category.ScreenEffectFilter;

    public override int GetUpdateAttribute() => EntityUpdateAttribute.Field | EntityUpdateAttribute.Message;

    /// <summary>The camera takes the picture that is bent.</summary>
    internal void Create(SceneCamera source, float scale)
    {
        (this.source, this.scale) = (source, scale);
        // Makes the mesh and the material that Fit needs; Fit then replaces the size given here as
        // soon as there is a picture.
        Create(0, Shader.Named("Vorn/FilterScreenEffectShader"), scale, Layer.Default);
        Fit();
    }

    /// <summary>The window may take another shape at any time.</summary>
    void Fit()
    {
        // Does nothing until the camera has a picture or while its size is the same, so it can be
        // called in each update.
        if (source.Target is not { } picture || fitted == (picture.Width, picture.Height))
            return;
        fitted = (picture.Width, picture.Height);
        SetSize(new Vector2(picture.Width, picture.Height) * scale);
        Material.Set(mainTex, picture);
        // The same share is cut from the picture as from the mesh, around the middle, so the
        // picture keeps its size. A scale of .8 shows the part from .1 to .9, a scale of 1 the
        // whole.
        Material.SetPart(mainTex, new((1 - scale) / 2, (1 - scale) / 2, scale, scale));
    }

    public void SetMapSize(int width, int height) => mapSize = (width, height);

    public void SetupEffect(ScreenEffectSetting setting, Func<string, Texture?> getTexture)
    {
        noise.Begin(Material, setting);
        elapsedSec = 0;
        // Relates the shorter side of the window to the height of the picture: a window of 1920 by
        // 1080 and a picture 720 high give 1080 * 1.2 / 720 = 1.8.
        Material[vScale] = Math.Min(Window.Size.Width, Window.Size.Height) * 1.2f / fitted.Height;
        // The fields are found by name when the class is loaded. A name in the table that
        // ScreenEffectSetting does not have leaves a null member, and this loop fails on it.
        foreach (var (name, member) in parameters)
            Put(name, member.GetValue(setting)!, getTexture);
        // Has to follow the loop, which has just written the plain value; so the factor is never
        // applied twice. An amplitude of .5 becomes .9 at a scale of 1.8.
        Material["_Amplitude"] *= Material[vScale];
        // Sent at once, so that the new effect does not begin with the time and place of the last
        // one.
        UpdateProperty();
    }

    /// <summary>Changes one value, which has to be of the member's kind.</summary>
    public void SetParameter(string propertyName, object value, Func<string, Texture?> getTexture)
    {
        // Looks for the name of the field, such as sepia_ratio, not that of the shader value. An
        // unknown name changes nothing.
        foreach (var (name, member) in parameters)
        {
            if (member.Name != propertyName)
                continue;
            // Numbers are not converted: a boxed int 1 for a float field throws.
            if (!member.FieldType.IsInstanceOfType(value))
                throw new InvalidCastException($"{propertyName} cannot be {value}");
            Put(name, value, getTexture);
        }
    }

    void Put(Prop name, object value, Func<string, Texture?> getTexture)
    {
        switch (value)
        {
            case float f:
                Material[name] = f;
                break;
            case int i:
                Material[name] = i;
                break;
            case bool b:
                Material[name] = b ? 1 : 0;
                break;
            case string { Length: > 0 } s when getTexture(s) is { } texture:
                Material.Set(name, texture);
                // A picture 1280 wide and a texture 256 wide give 5 textures across, beginning at
                // -2, so that the middles of both meet. A name without a texture never comes here
                // and leaves the material as it is.
                float across = (float)fitted.Width / texture.Width,
                    up = (float)fitted.Height / texture.Height; // pixel for pixel, from the middle
                Material.SetPart(name, new((1 - across) / 2, (1 - up) / 2, across, up));
                break;
        }
    }

    /// <summary>Goes on as the filter of another view; the pictures stay its own.</summary>
    public void CopyParameter(Material material)
    {
        // Reads the other material and not its setting, so values that tasks have moved come over
        // as they stand now. Strings are left out, since they stand for textures.
        foreach (var (name, member) in parameters)
            if (member.FieldType != typeof(string))
                Material[name] = material[name];
    }

    /// <summary>Lets a number grow or shrink; others cannot.</summary>
    public void AddScreenEffectTask(string propertyName, float start, float end, float seconds, Easing.Fuction? easing)
    {
        // Without a match Array.Find returns an empty tuple, not null; its missing Member is what
        // tells that nothing was found.
        if (Array.Find(parameters, p => p.Member.Name == propertyName && p.Member.FieldType == typeof(float)) is { Member: not null } found)
            screenEffectTaskList.Add(new(found.Name, start, end, seconds, easing ?? Easing.Linear));
    }

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        Fit();
        for (int i = 0; i < screenEffectTaskList.Count; i++)
            if (screenEffectTaskList[i].Execute(Material))
                screenEffectTaskList.RemoveAt(i--);
        elapsedSec += Clock.Delta;
        UpdateProperty();
    }

    void UpdateProperty()
    {
        // From here on in cells, counted from the middle of the map and upwards. The shader gets
        // them from the upper left corner: on a map of 40 by 30, an eye at (5, -3) is at cell (25,
        // 18).
        var eye = CommonCamera.Instance!.CameraFieldMain.Node.WorldPlace / MapConstants.DotPerCell;
        Material[elapsed] = elapsedSec;
        (Material[centerCellX], Material[centerCellY]) = (eye.X + mapSize.Width / 2f, mapSize.Height / 2f - eye.Y);
        // In heights of the picture: 10 cells up with a picture 20 cells high gives .5. The lower
        // limit of 1 keeps the divisor from 0 while no picture has been fitted.
        Material[cameraY] = eye.Y / Math.Max(1, fitted.Height / MapConstants.DotPerCell);
        noise.Update(Material);
    }

    public override void Hide(float duration)
    {
        // Dropped before hiding, so that a fade-in that is cut off here has no callback left to
        // run.
        FadeInFinishedCallback = null;
        base.Hide(duration);
    }
}
