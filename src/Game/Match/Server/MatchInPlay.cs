using Game.Match.Board;
using Game.Match.Modes;

namespace Game.Match.Server;

/// <summary>What the server's messages change. There is one match at a time.</summary>
internal static class MatchInPlay
{
    public static PlayerRoundState Player => PlayerRoundStateManager.Instance!.PlayerRoundStateHandler.LocalPlayerRoundState;

    public static IPlayerEnergyHandler Energy => EnergyManager.Instance!.PlayerEnergyHandler;

    public static FieldManager Field => FieldManager.Instance!;

    public static NodeController Nodes => StadiumManager.Instance.Stadium!.NodeController;

    /// <summary>Messages may come while it still loads.</summary>
    public static bool IsPitchReady => StadiumManager.Instance.Stadium?.NodeController.GetAllLocalNodes().Length > 0;

    public static int CurrentRound => GameplayManager.Instance?.ActiveGameplay?.CurrentRoundNumber ?? 0;

    /// <summary>The footballer of a node stays where he was.</summary>
    public static void GiveBack(int nodeIndex)
    {
        Nodes.SetNodeLocked(nodeIndex, false);
        Nodes.IndexToNode(nodeIndex)?.ResetFootballerPosition();
    }
}
