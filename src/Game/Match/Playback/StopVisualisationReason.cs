/*
 * Tells a timeout from a lost connection; None, being zero, is the default.
 */
namespace Game.Match.Playback;

public enum StopVisualisationReason { None, Timeout, Disconnected }
