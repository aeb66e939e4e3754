namespace Cairnwake.Game;

/// <summary>
/// A row of the steps that a hero has left. Those that the drawn way takes light up: with how many are left after them, or
/// with what stands there. Whoever places it tells it whose turn it is, and when the way has changed.
/// </summary>
public sealed class UI_Battle_Move : Component
{
    const float ICON_OFFSET = 80;

    readonly List<UI_Battle_Move_Icon> m_MoveIconList = [];
    CGameObjectPool<UI_Battle_Move_Icon> m_MoveIconPool = null!;
    BattleObject? m_CurrentTurnObj;

    /// <summary>Where the layout has it; the middle of the row stays there.</summary>
    Vector3 middle;

    protected override void Created()
    {
        middle = Pose.Position;
        m_MoveIconPool = new(20, Make, icon => Show(icon, false), icon => Show(icon, true));

        UI_Battle_Move_Icon Make()
        {
            UI_Battle_Move_Icon icon = UIManager.Make<UI_Battle_Move_Icon>("MainMenu", "battle_move_icon");
            icon.Object.SetParent(Object, false);
            return icon;
        }

        static bool Show(UI_Battle_Move_Icon icon, bool isShown) => icon.Object.Active = isShown;
    }

    /// <summary>As many dark icons as the hero has steps; none without a hero.</summary>
    public void SettingIcons(BattleObject? currentTurnObj)
    {
        m_CurrentTurnObj = currentTurnObj;
        m_MoveIconPool.RestorePool();
        m_MoveIconList.Clear();
        for (int i = 0; currentTurnObj != null && i < PlayManager.Instance.RemainAP; i++)
        {
            UI_Battle_Move_Icon icon = m_MoveIconPool.pop()!;
            icon.Pose.Position = new Vector3(i * ICON_OFFSET, 0, 0);
            icon.InitIcon();
            m_MoveIconList.Add(icon);
        }
        Pose.Position = middle - new Vector3((m_MoveIconList.Count - 1) * ICON_OFFSET / 2, 0, 0);
    }

    /// <summary>Follows the way that is drawn for the hero. What is longer than the row isn't shown.</summary>
    public void UpdateIcons()
    {
        if (m_CurrentTurnObj == null)
            return;
        List<BattleTile> way = m_CurrentTurnObj.MovePath;
        for (int i = 0; i < m_MoveIconList.Count; i++)
            if (i < way.Count)
                m_MoveIconList[i].SetIcon(way[i], PlayManager.Instance.RemainAP - (i + 1), isLast: i == way.Count - 1);
            else
                m_MoveIconList[i].InitIcon();
    }

    /// <summary>Two steps, and then a foe.</summary>
    [Sample]
    void Sample()
    {
        ResourceManager.Instance.CreateBattleObjectPool();
        BattleMapManager map = BattleMapManager.Instance;
        map.CreateBattleMap("BattleMapForest", "forest_1");
        CharInfo row = CharacterInfoManager.Instance.GetCharacterInfo(200005)!;
        BattleObject hero = ObjectFactory.ActiveTestPlayer(UserInfo.Instance.m_listAdvInfo[0], new BattleStatus(row.GetCharacterStatInfo(1)), 1, 2)!;
        BattleObject foe = ObjectFactory.ActiveTestMonster(row.ID, 1, 4, 2, BattleObject.DEFAULT_MONSTER_GROUP, false)!;
        hero.Pose.Scale = foe.Pose.Scale = BattleObject.DEFAULT_SCALE;
        PlayManager.Instance.RemainAP = 5;
        SettingIcons(hero);
        hero.MovePath.AddRange([map.GetBattleTile(2, 2)!, map.GetBattleTile(3, 2)!, map.GetBattleTile(4, 2)!]);
        UpdateIcons();
    }
}

/// <summary>One step.</summary>
public sealed class UI_Battle_Move_Icon : Component
{
    /// <summary>Whatever the last step leads to stands out.</summary>
    const float LastScale = 1.2f;

    [FromLayout] Picture m_Sprite;
    [FromLayout] Label m_Label;

    Picture m_BG => Get<Picture>()!;

    /// <summary>No way leads there yet.</summary>
    public void InitIcon()
    {
        m_BG.Colour = new Colour(0, 0, 0, 0.5f);
        Pose.Scale = Vector3.One;
        m_Sprite.Object.Active = m_Label.Object.Active = false;
    }

    public void SetIcon(BattleTile tile, int moveCount, bool isLast)
    {
        m_BG.Colour = Colour.White;
        Pose.Scale = isLast ? new Vector3(LastScale, LastScale, 1) : Vector3.One;
        BattleObject? there = tile.m_BattleObject;
        if (there == null)
            OnIcon(false, $"{moveCount}");
        else if (there.ObjectType != eBATTLE_OBJECT_TYPE.eBATTLE_OBJECT_CHARACTER)
            OnIcon(true, "img_obstacle");
        else
            OnIcon(true, there.IsPlayerside(true, true) ? "img_player" : "img_enemy");
    }

    /// <summary>A picture by its name, or a text.</summary>
    void OnIcon(bool bSprite, string name)
    {
        m_Sprite.Object.Active = bSprite;
        m_Label.Object.Active = !bSprite;
        if (bSprite)
            m_Sprite.Image = name;
        else
            m_Label.Text = name;
    }
}
