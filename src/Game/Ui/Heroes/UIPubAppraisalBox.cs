namespace Cairnwake.Game;

/// <summary>What somebody says of a hero.</summary>
public sealed class UIPubAppraisalBox : Component
{
    public PubAppraisalInfo? AppraisalInfo { get; private set; }

    public void Load(PubAppraisalInfo info) => AppraisalInfo = info;
}
