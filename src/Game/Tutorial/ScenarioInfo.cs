/*
 * Loads the scenes from XML rows and hands them out by stage and type. ScenarioManager.Parse makes
 * a ScenarioInfo for each row, which goes through its ActionInfo children, lets
 * ScenarioActionBase.New choose the subclass by TYPE and has that subclass read the common fields
 * and its own. A value that cannot be read is told by an exception and not by the returned bool,
 * and it drops the whole scene. Afterwards callers ask for actions and talk lines by numbers from
 * 1, and get null beyond the last.
 */
using System.Globalization;
using System.Xml;

namespace Cairnwake.Game;

/// <summary>The scenes that are played on a battle map, by stage and moment. The guide's talks have stage numbers of their own.</summary>
public sealed class ScenarioManager : Singleton<ScenarioManager>
{
    /// <summary>
    /// GetScenarioInfo tries the exact pair first. Then integer division keeps the ten thousands
    /// and the last two digits: stage 20305 becomes 20000 + 100 + 5 = 20105, with the same type.
    /// For a stage like 10101 both keys are equal, so the second try finds nothing new.
    /// </summary>
    readonly Dictionary<(int StageId, int Type), ScenarioInfo> m_DicScenario = [];

    /// <summary>A scene with something wrong in it is left out, and of two for the same moment the first counts.</summary>
    public bool Parse(string fileName)
    {
        // Emptied before the file is read, so scenes of an earlier file do not outlive a read that
        // fails.
        m_DicScenario.Clear();
        return XmlUtil.ReadRows(fileName, "Scenario/ScenarioInfo", node =>
        {
            ScenarioInfo scenario = new();
            // Built from the raw text before parsing, so that the warning can name the row even if
            // its STAGE_ID or TYPE is what cannot be read.
            string place = $"The scenario {node.Text("STAGE_ID")}, {node.Text("TYPE")}";
            try
            {
                // Parsing numbers throws FormatException or OverflowException, and Enum.Parse
                // throws ArgumentException for an unknown name. Anything else is not caught here.
                scenario.Parse(node);
            }
            catch (Exception e) when (e is FormatException or OverflowException or ArgumentException)
            {
                TQLogManager.LogWarning($"{place} is left out: {e.Message}");
                // Leaves only the callback of this row, before the half-read scene can be added.
                return;
            }
            if (!m_DicScenario.TryAdd((scenario.StageId, scenario.Type), scenario))
                TQLogManager.LogWarning($"{place} is there already");
        });
    }

    /// <summary>A stage without a scene of its own has that of the first floor's stage with its number.</summary>
    public ScenarioInfo? GetScenarioInfo(int stageId, int type) =>
        m_DicScenario.GetValueOrDefault((stageId, type)) ?? m_DicScenario.GetValueOrDefault((stageId / 10000 * 10000 + 100 + stageId % 100, type));
}

/// <summary>A scene: actions that follow each other, and some that are there before it begins.</summary>
public sealed class ScenarioInfo
{
    /// <summary>
    /// The table writes these as numbers and the dictionary holds them as int, so the order
    /// matters: counting from 1, eTALK_1 is 4 and eTALK_2 is 5. A new name in the middle would
    /// shift the keys of those after it.
    /// </summary>
    public enum eTYPE { eSTART = 1, eEND, eNEXT_FLOOR, eTALK_1, eTALK_2, eTALK_3, eTALK_4 }

    /// <summary>
    /// Both are lists in the order of the file. For m_DicAction that order is the numbering of the
    /// steps.
    /// </summary>
    readonly List<ScenarioActionBase> m_ListPreLoad = [], m_DicAction = [];

    public int StageId { get; private set; }
    public int Type { get; private set; }
    public string BackgroundResName { get; private set; } = "";

    /// <summary>The music's bundle and name, with a "/" between.</summary>
    public string BGM { get; private set; } = "";

    /// <summary>
    /// The result is true whenever it returns at all; failure comes as an exception from the fields
    /// or actions.
    /// </summary>
    public bool Parse(XmlNode node)
    {
        m_ListPreLoad.Clear();
        m_DicAction.Clear();
        StageId = node.Int("STAGE_ID");
        Type = node.Int("TYPE");
        BackgroundResName = node.Text("BACKGROUND_RES_NAME");
        BGM = node.Text("BGM");
        foreach (XmlNode child in node.SelectNodes("ActionInfo")!)
        {
            ScenarioActionBase action = ScenarioActionBase.New(child);
            if (!action.Parse(child))
                continue;
            // Counted before the action is added, so the first gets 1 and GetAction(1) finds it at
            // index 0. Preloaded actions keep 0 and leave no gap: in the order action, preload,
            // action the steps are 1, 0 and 2.
            if (!action.IsPreLoad)
                action.Step = m_DicAction.Count + 1;
            (action.IsPreLoad ? m_ListPreLoad : m_DicAction).Add(action);
        }
        return true;
    }

