namespace Vorn.Battle;
