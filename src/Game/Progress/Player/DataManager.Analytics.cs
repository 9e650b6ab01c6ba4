/*
 * Passes analytics marks for quests and tutorial steps to SaveGameBridge; explicit implementation
 * makes them callable only through IAnalyticsRecord.
 */
using Sunmerra.Core;

namespace Sunmerra.Progress;

public sealed partial class DataManager : IAnalyticsRecord
{
    bool IAnalyticsRecord.TryMarkQuestKey(int hash) => SaveGameBridge.TryMarkAnalyticsQuestKey(hash);

    bool IAnalyticsRecord.TryMarkTutorialStepKey(int hash) => SaveGameBridge.TryMarkAnalyticsTutorialStepKey(hash);
}
