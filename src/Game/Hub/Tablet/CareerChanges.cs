using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>Whatever can change the state of a job or a skill, as one thing to listen to.</summary>
static class CareerChanges
{
    /// <summary>Calls a listener when money, level, employer or skills change, until the scope ends.</summary>
    public static void Watch(Scope scope, Action listener)
    {
        EventManager.Subscribe<MoneyUpdated>(_ => listener(), scope);
        EventManager.Subscribe<XPEarned>(_ => listener(), scope);
        EventManager.Subscribe(Consts.EventNames.CompanyUpdated, listener, scope);
        SkillManager.Instance.WatchPurchases(scope, _ => listener());
    }
}
