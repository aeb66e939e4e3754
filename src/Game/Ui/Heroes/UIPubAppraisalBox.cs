namespace Cairnwake.Game;

/// <summary>What somebody says of a hero.</summary>
public sealed partial class UIPubAppraisalBox : Component
{
    public PubAppraisalInfo? AppraisalInfo { get; private set; }

    public void Load(PubAppraisalInfo info) => AppraisalInfo = info;
}
