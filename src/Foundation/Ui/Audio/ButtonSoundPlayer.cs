/*
 * Triggers the shared click event on a pointer click, or when code calls PlayAudio.
 */
using Engine;

namespace Foundation.Ui.Audio;

/// <summary>Lets a button be heard.</summary>
public sealed class ButtonSoundPlayer : Component, IPointerClickHandler
{
    public void OnPointerClick(PointerEvent e) => PlayAudio();

    public void PlayAudio() => AudioEvents.buttonclickevent.Trigger(1, 0);
}
