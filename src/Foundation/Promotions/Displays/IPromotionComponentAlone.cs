namespace Foundation.Promotions;

/// <summary>Shows its offers only while no other place of the screen shows one.</summary>
public interface IPromotionComponentAlone : IPromotionComponent;
