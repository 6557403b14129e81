/*
 * Declares a sealed class without members or logic of its own.
 */
namespace Game.Progression;

public sealed class PointsBankManager;
