namespace Cairnwake.Game;

/// <summary>What one kind of character did in a battle, for one side.</summary>
public sealed class BattleStatisticsInfo(int charId)
{
    public int CharId => charId;

    /// <summary>How many of them there were.</summary>
    public int Cnt { get; set; } = 1;
    public int DamageValue { get; set; }
    public int ReceiveDamageValue { get; set; }
    public int RestoreValue { get; set; }
}

/// <summary>Who did how much in a battle: counted while it is fought, and read again from what the server kept of a match.</summary>
public sealed class BattleStatisticsManager : Singleton<BattleStatisticsManager>
{
    /// <summary>Each side, in the order in which its characters appeared.</summary>
    public OrderedDictionary<int, BattleStatisticsInfo> dicMy { get; } = [];
    public OrderedDictionary<int, BattleStatisticsInfo> dicEnemy { get; } = [];

    /// <summary>The player attacked, in a match that the server kept.</summary>
    public bool IsAttack { get; set; }

    // Of all characters of a side together.
    public int MyMaxDamageValue => dicMy.Values.Sum(info => info.DamageValue);
    public int MyMaxReceiveDamageValue => dicMy.Values.Sum(info => info.ReceiveDamageValue);
    public int MyMaxRestoreValue => dicMy.Values.Sum(info => info.RestoreValue);
    public int EnemyMaxDamageValue => dicEnemy.Values.Sum(info => info.DamageValue);
    public int EnemyMaxReceiveDamageValue => dicEnemy.Values.Sum(info => info.ReceiveDamageValue);
    public int EnemyMaxRestoreValue => dicEnemy.Values.Sum(info => info.RestoreValue);

    public override void Init()
    {
        dicMy.Clear();
        dicEnemy.Clear();
        IsAttack = true;
    }

    // ---- counting

    /// <summary>A hero who comes again in another round is still the same one.</summary>
    public void AddAppear(BattleObject who)
    {
        if (SideOf(who) is not { } side)
            return;
        if (InfoOf(who) is not { } known)
            side.Add(who.CharacterID, new BattleStatisticsInfo(who.CharacterID));
        else if (!who.IsPlayerside(false, false))
            known.Cnt++;
    }

    /// <summary>Hits that missed or were blocked count for nobody.</summary>
    public void AddDamage(HistoryInfo hit)
    {
        if (!hit.HasHurt)
            return;
        if (InfoOf(hit.Owner) is { } dealer)
            dealer.DamageValue += hit.GetValue();
        if (InfoOf(hit.GetTarget()) is { } taker)
            taker.ReceiveDamageValue += hit.GetValue();
    }

    public void AddRestore(HistoryInfo heal)
    {
        if (InfoOf(heal.Owner) is { } healer)
            healer.RestoreValue += heal.GetValue();
    }

    /// <summary>Walls and the like are on neither.</summary>
    OrderedDictionary<int, BattleStatisticsInfo>? SideOf(BattleObject? who) =>
        who == null ? null : who.IsPlayerside(true, true) ? dicMy : who.IsMonster() ? dicEnemy : null;

    BattleStatisticsInfo? InfoOf(BattleObject? who) => SideOf(who)?.GetValueOrDefault(who!.CharacterID);

    // ---- as the server keeps it

    struct Document
    {
        public Row[] MyList, EnemyList;
    }

    struct Row
    {
        public int v1, v2, v3, v4, v5;
    }

    public string GetJson()
    {
        return Json.Write(new Document { MyList = Rows(dicMy), EnemyList = Rows(dicEnemy) });

        static Row[] Rows(OrderedDictionary<int, BattleStatisticsInfo> side) =>
            [.. side.Values.Select(info => new Row { v1 = info.CharId, v2 = info.Cnt, v3 = info.DamageValue, v4 = info.ReceiveDamageValue, v5 = info.RestoreValue })];
    }

    public void SetJson(Json json)
    {
        Read(json["MyList"], dicMy);
        Read(json["EnemyList"], dicEnemy);

        static void Read(Json list, OrderedDictionary<int, BattleStatisticsInfo> side)
        {
            foreach (Json row in list)
                side.TryAdd(row["v1"].Int, new BattleStatisticsInfo(row["v1"].Int)
                {
                    Cnt = row["v2"].Int, DamageValue = row["v3"].Int, ReceiveDamageValue = row["v4"].Int, RestoreValue = row["v5"].Int,
                });
        }
    }
}
