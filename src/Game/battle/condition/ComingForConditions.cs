namespace Vorn.Battle;

// What conditions ask of whoever makes this. A member of the same name in the class itself takes precedence at once.
static class ComingForConditions { extension(EventCommand command) { public void MyPlayEffect(int[] characterIds, int effectId) { } } }
