/*
 * Carries out the single actions of a scene. Action waits for the start delay, picks the handler
 * by the action's type, and for some types holds the scene for the action's duration. Spawn enters
 * characters in m_DicCharacter under the scene's own ids, and later actions and spoken lines find
 * them there, so a character has to be spawned before it can act. Particle effects and the latest
 * sound are remembered for Release to clear away.
 */
using System.Globalization;
using static Cairnwake.Game.ScenarioCharActionInfo.eCHAR_ACTION_TYPE;

namespace Cairnwake.Game;

/// <summary>What happens on the map during a scene.</summary>
public sealed partial class UI_ScenarioChatWindow
{
    const string BattleUISound = "BattleUISound", Effects = "DungeonEffect";

    /// <summary>How far from a character's feet what it feels is shown, by the last two digits of its number from 1 on.</summary>
    static readonly int[] EMOTICON_X = [.. Enumerable.Repeat(45, 13)], EMOTICON_Y = [.. Enumerable.Repeat(115, 13)];

    /// <summary>
    /// Types without an entry are silent, such as 4, 7 and 8. Type 10 has its sound too, but
    /// ShowEmoticon plays it by another call.
    /// </summary>
    static readonly Dictionary<int, string> EmoticonSounds = new()
    {
        [1] = "se_emot_sly", [2] = "se_emot_surprise", [3] = "se_emot_anger", [5] = "se_emot_mistake", [6] = "se_emot_cry", [9] = "se_emot_excite",
        [11] = "se_emot_idea", [12] = "se_emot_laugh", [13] = "se_emot_sulk", [14] = "se_question_mark", [15] = "se_emot_pleasant",
    };

    /// <summary>
    /// May be null; its users check it with Alive, so that camera actions then do nothing.
    /// </summary>
    static DungeonCamera? Camera => CameraManager.Instance.DungeonCamera;

    /// <summary>
    /// Cases that leave with yield break don't wait for the duration. A camera move of two seconds
    /// is therefore over for the scene as soon as it has begun, while a sound or a shake holds it
    /// for its duration.
    /// </summary>
    Steps Action(ScenarioActionBase info)
    {
        yield return Wait.Game(info.StartDelay);
        switch (info)
        {
            case ScenarioTalkInfo talk:
                // Kept in a field because StopRoutines has to stop the talk as well as the action
                // that waits for it.
                talking = Run(Talk(talk));
                yield return talking;
                yield break;
            case ScenarioSpawnInfo spawn:
                Spawn(spawn);
                yield break;
            case ScenarioCameraMoveInfo move:
                MoveCamera(move.Pos, move.Duration);
                yield break;
            case ScenarioCameraOrthoSizeInfo zoom:
                Camera.Alive()?.SetOrthoSizeDontCorrect(zoom.Scale);
                yield break;
            case ScenarioCharActionInfo act:
                // An id that was not spawned ends the action at once, and so does an act that the
                // scene needn't wait for.
                if (!m_DicCharacter.TryGetValue(act.Id, out BattleObject? character) || !Act(character, act))
                    yield break;
                break;
            case ScenarioEffectInfo effect:
                Effect(effect.Pos, effect.EffectName, effect.SoundName, effect.Scale);
                break;
            case ScenarioShakeInfo shake:
                Shake(shake.Factor, shake.Count);
                break;
            case ScenarioSoundInfo sound:
                PlaySound(sound.SoundName);
                break;
        }
        yield return Wait.Game(info.Duration);
    }

    /// <summary>
    /// An empty name plays nothing and leaves the remembered sound as it is. A new sound replaces
    /// it, so Release stops only the latest.
    /// </summary>
    void PlaySound(string name)
    {
        if (name.Length > 0)
            currentSound = SoundManager.Instance.PlayBattleSoundES(name, false);
    }

    // ---- characters

    void Spawn(ScenarioSpawnInfo info)
    {
        // Without a row nothing is placed or entered, and later actions for this id pass without
        // effect.
        if (CharacterInfoManager.Instance.GetCharacterInfo(info.CharId) is not { } row)
            return;
        BattleStatus status = new(row.GetCharacterStatInfo(1));
        status.UpdateStatus(true);
        // Things to collect and statues are placed as obstacles, which take no status; all other
        // types become characters in the player's group.
        BattleObject? placed = row.Type is eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_COLLECT_ITEM or eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_STATUE
            ? ObjectFactory.ActiveTestObstacle(info.CharId, info.X, info.Y, false, -1)
            : ObjectFactory.ActiveTestNPC(info.CharId, status, info.X, info.Y, false, BattleObject.PLAYER_GROUP);
        if (placed == null)
            return;
        placed.SetDirection((eOBJECT_DIR)info.Dir, false);
        if (info.Skin.Length > 0)
        {
            placed.m_Skel.SetSkin(info.Skin);
            placed.SetAnimation(GlobalVariable.STR_ANI_IDLE1, true);
        }
        // Zero or less keeps the scale that the figure came with.
        if (info.Scale > 0)
            placed.Marks.DefaultScale = new Vector3(info.Scale, info.Scale, 1);
        // 0 shows the figure at once in its default scale, 1 brings it with the player's effect,
        // and any other number with the enemy's.
        if (info.SpawnEffect != 0)
            Fallen.SummonEffect(placed, true, info.SpawnEffect == 1 ? "eff_summons" : "eff_summons_enemy");
        else
            placed.m_Skel.Pose.Scale = placed.DefaultScale;
        placed.EnableSimpleInfo = false;
        if (info.StartAni.Length > 0)
            placed.SetAnimation(info.StartAni, true);
        // If an id is spawned twice, later actions reach the newer object.
        m_DicCharacter[info.Id] = placed;
    }

