/*
 * Names the sides and finds a team's rival; None gives Local.
 */
namespace Rigward;

public enum Team { None, Local, Opponent }

public static class Teams
{
    public static Team OtherSide(this Team team) => team == Team.Local ? Team.Opponent : Team.Local;
}
