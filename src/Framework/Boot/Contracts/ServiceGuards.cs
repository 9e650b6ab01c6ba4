namespace Tervani;

/// <summary>Refuses, with a warning, to start a service that runs or to stop one that does not.</summary>
static class ServiceGuards
{
    public static bool MayStart(ICoreService service)
    {
        if (service.IsInitialized)
            Log.WarningFormat("Cannot initialize service of type '{0}'. It's already initialized.", service.GetType());
        return !service.IsInitialized;
    }

    public static bool MayStop(ICoreService service)
    {
        if (!service.IsInitialized)
            Log.WarningFormat("Cannot deinitialize service of type '{0}'. It is not initialized.", service.GetType());
        return service.IsInitialized;
    }
}
