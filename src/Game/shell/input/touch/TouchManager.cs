using Engine;

namespace System.Touch;

/// <summary>Keeps the fingers, and the areas that shut off what lies below them while they are touched.</summary>
public sealed partial class TouchManager : SingletonComponent<TouchManager>
{
    readonly TouchInfo[] touchInfos = [.. Enumerable.Range(0, Engine.Input.MostTouches).Select(i => new TouchInfo(i))];

    [MayBeEmpty]
    readonly LiveList<TouchMask> maskList = new();

    protected override int Rank => Vorn.Ranks.TouchManager;

    /// <summary>Of the touched masks the highest; 0 without any.</summary>
    public uint MaskPriority { get; private set; }

    /// <summary>A finger that no screen has answers as one that is not there.</summary>
    public bool TryGetTouchInfo(out TouchInfo info, int index = 0)
    {
        bool isKnown = index < touchInfos.Length;
        info = isKnown ? touchInfos[index] : new(index);
        return isKnown;
    }

    public static int GetTouchCount() => Engine.Input.TouchCount;

    public void AddMask(TouchMask mask) => maskList.Add(mask);

    public void RemoveMask(TouchMask mask) => maskList.Remove(mask);

    protected override void OnUpdate()
    {
        var touches = Engine.Input.Touches;
        for (int i = 0; i < touchInfos.Length; i++)
            touchInfos[i].Update(touches[i]);
        uint highest = 0;
        foreach (var mask in maskList)
            if (mask.IsRunning && mask.UpdateHitCheck(touchInfos[0]))
                highest = Math.Max(highest, mask.TouchPriority);
        MaskPriority = highest;
    }
}

/// <summary>An invisible area. While it is touched, nothing of a lower priority is.</summary>
public sealed partial class TouchMask : Component
{
    public uint TouchPriority { get; set; } = 1;

    protected override void OnWake() => TouchManager.Bind(m => m.AddMask(this));

    protected override void OnTeardown() => TouchManager.Bind(m => m.RemoveMask(this));

    internal bool UpdateHitCheck(TouchInfo info) => (info.IsDown || info.IsDrag) && HitChecker.IsIn(Node, info.TouchPosition);
}
