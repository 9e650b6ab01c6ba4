using System.Runtime.CompilerServices;

namespace Tervani;

/// <summary>
/// Works something out once for each key. Worlds and threads may share it, so neither key nor result may ever change.
/// </summary>
sealed class Memo<TKey, TResult>(Func<TKey, TResult> workOut) where TKey : class where TResult : class
{
    readonly ConditionalWeakTable<TKey, TResult> known = [];

    public TResult this[TKey key] => known.GetOrAdd(key, workOut);
}
