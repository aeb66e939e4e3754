namespace WebMassage;

/// <summary>The heroes have lost. A battle that isn't over for good can go on from the panel that opens then.</summary>
public sealed class GAME_OVER(bool bContinue) : PacketBase
{
    public override void Send() => Post("/game/game_over.php", new Form());

    public override void Recv(WebCall resp, Json json)
    {
        BattleHud hud = PlayManager.Instance.Hud;
        hud.SetActive(false);
        hud.OpenGameOver(bContinue);
    }
}
