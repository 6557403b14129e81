namespace Game.Footballers;

/// <summary>A place on the pitch, as far as footballers know one.</summary>
public interface INode
{
    /// <summary>The line that it belongs to: one of the interfaces below.</summary>
    Type NodeType { get; }
}

public interface IGoalKeeperNode;
public interface IDefendNode;
public interface IMidfieldNode;
public interface IForwardNode;
