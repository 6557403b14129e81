/*
 * Names where in the goal a shot goes; Left is 0, hence the default.
 */
namespace Rigward;

public enum ShootSideOption { Left, Right, Center }
