/*
 * Lets a falling number rise beside each of the two duelling footballers. After a delay the step
 * takes the pair from Duel.First, writes one label for each, animates both together and destroys
 * them at the end. It assumes the player's side attacks, so it fits only a round scripted that
 * way.
 */
using System.Globalization;
using System.Numerics;
using Engine;
using Game.Match.Pitch;
using Rules.Footballers;

namespace Game.Tutorial;

/// <summary>In a duel each side's power falls by the other's.</summary>
public sealed class ShowStatDecreaseIndicatorStep : TutorialStep
{
    private const double ShowDelay = 1.5;

    /// <summary>
    /// BesideNumber is common to both labels, the other two push them apart: the attacker's ends up
    /// at (-1.1, 2.4, -0.2) from his position, the defender's at (1.1, 2.4, 0.2).
    /// </summary>
    private static readonly Vector3 BesideNumber = new(0, 2.4f, 0), AttackPowerFloatingTextOffset = new(-1.1f, 0, -0.2f), DefendPowerFloatingTextOffset = new(1.1f, 0, 0.2f);

    [Serialized] private Template attackPowerFloatingTextTemplate = null!, defendPowerFloatingTextTemplate = null!;

    protected override async Task CustomExecuteTask(CancellationToken cancellation)
    {
        await Wait.Seconds(ShowDelay, cancellation);
        var (own, opponent) = Duel.First();
        var (attacker, defender) = (own.AvatarInNode!, opponent.AvatarInNode!);
        // Crosswise: over the attacker stands the defender's defence, over the defender the
        // attacker's attack.
        Label[] texts =
        [
            Write(attackPowerFloatingTextTemplate, attacker, AttackPowerFloatingTextOffset, defender.StatsHandler.GetStat<MaxDefendPower>()),
            Write(defendPowerFloatingTextTemplate, defender, DefendPowerFloatingTextOffset, attacker.StatsHandler.GetStat<MaxAttackPower>()),
        ];
        try
        {
            // The animations know nothing of the cancellation; WaitAsync ends the wait early, and
            // the finally block then removes the labels in mid-flight.
            await Task.WhenAll(texts.Select(Rise)).WaitAsync(cancellation);
        }
        finally
        {
            foreach (var text in texts)
                if (text.Exists()) text.Owner.Destroy();
        }
    }

    private static Label Write(Template template, FootballerAvatar loser, Vector3 offset, Stat? power)
    {
        var text = template.Copy<Label>();
        text.Transform.Position = loser.Transform.Position + BesideNumber + offset;
        // A power of 350 gives "-350"; a missing stat leaves just the minus sign.
        text.Text = string.Create(CultureInfo.InvariantCulture, $"-{power?.TotalValue}");
        return text;
    }

    private static Task Rise(Label text)
    {
        var (place, size) = (text.Transform, text.Transform.LocalScale);
        place.LocalScale = size * 1.5f;
        place.ScaleTo(size, 0.2f);
        place.MoveTo(place.Position + new Vector3(0, 0, 0.6f), 1).SetDelay(0.3f).SetEase(Ease.InOutQuad);
        // The fade ends last, at 1.6 seconds against 1.3 for the move and 0.2 for the scaling, so
        // waiting for it covers all three.
        return text.FadeTo(0, 1).SetDelay(0.6f).SetEase(Ease.InOutQuad).CompletionAsync();
    }
}