    /// <summary>Steps count from 1.</summary>
    public ScenarioActionBase? GetAction(int step) => m_DicAction.ElementAtOrDefault(step - 1);

    /// <summary>
    /// This is also the number of the last step, since preloaded actions are not counted.
    /// </summary>
    public int GetActionCount() => m_DicAction.Count;

    /// <summary>
    /// The list itself and not a copy, so what a caller changes in it stays changed for the scene.
    /// </summary>
    public List<ScenarioActionBase> GetPreLoadAction() => m_ListPreLoad;
}

/// <summary>Something that happens in a scene.</summary>
public abstract class ScenarioActionBase
{
    /// <summary>
    /// The table writes the names without their "e", as TALK for eTALK. Renaming one therefore
    /// changes what the table has to say.
    /// </summary>
    public enum eTYPE { eTALK = 1, eCHAR_SPAWN, eCAMERA_MOVE, eCAMERA_ORTHOSIZE, eCHAR_ACTION, eEFFECT, eSHAKE, eSOUND }

    /// <summary>0 for what is there before the scene begins.</summary>
    public int Step { get; set; }
    public eTYPE eType { get; private set; }

    /// <summary>In seconds.</summary>
    public float StartDelay { get; private set; }
    public float Duration { get; private set; }
    public float EndDelay { get; private set; }

    /// <summary>The scene goes on by itself after it.</summary>
    public bool IsAutoNext { get; private set; } = true;
    public bool IsPreLoad { get; private set; }

    /// <summary>
    /// Each subclass calls this from its own Parse; without that call the type, the times and the
    /// flags would keep their defaults.
    /// </summary>
    public virtual bool Parse(XmlNode node)
    {
        eType = Kind<eTYPE>(node, "TYPE");
        StartDelay = node.Decimal("START_DELAY");
        EndDelay = node.Decimal("END_DELAY");
        Duration = node.Decimal("DURATION");
        IsPreLoad = IsSet(node, "PRELOAD");
        // The other way round than PRELOAD: an empty AUTO_NEXT lets the scene go on by itself, and
        // any text in it turns that off.
        IsAutoNext = !IsSet(node, "AUTO_NEXT");
        return true;
    }

    /// <summary>
    /// The type is read here to choose the class, and again in Parse to store it. A misspelled name
    /// throws in Kind and never reaches the last arm, but a value newly added to eTYPE would become
    /// a sound until it has an arm of its own.
    /// </summary>
    internal static ScenarioActionBase New(XmlNode node) => Kind<eTYPE>(node, "TYPE") switch
    {
        eTYPE.eTALK => new ScenarioTalkInfo(),
        eTYPE.eCHAR_SPAWN => new ScenarioSpawnInfo(),
        eTYPE.eCAMERA_MOVE => new ScenarioCameraMoveInfo(),
        eTYPE.eCAMERA_ORTHOSIZE => new ScenarioCameraOrthoSizeInfo(),
        eTYPE.eCHAR_ACTION => new ScenarioCharActionInfo(),
        eTYPE.eEFFECT => new ScenarioEffectInfo(),
        eTYPE.eSHAKE => new ScenarioShakeInfo(),
        _ => new ScenarioSoundInfo(),
    };

    // ---- how the table writes things; what has no meaning throws

    protected static T Kind<T>(XmlNode node, string name) where T : struct, Enum => Enum.Parse<T>("e" + node.Text(name));

    /// <summary>Whatever stands there, even "0".</summary>
    internal static bool IsSet(XmlNode node, string name) => node.Text(name).Length > 0;

    /// <summary>
    /// Empty text gives 0, but text that is no whole number throws, and so the scene is left out.
    /// </summary>
    protected static int StrictInt(XmlNode node, string name) => IsSet(node, name) ? int.Parse(node.Text(name), CultureInfo.InvariantCulture) : 0;

    /// <summary>Column and row of a tile, -1 for none, and how far from it; what isn't written stays.</summary>
    internal static void Place(XmlNode node, string name, int[] place)
    {
        string[] numbers = IsSet(node, name) ? node.Pieces(name) : [];
        // Fewer numbers than places are fine: 3 and 7 written over [-1, -1, 1, 1] give [3, 7, 1,
        // 1]. A fifth number throws here, before anything is written.
        if (numbers.Length > place.Length)
            throw new FormatException($"{name} has too many numbers");
        for (int i = 0; i < numbers.Length; i++)
            place[i] = int.Parse(numbers[i], CultureInfo.InvariantCulture);
    }
}

