namespace Game.Footballers;

public interface IDebuffApplier
{
    /// <summary>A footballer out of position keeps only a part of his powers; then they are filled up.</summary>
    void ApplyDebuff(FootballerData footballerData, INode node);
}
