namespace Engine.Bodies;

/// <summary>Where a cast met a shape. A cast that began inside it has distance 0 and a normal against itself.</summary>
public readonly record struct ShapeHit(Shape Shape, float Distance, Vector3 Point, Vector3 Normal);