public sealed class ScenarioTalkInfo : ScenarioActionBase
{
    readonly List<ScenarioTalk> m_DicTalk = [];

    /// <summary>
    /// Lines are added without clearing, so an object may be parsed only once. New makes a fresh
    /// one for each ActionInfo, which keeps to that.
    /// </summary>
    public override bool Parse(XmlNode node)
    {
        base.Parse(node);
        foreach (XmlNode line in node.SelectNodes("TalkInfo")!)
            m_DicTalk.Add(new ScenarioTalk(line, m_DicTalk.Count + 1));
        return true;
    }

    /// <summary>Lines count from 1.</summary>
    public ScenarioTalk? GetTalk(int step) => m_DicTalk.ElementAtOrDefault(step - 1);

    public int GetTalkCount() => m_DicTalk.Count;
}

/// <summary>One line of a talk, and what happens on the map while it is read.</summary>
public sealed class ScenarioTalk
{
    internal ScenarioTalk(XmlNode node, int step)
    {
        Step = step;
        TextDesc = node.Text("TEXT_DESC");
        // Spaces are taken out, so "a b" and "ab" name the same speaker.
        ResName = node.Text("RES_NAME").Replace(" ", "");
        Dir = node.Int("DIR");
        Feeling = node.Text("FEELING");
        EmoticonCharId = node.Int("EMOTICON_CHAR_ID");
        EmoticonType = node.Int("EMOTICON_TYPE");
        EmoticonDir = node.Int("EMOTICON_DIR");
        IsEmoticonEnd = ScenarioActionBase.IsSet(node, "EMOTICON_END");
        AniCharId = node.Int("ANI_CHAR_ID");
        AniList = node.Pieces("ANI_LIST");
        // Property initializers run before the constructor's body, so the array already holds its
        // defaults here and Place only writes over what the table gives.
        ScenarioActionBase.Place(node, "CAMERA_MOVE_POS", CameraMovePos);
        CameraMoveDuration = node.Decimal("CAMERA_MOVE_DURATION");
    }

    public int Step { get; }

    /// <summary>The text's key.</summary>
    public string TextDesc { get; }

    /// <summary>Who speaks, and 1 for the left side.</summary>
    public string ResName { get; }
    public int Dir { get; }

    /// <summary>In the face of those who have one for it: glad, worried or cross.</summary>
    public string Feeling { get; }

    /// <summary>0 for none.</summary>
    public int EmoticonCharId { get; }
    public int EmoticonType { get; }
    public int EmoticonDir { get; }
    public bool IsEmoticonEnd { get; }

    /// <summary>0 for none.</summary>
    public int AniCharId { get; }
    public string[] AniList { get; }

    /// <summary>
    /// Without a position in the table the tile stays -1, -1 for none. The last two start at 1,
    /// unlike the 0 in the camera and effect actions.
    /// </summary>
    public int[] CameraMovePos { get; } = [-1, -1, 1, 1];
    public float CameraMoveDuration { get; }
}

public sealed class ScenarioSpawnInfo : ScenarioActionBase
{
    public int Id { get; private set; }
    public int CharId { get; private set; }
    public int Dir { get; private set; }
    public int X { get; private set; }
    public int Y { get; private set; }

    /// <summary>Below 0 for the character's own.</summary>
    public float Scale { get; private set; } = -1;
    public string Skin { get; private set; } = "";
    public string StartAni { get; private set; } = "";
    public int SpawnEffect { get; private set; }

    public override bool Parse(XmlNode node)
    {
        base.Parse(node);
        Id = node.Int("ID");
        CharId = node.Int("CHAR_ID");
        X = node.Int("X");
        Y = node.Int("Y");
        Dir = node.Int("DIR");
        SpawnEffect = StrictInt(node, "SPAWN_EFFECT");
        // Read only if something is written, so that an empty cell leaves the -1 that stands for
        // the character's own scale. A written "0" counts as a value.
        if (IsSet(node, "SCALE"))
            Scale = node.Decimal("SCALE");
        StartAni = node.Text("START_ANI");
        Skin = node.Text("SKIN");
        return true;
    }
}

public sealed class ScenarioCameraMoveInfo : ScenarioActionBase
{
    /// <summary>
    /// The property has no setter; Place fills this one array, which each action has for itself.
    /// </summary>
    public int[] Pos { get; } = [-1, -1, 0, 0];

