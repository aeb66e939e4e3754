/*
 * Holds the strings by which code finds clips, bones, sorting layers, clip events, table keys,
 * stored options and messages, so that both sides meet on one spelling. Apart from the four scene
 * names, the public members are constants, fixed when the code is built. The scene names are
 * properties over PerWorld holders and are filled while the game runs, so a scene has to write its
 * name before a comparison with it means anything. Nothing here checks a string against the
 * content, so a changed value has to change there as well.
 */
namespace Utils;

/// <summary>Names that code and content share: whoever draws a figure or a screen finds here what it has to bring.</summary>
public static class GlobalVariable
{
    /// <summary>
    /// As a constant it is copied into the code that uses it, so assemblies that refer to it must
    /// be rebuilt after a change.
    /// </summary>
    public const int MAX_FLOOR_COUNT = 6;

    /// <summary>
    /// The readonly protects the holders, not the names in them, which the setters below replace.
    /// The starting function gives a string, so reading a name before its scene has written it does
    /// not yield null.
    /// </summary>
    static readonly PerWorld<string> entrance = new(() => ""), title = new(() => ""), dungeon = new(() => ""), mainMenu = new(() => "");

    /// <summary>The scenes write their own names here; before that they are empty.</summary>
    public static string STR_SCENE_ENTRANCE { get => entrance.Value; set => entrance.Value = value; }

    /// <summary>
    /// Being a property, a scene name cannot serve as a case label or a default argument; compare
    /// it with ==, as TouchEffect does.
    /// </summary>
    public static string STR_SCENE_TITLE { get => title.Value; set => title.Value = value; }
    /// <summary>
    /// TouchEffect compares the current scene's name with this one and, on a match, holds its
    /// effect back until UIManager reports the reward as shown.
    /// </summary>
    public static string STR_SCENE_DUNGEON { get => dungeon.Value; set => dungeon.Value = value; }
    public static string STR_SCENE_MAINMENU { get => mainMenu.Value; set => mainMenu.Value = value; }

