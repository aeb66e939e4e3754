using System.Reflection;
using System.Text.Json;
using Cairnwake.ContentBuilder;
using Cairnwake.LocalServices;
using Cairnwake.Tests;
using WebMassage;
using Player = Cairnwake.LocalServices.Player;

namespace Cairnwake.Journey;

/// <summary>
/// A player who goes on the journey with four heroes. He begins as a newcomer, plays against the real server, and uses
/// nothing but what the journey has brought him: no purchase, no draw, no gift of a day.
/// </summary>
sealed class Company : IDisposable
{
    /// <summary>Hired first, as the guide of the town has it. The other three are there from the start.</summary>
    const int Healer = 16;

    /// <summary>Who comes along, and where each of them stands in the team, the first one before all others.</summary>
    static readonly (int Hero, int Place)[] Four = [(4, 3), (1, 4), (5, 1), (Healer, 2)];

    static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    readonly World world = Content.NewWorld();
    readonly World.Scope scope;
    readonly LocalHost host;

    /// <summary>He goes on with a company that was kept, if there is one. With another seed he finds other things.</summary>
    public Company(int seed, string? kept = null)
    {
        scope = world.Enter();
        CustomAssetBundleManager.Instance.AllScriptParse();
        ResourceManager.Instance.CreateBattleObjectPool();
        // One seed for both would let what is found go by the same numbers as the blows.
        host = LocalHost.Start(new LocalHostOptions { ContentFolder = Content.OfProject().Target, Log = world.Log, Now = () => world.Clock.UtcNow, Seed = seed + 1 });
        host.Game.Beginning = Beginning.Town;
        host.Serve(world);
        PacketManager.HOST = host.Address;
        SERVER_JOIN join = new();
        join.Send();
        Settle(() => join.IsEnter);
        _ = Services.Current.Accounts.SignInAnonymously();
        Settle(() => Services.Current.Accounts.User is not null);
        world.Chance.Seed(seed);
        Visit();
        if (kept is not null)
            Restore(kept);
    }

    static UserInfo User => UserInfo.Instance;

    /// <summary>All that the server tells of the player, from which others can make the same company.</summary>
    public string Told { get; private set; } = "";

    public IEnumerable<AdvInfo> Heroes => Four.Select(one => User.m_listAdvInfo.Find(hero => hero.charInfo.HeroIndex == one.Hero)).OfType<AdvInfo>();

    public double Level => Heroes.Average(hero => hero.lvl);

    /// <summary>How much of the heroes' power comes from what they wear, in percent.</summary>
    public int PartOfGear
    {
        get
        {
            AdvInfo[] heroes = [.. Heroes];
            int power = heroes.Sum(Power);
            ItemSlot?[][] worn = [.. heroes.Select(hero => hero.itemSlot.ToArray())];
            Array.ForEach(heroes, hero => Array.Clear(hero.itemSlot));
            int bare = heroes.Sum(Power);
            foreach ((AdvInfo hero, ItemSlot?[] things) in heroes.Zip(worn))
                things.CopyTo(hero.itemSlot, 0);
            Array.ForEach(heroes, hero => hero.statInfo.UpdateStat(hero, false));
            return 100 * (power - bare) / power;
        }
    }

    static int Power(AdvInfo hero)
    {
        hero.statInfo.UpdateStat(hero, false);
        return hero.statInfo.GetPower();
    }

    /// <summary>The four who fight, of whichever world is entered.</summary>
    public static TeamMemeberInfo[] Party =>
    [
        .. from one in Four.Index()
           let hero = User.m_listAdvInfo.Find(hero => hero.charInfo.HeroIndex == one.Item.Hero)
           where hero is not null
           select new TeamMemeberInfo { AdvInfo = hero, Pos = one.Item.Place, Speed = Four.Length - one.Index },
    ];

    // ---- the way there and back

    /// <summary>Fights a stage as players do, and brings home what it gives.</summary>
    public StageFight Fight(StageInfo stage)
    {
        Rest(stage.NeedStamina);
        TeamInfo team = User.GetTeamInfo(1)!;
        team.ClearMemberInfo();
        Array.ForEach(Party, team.AddMember);
        Json entered = Ask("/game/enter_stage.php", ("enterStageId", stage.Id), ("enterTeamId", team.id), ("enterTeamInfo", Json.Write(new Team(team))));
        StageFight fight = StageFight.Fight(stage, team.ListMemberInfo.ToArray(), entered);
        fight.End!.Send();
        Settle(() => world.Busy == 0);
        if (fight.End.HasFailed)
            throw new InvalidOperationException($"The server doesn't believe the end of {stage.Id}");
        Visit();
        return fight;
    }

