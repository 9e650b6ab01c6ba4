using Engine.Picture;
using Sunmerra.Core;

namespace Sunmerra.Service;

/// <summary>The scene's pools of the litter on dirty spots, and of the effect of cleaning one.</summary>
public sealed class DirtTrashPoolManager : Singleton<DirtTrashPoolManager>
{
    /// <summary>The sorts of litter, each with a model on its root.</summary>
    [Authored] List<Template?> trashPrefabs = [];

    /// <summary>How many of each sort are made beforehand.</summary>
    [Authored(Min = 0)] int initialPerPrefab = 10;

    /// <summary>The effect, with particles on its root.</summary>
    [Authored] Template? particlePrefab;

    /// <summary>How many effects are made beforehand.</summary>
    [Authored(Min = 0)] int initialParticleCount = 3;

    /// <summary>Ends an effect and clears what it has in the air.</summary>
    public static void StopParticleSystems(Particles effect)
    {
        effect.Stop();
        effect.Clear();
    }

    /// <summary>Plays an effect from its beginning.</summary>
    public static void PlayPooledParticle(Particles effect)
    {
        effect.Clear();
        effect.Play();
    }

    /// <summary>A piece of any sort, and the sort's place in the list; none and -1 without sorts.</summary>
    public Model? GetRandomTrash(out int index)
    {
        List<int> sorts = [.. Enumerable.Range(0, trashPrefabs.Count).Where(place => trashPrefabs[place] is not null)];
        index = sorts.Count > 0 ? Chance.Pick(sorts) : -1;
        return index < 0 ? null : PoolManager.Instance.Get<Model>(trashPrefabs[index]!);
    }

    public Particles? GetParticle() =>
        particlePrefab is null ? null : PoolManager.Instance.Get<Particles>(particlePrefab);

    public void ReturnTrash(Model? trash) => PoolManager.Instance.Release(trash);

    public void ReturnParticle(Particles? effect) => PoolManager.Instance.Release(effect);

    protected override void OnCreate()
    {
        if (!TryRegister())
        {
            Object.Destroy();
            return;
        }

        foreach (var sort in trashPrefabs.OfType<Template>())
            PoolManager.Instance.Prewarm<Model>(sort, initialPerPrefab);
        if (particlePrefab is null) return;
        PoolManager.Instance.Register<Particles>(particlePrefab, onRelease: StopParticleSystems);
        PoolManager.Instance.Prewarm<Particles>(particlePrefab, initialParticleCount);
    }
}
