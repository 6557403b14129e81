/*
 * Records a node's footballer by id, stars and level, which FieldManager compares with the avatar
 * standing there.
 */
using Engine;

namespace Game.Match.Board;

/// <summary>Who stands on a node.</summary>
[Serialized]
public sealed class FieldData
{
    [Serialized] public int NodeIndex { get; set; }
    [Serialized] public int FootballerId { get; set; }
    [Serialized] public int FootballerStars { get; set; }
    [Serialized] public int FootballerLevel { get; set; }
}
