/*
 * Describes a consent in two shapes: a struct of plain integers, as the library hands it over, and
 * a typed value for the game, made from it by the internal constructor. Enums travel as numbers,
 * so the order of their members is part of the format: state 3 is Answered.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Game.Accounts;

public enum UserConsentApiVersion { Version1, Version2, Version3, Version4 }

public enum ConsentType { PrivacyPolicy, TargetedAds }

public enum ConsentState { Unavailable, NotRelevant, NotSeen, Answered }

/// <summary>
/// Unknown is 0, so a record whose popup type was left unset reads as Unknown.
/// </summary>
public enum ConsentPopupType
{
    Unknown,

    /// <summary>The game's own.</summary>
    Vy,

    /// <summary>The certified one of the consent library.</summary>
    Iab,
}

/// <summary>One consent as the library reports it.</summary>
public readonly record struct ConsentData(
    ConsentType type, ConsentState state, bool shouldAskConsent, bool consentIsGiven, bool readOnly, ConsentPopupType consentPopupType)
{
    /// <summary>
    /// The casts check no range: a number without a member passes through as an unnamed enum value.
    /// </summary>
    internal ConsentData(in MarshaledConsentData record) : this(
        (ConsentType)record.type, (ConsentState)record.state, record.shouldAskConsent != 0, record.consentIsGiven != 0, record.readOnly != 0,
        (ConsentPopupType)record.consentPopupType)
    {
    }

    public override string ToString()
    {
        var popup = Enum.IsDefined(consentPopupType) ? consentPopupType.ToString() : "Failed to Find Value in Enum";
        return string.Create(CultureInfo.InvariantCulture,
            $"<ConsentData> type: {type}, state: {state}, shouldAskConsent: {shouldAskConsent}, ConsentIsGiven: {consentIsGiven}, readOnly: {readOnly}, consentPopupType: {popup}");
    }
}

/// <summary>The library's record of one consent. Flags are true when they are not 0.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct MarshaledConsentData
{
    /// <summary>
    /// Sequential layout follows the order of declaration, so moving a field changes the record's
    /// form.
    /// </summary>
    public int type;
    public int state;
    public int shouldAskConsent;
    public int consentIsGiven;
    public int readOnly;
    public int consentPopupType;
}