    /// <summary>Where he fights to grow stronger: where somebody finds what he can't go on without, or in the stage before this one.</summary>
    public StageInfo? Practice(StageInfo stage) =>
        Heroes.Where(IsAtLimit).OrderBy(hero => hero.trans).Select(hero => $"{Rebirth(hero)!.needPieceId}")
            .Select(keepsake => WorldMapManager.Instance.GetFloorInfoList().SelectMany(floor => floor.GetStageInfoList()).Where(other => other.grade > 0 && other.rewardInfo.Contains(keepsake)).MaxBy(other => other.rewardAdvExp))
            .FirstOrDefault(found => found is not null) ?? WorldMapManager.Instance.GetStageInfo(stage.beforeStageId);

    static AdvTransInfo? Rebirth(AdvInfo hero) => CharacterInfoManager.Instance.GetTransInfo(hero.charInfo.ID);

    static bool IsAtLimit(AdvInfo hero) => hero.lvl == hero.MaxLvl() && Rebirth(hero) is not null;

    /// <summary>Waits until there is stamina enough.</summary>
    void Rest(int stamina)
    {
        while (Stored.stamina < stamina)
            Wait(world.Clock.UtcNow.AddHours(3));
    }

    void Wait(DateTime until)
    {
        world.Clock.Set(until);
        Ask("/user/enter_lobby.php");
        Visit();
    }

    /// <summary>On the next day, does what people in town want to be done, if that goes by itself. Tells how much of it was done.</summary>
    public int RunErrands()
    {
        const int Tries = 3;
        Wait(world.Clock.UtcNow.Date.AddDays(1).AddHours(9));
        int done = 0;
        foreach (int quest in User.m_listQuestInfo.Select(quest => quest.questId).ToArray())
        {
            for (int i = 0; i < Tries && Open(quest) is { } stage; i++)
                Fight(stage);
            done += User.m_listQuestInfo.Exists(one => one.questId == quest && one.IsCompletePossible()) ? 1 : 0;
        }
        Prepare();
        return done;

        static StageInfo? Open(int id) => User.m_listQuestInfo.Find(quest => quest.questId == id && quest.IsProgressPossible2()) is { } quest ? WorldMapManager.Instance.GetStageInfo(quest.QuestInfo!.m_nStageID) : null;
    }

    // ---- in town

    /// <summary>Takes what is due, and makes the best of what there is.</summary>
    public void Prepare()
    {
        foreach (UserQuestInfo quest in User.m_listQuestInfo.Where(quest => quest.IsCompletePossible()).ToArray())
            Ask("/quest/clear.php", ("questId", quest.questId));
        foreach (FloorInfo floor in WorldMapManager.Instance.GetFloorInfoList())
            for (int step = 1; step <= 3; step++)
                if (AchieveManager.Instance.GetStageAchieveInfo(floor.Id) is { } stars && stars.IsPossibleComplete(step))
                    Ask("/game/stage_achieve_clear.php", ("stageAchieveId", stars.id), ("step", step));
        Visit();
        Hire();
        Dress();
        TellTales();
        foreach (AdvInfo hero in Heroes.OrderBy(hero => hero.trans).ToArray())
            if (IsAtLimit(hero) && hero.IsTransAble())
                Do("/adv_info/trans.php", ("advInvenId", hero.id));
        if (User.gold < Heroes.Where(IsAtLimit).Sum(hero => Rebirth(hero)!.needGold))
            return;
        foreach (AdvInfo hero in Heroes.ToArray())
            while (User.GetAdvInfo(hero.id) is { } one && one.IsTrainingAble())
                Do("/adv_info/training.php", ("advInvenId", one.id));
        Forge();
    }

    /// <summary>Everybody who would come: each hero more makes all others a little stronger.</summary>
    void Hire()
    {
        foreach (PubInfo row in PubManager.Instance.GetPubInfoList(true).Where(row => row.EMPLMatType != 0).ToArray())
            if (!User.m_listAdvInfo.Exists(hero => hero.charInfo.HeroIndex == row.HeroIndex) && UtilFunc.IsPayCheck(row.EMPLMatType, row.EMPLMatVal, false)
                && User.m_listAdvInfo.Count < User.AgitInfo.GetLevelInfo()!.slotCount)
                Do("/pub/empl_adv.php", ("emplAdvId", row.advCharId));
    }

    void Dress()
    {
        foreach (AdvInfo hero in Heroes.ToArray())
            if (User.GetAdvInfo(hero.id)!.RecommendItems().OfType<ItemSlot>().Select(item => item.id).ToArray() is { Length: > 0 } better)
                Do("/adv_info/adv_equip_item.php", ("advInvenId", hero.id), ("itemInvenIds", string.Join(';', better)));
    }