    /// <summary>Whether the scene waits for it.</summary>
    bool Act(BattleObject character, ScenarioCharActionInfo info)
    {
        switch (info.eActionType)
        {
            case eCHANGE_DIR:
                SoundManager.Instance.PlayBattleSoundES("se_direction_change", false);
                character.SetDirection((eOBJECT_DIR)info.Dir, false);
                return false;
            case eEMOTICON:
                ShowEmoticon(character, info.Dir, info.EmoticonType);
                // Here the duration is how long the emoticon stays, counted by a routine of its
                // own while the scene goes on.
                hidesEmoticon = Run(HideEmoticon_C(info.Duration));
                return false;
            case eEFFECT:
                var part = (ParticleEffect.eATTACHMENT_PART)info.eAttachPart;
                // Remembered so that Release can remove the effect when the scene ends or is
                // skipped.
                if (ObjectFactory.ActiveAutoParticleEffect(Effects, info.EffectName, true, character, part, true, false).Alive() is { } effect)
                    listParticle.Add(effect);
                PlaySound(info.SoundName);
                return true;
            case eANIMATION:
                ShowCharAni(character, info.AniList);
                return true;
            default:
                return false;
        }
    }

    /// <summary>One clip goes on for ever; of several the last one does.</summary>
    static void ShowCharAni(BattleObject character, string[] list)
    {
        // The list must hold at least one name. This one, in first place, puts the character into
        // its dead state, and the rest of the list is ignored.
        if (list[0] == "dead1")
        {
            character.ChangeState(StateBase.eSTATE.eDEAD);
            return;
        }
        character.SetAnimation(list[0], list.Length == 1);
        for (int i = 1; i < list.Length; i++)
            character.AddAnimation(list[i], i == list.Length - 1);
    }

    /// <summary>
    /// There is one emoticon for all characters, so showing it for one takes it from another. In
    /// talks no timer is started; the end of a line or of the talk hides it.
    /// </summary>
    void ShowEmoticon(BattleObject character, int dir, int type)
    {
        // Otherwise the timer of an earlier emoticon would take this one away too soon.
        hidesEmoticon?.Stop();
        int number = HeroId.IndexOf(character.CharacterID);
        // Heroes 1 to 13 have the entries 0 to 12. Any other number, say 14, uses entry 0.
        int entry = number is >= 1 and <= 13 ? number - 1 : 0;
        if (type == 10)
            SoundManager.Instance.PlayBattleSoundES("se_detection", false);
        else if (EmoticonSounds.TryGetValue(type, out string? sound))
            SoundManager.Instance.PlayES(BattleUISound, sound, false, 0.05f);
        string side = dir != 0 ? "_l" : "_r";
        emoticon.Enable = true;
        // A direction other than 0 puts it on the right side and nearer by 1 in depth: for a
        // character at x 100 it stands at 145, and for direction 0 at 55.
        emoticon.Position = character.Pose.WorldPosition + new Vector3(dir != 0 ? EMOTICON_X[entry] : -EMOTICON_X[entry], EMOTICON_Y[entry], dir != 0 ? -1 : 0);
        emoticon.SetSkin($"skin_{type}");
        emoticon.SetAnimation("appearance1" + side, false, false);
        emoticon.AddAnimation($"idle{type}{side}", true);
    }

    Steps HideEmoticon_C(float seconds)
    {
        yield return Wait.Game(seconds);
        emoticon.Enable = false;
    }

    // ---- the map; a place is a tile, or the middle for -1, and how far from it

    void Effect(int[] pos, string name, string sound, string scale)
    {
        // Before the effect is asked for, so the sound is heard even if there is no effect.
        PlaySound(sound);
        if (ObjectFactory.ActiveAutoParticleEffect(Effects, name, false).Alive() is not { } effect)
            return;
        // Without a tile the offsets count from x 0 and y 0, at the depth of tile 5, 5, or at 0 if
        // that is missing too.
        Vector3 from = Tile(pos).Alive()?.Pose.WorldPosition ?? new Vector3(0, 0, BattleMapManager.Instance.GetBattleTile(5, 5).Alive()?.Pose.WorldPosition.Z ?? 0);
        effect.Position = from + new Vector3(pos[2], pos[3], 0);
        // Read with a point in every language of the system, so "1.5" is one and a half
        // everywhere. An empty text or one with a sign fails, and the scale stays.
        if (float.TryParse(scale, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float size))
            effect.Pose.Scale = new Vector3(size);
        effect.Play();
        listParticle.Add(effect);
    }

    /// <summary>
    /// The first two numbers name the tile, the last two are added to its position. Without a tile
    /// they count from zero. A duration of 0 or less jumps there; nothing here waits for the move
    /// to end.
    /// </summary>
    static void MoveCamera(int[] pos, float duration)
    {
        Vector3 tile = Tile(pos).Alive()?.Pose.WorldPosition ?? Vector3.Zero;
        Vector2 target = new(tile.X + pos[2], tile.Y + pos[3]);
        if (duration > 0)
            Camera.Alive()?.OnMoveToTarget(target, duration, eEASE.eEASE_SINE, eEASE_SETUP.eEASE_SETUP_IN_OUT, true);
        else
            Camera.Alive()?.SetCameraPos(target, true, true);
    }

    static BattleTile? Tile(int[] pos) => BattleMapManager.Instance.GetBattleTile(pos[0], pos[1]);

    void Shake(float factor, int count)
    {
        // The sound below is played even when there is no camera to shake.
        Camera.Alive()?.OnShakeCamera(factor, count);
        currentSound = SoundManager.Instance.PlayES(BattleUISound, "se_quake", false, 0.05f);
    }
}