    // Clips that every figure of a kind has.
    public const string STR_ANI_PAUSE1 = "pause1";
    /// <summary>
    /// This value is also the beginning of the next two, so a test by prefix would take "ready1_2"
    /// and "ready1_3" for it; compare whole names. The same goes for "dead1" and "dead1_loop".
    /// </summary>
    public const string STR_ANI_READY1 = "ready1";
    public const string STR_ANI_READY1_2 = "ready1_2";
    public const string STR_ANI_READY1_3 = "ready1_3";
    public const string STR_ANI_APPEARANCE1 = "appearance1";
    public const string STR_ANI_APPEARANCE_BREAK = "appearance_break";
    public const string STR_ANI_DAMAGE1 = "damage1";
    public const string STR_ANI_DAMAGE2 = "damage2";
    public const string STR_ANI_DEAD1 = "dead1";
    public const string STR_ANI_DEAD2 = "dead2";
    public const string STR_ANI_DEAD1_LOOP = "dead1_loop";
    public const string STR_ANI_IDLE1 = "idle1";
    public const string STR_ANI_IDLE2 = "idle2";
    public const string STR_ANI_IDLE3 = "idle3";
    public const string STR_ANI_IDLE4 = "idle4";
    /// <summary>
    /// The value has no 1 after "idle", unlike the constant's name. Content must follow the value,
    /// which cannot be worked out from the name.
    /// </summary>
    public const string STR_ANI_IDLE1_ORB1 = "idle_orb1";
    public const string STR_ANI_MOVE1 = "move1";
    public const string STR_ANI_MOVE2 = "move2";
    public const string STR_ANI_MOVE3 = "move3";
    public const string STR_ANI_MOVE3_1 = "move3_1";
    public const string STR_ANI_MOVE3_2 = "move3_2";
    public const string STR_ANI_MOVE4 = "move4";
    public const string STR_ANI_PUSH1 = "push1";
    public const string STR_ANI_PUSH2 = "push2";
    /// <summary>
    /// In the attack and magic clips the first number follows the word without an underscore:
    /// "skill_attack1_1", not "skill_attack_1_1".
    /// </summary>
    public const string STR_ANI_SKILL_ATT_1_1 = "skill_attack1_1";
    public const string STR_ANI_SKILL_ATT_2_1 = "skill_attack2_1";
    public const string STR_ANI_SKILL_ATT_3_1 = "skill_attack3_1";
    public const string STR_ANI_SKILL_ATT_4_1 = "skill_attack4_1";
    public const string STR_ANI_SKILL_MAG_1_1 = "skill_magic1_1";
    public const string STR_ANI_SKILL_MAG_2_1 = "skill_magic2_1";
    public const string STR_ANI_SKILL_MAG_2_1_1 = "skill_magic2_1_1";
    public const string STR_ANI_SKILL_MAG_3_1 = "skill_magic3_1";
    public const string STR_ANI_SKILL_DEF1 = "skill_defense1";
    /// <summary>
    /// The buff clips begin with "skill_" as well, though their constants do not say so; a search
    /// of the content has to use the value.
    /// </summary>
    public const string STR_ANI_BUFF_1_1 = "skill_buff1_1";
    public const string STR_ANI_BUFF_1_2 = "skill_buff1_2";
    public const string STR_ANI_BUFF_2_1 = "skill_buff2_1";
    public const string STR_ANI_OPEN1 = "open1";
    public const string STR_ANI_OPEN2 = "open2";
    public const string STR_ANI_EXIT1 = "exit1";
    public const string STR_ANI_BATTLE1 = "battle1";
    public const string STR_ANI_EMPTY1 = "empty1";
    public const string STR_ANI_EVENT1 = "event1";
    public const string STR_ANI_EVENT2 = "event2";
    public const string STR_ANI_OFF = "off";
    public const string STR_ANI_SPECIAL1 = "special1";
    public const string STR_ANI_SPECIAL_LOOP1_1 = "special_loop1_1";
    public const string STR_ANI_SPECIAL_LOOP1_2 = "special_loop1_2";
    public const string STR_ANI_SEARCH1 = "search1";
    public const string STR_ANI_COMPLETE1 = "complete1";
    public const string STR_ANI_SEARCHED1 = "searched1";
    public const string STR_ANI_BOSSNAME = "bossname";
    public const string STR_ANI_WEEKDUNGEON_APPEAR = "week_ui_appearance";
    public const string STR_ANI_WEEKDUNGEON_DISAPPEAR = "week_ui_disappearance";
    /// <summary>
    /// The doll clips carry no number, so "idle" here and "idle1" above are different clips, and a
    /// doll needs its own set.
    /// </summary>
    public const string STR_ANI_DOLL_APPEAR = "appear";
    public const string STR_ANI_DOLL_IDLE = "idle";
    public const string STR_ANI_DOLL_SKILL = "skill";
    public const string STR_ANI_DOLL_DISAPPEAR = "disappear";

    // Bones that effects, bars and cameras follow.
    public const string STR_BONE_ROOT = "root";
    public const string STR_BONE_HEAD = "eff_head";
    public const string STR_BONE_BODY = "eff_body";
    public const string STR_BONE_EYE = "eff_eye";
    /// <summary>
    /// Not every bone begins with "eff_": this one, the root, the weapon, the bottom and the camera
    /// bones do not, so the prefix cannot be used to recognise a bone.
    /// </summary>
    public const string STR_BONE_HP = "hpbar1";
    public const string STR_BONE_FIRE = "eff_fire";
    public const string STR_BONE_WEAPON1 = "weapon1";
    public const string STR_BONE_BOTTOM1 = "bottom1";
    public const string STR_BONE_CAMERA1 = "camera1";
    public const string STR_BONE_RING = "eff_ring";
    public const string STR_BONE_EVENT_BODY = "eff_event_body";
    public const string STR_BONE_TEMPEST = "eff_tempest";
    public const string STR_BONE_CAMERA_FOCUS = "camera_focus";
    public const string STR_BONE_TWISTER = "eff_twister";
    public const string STR_BONE_JAR = "eff_jar";
    public const string STR_BONE_VOLCANO_HANDS1 = "magicring_1";
    public const string STR_BONE_VOLCANO_HANDS2 = "magicring_2";

    // What floats over a unit beside numbers.
    public const string STR_MISS = "Miss";
    public const string STR_BLOCK = "Block";
    public const string STR_LINK = "Link";
    public const string STR_INVALID = "Invalid";

