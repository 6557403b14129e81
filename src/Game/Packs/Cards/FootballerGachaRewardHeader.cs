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
        // The pure colour is too dark to read on the chip.
        footballerTypeText.Color = Color.Lerp(rarityColor, Color.White, 0.55f);
    }
}
