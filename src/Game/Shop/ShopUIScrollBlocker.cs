/*
 * Gives the shop its own type of HorizontalSwipeUIScrollBlocker, with unchanged behaviour.
 */
using Foundation.Ui;

namespace Game.Shop;

public sealed class ShopUIScrollBlocker : HorizontalSwipeUIScrollBlocker;
