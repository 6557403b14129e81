/*
 * Inherits its whole behaviour from HorizontalSwipeUIScrollBlocker and adds nothing.
 */
using Foundation.Ui;

namespace Game.Footballers;

public sealed class DeckUIScrollBlocker : HorizontalSwipeUIScrollBlocker;