    // The group that holds the town's interface, and the sorting layers from back to front.
    public const string UI2000 = "UI";
    /// <summary>
    /// The digit in the constant's name gives the order, so Layer3 is drawn over Layer2. A new
    /// layer in between would mean renumbering those in front of it.
    /// </summary>
    public const string Layer0 = "Default";
    public const string Layer1 = "Temp";
    public const string Layer2 = "Background";
    public const string Layer3 = "Character";
    public const string Layer4 = "Foreground";
    /// <summary>
    /// The same text as UI2000, but that names a group of objects and this a sorting layer, so one
    /// can change without the other. It is also separate from eOBJECT_LAYER.eUI, which decides
    /// which camera sees an object.
    /// </summary>
    public const string Layer5 = "UI";
    public const string Layer6 = "Effect";

    // Events that clips tell.
    public const string STR_EVENT_END = "eff_end";
    public const string STR_EVENT_BOSSNAME = "bossname01";
    /// <summary>
    /// Shares the "eff_" beginning with many bones but is an event; what such a name refers to
    /// depends on where it is used.
    /// </summary>
    public const string STR_EVENT_TRAIL = "eff_trail";
    public const string STR_EVENT_BOSS_SUMMON = "summon01";
    public const string STR_EVENT_EXERCISE_SKILL = "see01";
    /// <summary>
    /// An event, not to be confused with the clip "week_ui_appearance", whose words stand in a
    /// different order.
    /// </summary>
    public const string STR_EVENT_START_WEEK = "start_week_ui";
    public const string STR_EVENT_END_WEEK = "end_week_ui";
    public const string STR_EVENT_BOSSNAME_APPEARANCE = "bossname_appearance";
    public const string STR_EVENT_BOSSNAME_DISAPPEARANCE = "bossname_disappearance";
    public const string STR_EVENT_ACTIVATE_EFFECT = "activate_effect";
    /// <summary>
    /// Begins with the whole of the event before it, so a prefix test for "activate_effect" would
    /// catch both.
    /// </summary>
    public const string STR_EVENT_ACTIVATE_EFFECT_ATTATCH = "activate_effect_attatch";
    public const string STR_EVENT_CAMERA_ORTHOSIZE = "camera_orthosize";
    public const string STR_EVENT_CAMERA_SHAKE = "camera_shake";
    public const string STR_EVENT_PLAY_EFFECT_SOUND = "play_es";
    public const string STR_EVENT_DISSOLVE = "dissolve";

    // What goes with battle situations and lessons, by name; in the code it is SituationArgs and TutorialArgs.
    public const string STR_HASH_DAMAGE_INFO = "DamageInfo";
    public const string STR_HASH_RESTORE_INFO = "RestoreInfo";
    public const string STR_HASH_REFLECT_INFO = "ReflectInfo";
    public const string STR_HASH_BATTLE_SKILL = "BattleSkill";
    public const string STR_HASH_TUTORIAL_TOUCH_DOWN_TILE = "TD_1";
    public const string STR_HASH_TUTORIAL_BASIC_MOVE_FIRST_TOUCH_END_BOOL = "TE_1";

    // Stored options of the battle.
    public const string PLAYER_PREFS_DOUBLE_MODE = "BattleDoubleMode";
    /// <summary>
    /// A stored option is found again only under the same string; after a change here, a choice
    /// saved earlier would no longer be read.
    /// </summary>
    public const string PLAYER_PREFS_AUTO_MODE = "BattleAutoMode";
    public const string PLAYER_PREFS_SIMPLEINFO_MODE = "BattleSimpleInfoMode";

    // Messages to battle states and the battle's interface.
    public const string STR_MSG_SIMPLE_MODE = "SimpleMode";
    /// <summary>
    /// Sender and receiver have to use the same string. A mismatch is not noticed when building,
    /// which is a reason to use the constant on both sides instead of a literal.
    /// </summary>
    public const string STR_MSG_DETAIL_MODE = "DetailMode";
    public const string STR_MSG_START_MOVE = "StartMove";
    public const string STR_MSG_CANCEL_MOVE = "CancelMove";
    public const string STR_MSG_REFRESH_MOVE_MODE = "RefreshMoveMode";
}
