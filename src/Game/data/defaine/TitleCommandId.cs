/*
 * One flat list of commands numbered implicitly from 0, with Non as the default; a member put in
 * the middle renumbers those after it.
 */
namespace Vorn.Defaine;

/// <summary>Everything that the title's menus offer.</summary>
public enum TitleCommandId
{
    Non,
    LoadGame,
    NewGame,
    Extra,
    Option,
    ExitGame,
    PictureBook,
    SoundPlayer,
    Gallery,
    ExtraBack,
    ExtraDungeon,
    StrongNewGame,
    Config,
    PORTAL,
    PrivacyPolicy,
    License,
    GamePadSetting,
    KeyboardSetting,
    Language,
    ScreenSettings,
    Back,
    SettingConfigBack,
    SystemSettings,
    SoundSettings,
    InputSettings,
    CloudSave,
}
