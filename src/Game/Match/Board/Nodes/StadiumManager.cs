using Foundation.Core;

namespace Game.Match.Board;

public sealed class StadiumManager : SingletonBehaviour<StadiumManager>
{
    public Stadium? Stadium { get; set; } = default!;
}
