/*
 * Holds the texts and looks of the game's popups as one asset, reached through a static Instance.
 * Callers pick an entry and hand it to a popup, as GenericPopupUtils does for its errors. Entries
 * are shared: one with a "{0}" in its body is filled in through With or WithNumber, which return a
 * copy and leave the entry as it was.
 */
using Engine;

namespace Foundation.Ui;

/// <summary>What each feature's popup says.</summary>
public sealed class GenericPopupDataLoader : DataAsset
{
    /// <summary>The game's own, once its content has been loaded.</summary>
    public static GenericPopupDataLoader Instance { get; private set; } = null!;

    /// <summary>
    /// What GenericPopupUtils shows when its caller passes no data.
    /// </summary>
    [Serialized] public GenericPopupData ConfirmGenericErrorPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData PlaysElsewherePopupData { get; set; } = null!;
    [Serialized] public GenericPopupData ForeignServerPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData FullServerPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData ExitConfirmationPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData ExitDecidedMatchPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData ExitEditorPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData SoftUpgradePopupData { get; set; } = null!;
    [Serialized] public GenericPopupData ForcedUpgradePopupData { get; set; } = null!;
    [Serialized] public GenericPopupData LoginErrorPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData AlreadyLinkedPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData AccountDeletionRequestPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData AccountDeletionCancelledPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData AccountDeletionConfirmationPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData AccountDeletionOngoingWarningPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData AccountDeletedPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData DeckRefusedPopupData { get; set; } = null!;

    /// <summary>
    /// Its body gets the page's address in the place of "{0}" when no browser opens.
    /// </summary>
    [Serialized] public GenericPopupData NoBrowserPopupData { get; set; } = null!;
    [Serialized] public GenericPopupData NothingSavedPopupData { get; set; } = null!;

    /// <summary>
    /// Instance is null before this runs, whatever its type says, and an asset created later takes
    /// the place of an earlier one.
    /// </summary>
    protected override void OnCreated() => Instance = this;
}
