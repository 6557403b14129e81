using Engine;
using Foundation.Core;

namespace Game.Packs;

/// <summary>Says what a footballer plays; his card says his name.</summary>
public sealed class FootballerGachaRewardHeader : Component
{
    [Serialized] private Label footballerTypeText = null!;

    public void Setup(string footballerType, Color rarityColor)
    {
        footballerTypeText.Text = StringUtils.ConvertToSentenceCase(footballerType);
        footballerTypeText.Color = rarityColor;
    }
}
