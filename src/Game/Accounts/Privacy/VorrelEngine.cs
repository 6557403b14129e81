using Engine;

namespace Game.Accounts;

public interface IConsentLoadListener
{
    void OnConsentLoaded();
    void OnFailure(int errorCode, string error);
}

public interface IConsentResultListener
{
    void OnConsentFinished(bool consentGiven);
    void OnFailure(int errorCode, string error);
}

/// <summary>The consent library's own popups.</summary>
public interface IVorrelSdkFacade
{
    void RequestConsentIfRequired(IConsentResultListener listener);
}

public interface IInstanceFactory
{
    IVorrelSdkFacade BuildVorrelSdkFacade();
}

/// <summary>Finds the popups of the platform. A desktop has none: there a request is never answered.</summary>
public static class VorrelEngine
{
    private static bool isBuilt;

    /// <summary>Set by a program whose platform has them.</summary>
    public static IInstanceFactory? Factory
    {
        get;
        set => (field, isBuilt) = (value, false);
    }

    public static IVorrelSdkFacade? VorrelSdkFacade
    {
        get
        {
            if (!isBuilt) field = Build();
            isBuilt = true;
            return field;
        }
    }

    public static void RequestConsentIfRequired(IConsentResultListener listener) => VorrelSdkFacade?.RequestConsentIfRequired(listener);

    private static IVorrelSdkFacade? Build()
    {
        if (Factory is not null) return Factory.BuildVorrelSdkFacade();
        Log.Warning("💣 💣 💣 💣Not detect RuntimePlatform");
        Log.Error("The typename for the Vorrel SDK Facade is null - failed to build Vorrel SDK Facade");
        return null;
    }
}