    /// <summary>Whoever knows least hears the next one.</summary>
    void TellTales()
    {
        foreach ((int index, ItemInfo tale) in ItemManager.Instance.GetTales().Index())
            while (User.ListInventory.Find(item => item.itemInfo.m_nID == tale.m_nID) is { cnt: > 0 } && Heroes.MinBy(hero => hero.exp) is { } hero && hero.lvl < hero.MaxLvl())
                Do("/adv_info/level_up.php", ("advInvenId", hero.id), ($"useMatCnt{index + 1}", 1));
    }

    /// <summary>Stones, and gear that nobody will wear, go into what the four wear, weapons first, and the least one of them before others.</summary>
    void Forge()
    {
        const int Materials = 5, Weapon = 0, Ring = 2;
        for (int place = Weapon; place <= Ring; place++)
            while (Heroes.Select(hero => hero.GetItemSlot(place)).OfType<ItemSlot>().Where(worn => !worn.IsMaxExp()).MinBy(worn => worn.lvl) is { } worn
                && User.ListInventory.Where(item => item.itemInfo.IsUpgradeMaterial() && !item.IsWorn && !item.IsLock).Take(Materials).ToArray() is { Length: > 0 } spare
                && User.gold > spare.Sum(item => ItemLevelUpManager.Instance.GetMaterialValue(item.itemInfo, item.lvl).Gold))
                Do("/forge/upgrade.php", ("upgradeItemInvenId", worn.id), ("materialItemInvenId", string.Join(';', spare.Select(item => item.id))));
    }

    public override string ToString() => $"{Level:0.0} levels, {User.m_listAdvInfo.Count} heroes, {User.gold} gold, {User.cash} crystals, {User.seed} seeds; "
        + string.Join(", ", Heroes.Select(hero => $"{hero.charInfo.Name} {hero.lvl} trained {hero.training} reborn {hero.trans} wears "
            + string.Join(' ', hero.itemSlot.Take(3).Select(item => item is null ? "-" : $"{(int)item.itemInfo.m_nGrade}/{item.lvl}"))));

    // ---- kept companies

    public void Keep(string file) => File.WriteAllText(file, JsonSerializer.Serialize(new Kept(Stored, Told), WithFields));

    /// <summary>What the server had told of a company that was kept.</summary>
    public static string ToldIn(string file) => JsonSerializer.Deserialize<Kept>(File.ReadAllText(file), WithFields)!.Told;

    /// <summary>How strong a company is of which only that is known. Whoever asks becomes its player.</summary>
    public static double LevelOf(string told)
    {
        User.Parse(Json.Parse(told));
        return Party.Average(member => member.AdvInfo!.lvl);
    }

    void Restore(string file)
    {
        Player before = JsonSerializer.Deserialize<Kept>(File.ReadAllText(file), WithFields)!.Player;
        world.Clock.Set(DateTime.SpecifyKind(before.latest, DateTimeKind.Utc));
        host.Data.Turn(() =>
        {
            Player player = host.Data.Find<Player>(User.id)!;
            foreach (FieldInfo field in typeof(Player).GetFields(BindingFlags.Instance | BindingFlags.Public).Where(field => field.Name is not (nameof(Player.id) or nameof(Player.account))))
                field.SetValue(player, field.GetValue(before));
            return 0;
        });
        Visit();
    }

    sealed record Kept(Player Player, string Told);

    // ---- the wire

    Player Stored => host.Data.Turn(() => host.Data.Find<Player>(User.id)!);

    /// <summary>Signs in, and knows everything as it is now.</summary>
    void Visit()
    {
        AccountUser user = Services.Current.Accounts.User!;
        Json account = Ask("/user/login.php", ("authId", user.Id), ("authToken", user.Token))["userInfo"];
        Told = Json.Write(account);
        User.Parse(account);
    }

    void Do(string script, params (string Name, object Value)[] fields)
    {
        Ask(script, fields);
        Visit();
    }

    Json Ask(string script, params (string Name, object Value)[] fields)
    {
        Question question = new(script, fields);
        question.Send();
        Settle(() => question.Answer.IsObject);
        return question.Answer.Has("errorCode") ? throw new InvalidOperationException($"{script} {string.Join(' ', fields)}: {question.Answer["errorCode"].Text}") : question.Answer;
    }

    void Settle(Func<bool> isDone)
    {
        while (!isDone())
        {
            world.Frame(world.Busy > 0 ? 0 : 0.1f);
            if (world.Busy > 0)
                Thread.Yield();
        }
    }

    public void Dispose()
    {
        host.Dispose();
        scope.Dispose();
    }

    sealed class Question(string script, (string Name, object Value)[] fields) : PacketBase
    {
        public Json Answer { get; private set; }

        public override void Send()
        {
            Form form = [];
            foreach ((string name, object value) in fields)
                form.Add(name, $"{value}");
            Post(script, form);
        }

        public override void Recv(WebCall resp, Json json) => Answer = json;

        public override void Error(Json json) => Answer = json;
    }
}
