using Rigward;

namespace Game.Match.Board;

public static class FieldPositionCalculator
{
    public static FieldPosition GetPuppetPosition(int index) => default!;
}