    public override bool Parse(XmlNode node)
    {
        Place(node, "POS", Pos);
        return base.Parse(node);
    }
}

public sealed class ScenarioCameraOrthoSizeInfo : ScenarioActionBase
{
    /// <summary>Half of the height that the camera shows.</summary>
    public float Scale { get; private set; }

    public override bool Parse(XmlNode node)
    {
        // The table gives either the name of one of these constants or a number. As nameof ties
        // the words to the constants, renaming a constant changes what the table must write. A
        // number needs a dot on every machine, as in "3.5", and text that is neither gives 0
        // without dropping the scene.
        Scale = node.Text("SCALE") switch
        {
            nameof(DungeonCamera.INGAME_DIRECTION_ORTHO_SIZE) => DungeonCamera.INGAME_DIRECTION_ORTHO_SIZE,
            nameof(DungeonCamera.MIN_ORTHO_SIZE) => DungeonCamera.MIN_ORTHO_SIZE,
            nameof(DungeonCamera.MAX_ORTHO_SIZE) => DungeonCamera.MAX_ORTHO_SIZE,
            nameof(DungeonCamera.DEFAULT_ORTHO_SIZE) => DungeonCamera.DEFAULT_ORTHO_SIZE,
            string size => float.TryParse(size, NumberStyles.Float, CultureInfo.InvariantCulture, out float own) ? own : 0,
        };
        return base.Parse(node);
    }
}

public sealed class ScenarioCharActionInfo : ScenarioActionBase
{
    public enum eCHAR_ACTION_TYPE { eCHANGE_DIR = 1, eEMOTICON, eEFFECT, eANIMATION }

    /// <summary>
    /// Tells which kind of action is meant. The fields below are read for every kind, so those that
    /// a kind has no use for may be filled too.
    /// </summary>
    public eCHAR_ACTION_TYPE eActionType { get; private set; }
    public int Id { get; private set; }
    public int Dir { get; private set; }
    public int EmoticonType { get; private set; }
    public string EmoticonResName { get; private set; } = "";
    public string EffectName { get; private set; } = "";

    /// <summary>A <see cref="ParticleEffect.eATTACHMENT_PART"/>.</summary>
    public int eAttachPart { get; private set; }
    public string SoundName { get; private set; } = "";
    public string[] AniList { get; private set; } = [];

    public override bool Parse(XmlNode node)
    {
        base.Parse(node);
        eActionType = Kind<eCHAR_ACTION_TYPE>(node, "ACTION_TYPE");
        Id = node.Int("ID");
        Dir = node.Int("DIR");
        EmoticonType = node.Int("EMOTICON_TYPE");
        // One column serves both, so an emoticon and an effect cannot be named apart in the same
        // action.
        EmoticonResName = EffectName = node.Text("EFFECT_NAME");
        eAttachPart = StrictInt(node, "ATTACHMENT_PART");
        SoundName = node.Text("SOUND_NAME");
        AniList = node.Pieces("ANI_LIST");
        return true;
    }
}

public sealed class ScenarioEffectInfo : ScenarioActionBase
{
    public string EffectName { get; private set; } = "";

    /// <summary>A <see cref="ParticleEffect.eATTACHMENT_PART"/>.</summary>
    public int eAttachPart { get; private set; }
    public string SoundName { get; private set; } = "";

    /// <summary>A number, read when it is played; empty for the usual size.</summary>
    public string Scale { get; private set; } = "";
    public int[] Pos { get; } = [-1, -1, 0, 0];

    public override bool Parse(XmlNode node)
    {
        base.Parse(node);
        EffectName = node.Text("EFFECT_NAME");
        SoundName = node.Text("SOUND_NAME");
        // Kept as text, so a wrong number here does not drop the scene while loading, as one in
        // POS would.
        Scale = node.Text("SCALE");
        eAttachPart = StrictInt(node, "ATTACHMENT_PART");
        Place(node, "POS", Pos);
        return true;
    }
}

public sealed class ScenarioShakeInfo : ScenarioActionBase
{
    public float Factor { get; private set; }
    public int Count { get; private set; }

    public override bool Parse(XmlNode node)
    {
        Factor = node.Decimal("FACTOR");
        Count = node.Int("COUNT");
        // The base may come before or after the own fields, since neither reads what the other has
        // set.
        return base.Parse(node);
    }
}

public sealed class ScenarioSoundInfo : ScenarioActionBase
{
    public string SoundName { get; private set; } = "";

    public override bool Parse(XmlNode node)
    {
        SoundName = node.Text("SOUND_NAME");
        return base.Parse(node);
    }
}
