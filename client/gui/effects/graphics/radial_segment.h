#pragma once

#include <memory>

#include "client/gui/effects/graphics/inject_ui_vertex_data.h"
#include "engine/graphics/graphic.h"
#include "engine/graphics/sprite.h"
#include "engine/scene/property.h"

namespace qs {
class Camera;
}

namespace qs::effects {

enum class ArcDirection { Clockwise, CounterClockwise };
enum class ArcOrigin { Top, Right, Bottom, Left };  // where the angle 0 points
enum class UVMode {
  Linear,  // the sprite's width spans the segment
  Radial,  // the sprite's width spans a full circle
  Polar,   // the inner edge shows the sprite's centre, the outer edge a circle around it
};

// A sector of a ring around the pivot. It catches touches only within that shape, and can spread other objects along
// it. Angles are in degrees; radii are fractions of MinRectSize.
class RadialSegment final : public Graphic {
 public:
  Asset<const qs::Sprite> Sprite{"sprite", Presence::Optional};  // without it nothing is drawn
  Property<UVMode> UvMode{"uvMode", UVMode::Linear, this, &RadialSegment::MarkDirty};
  Property<Vector2> UvTiling{"uvTiling", {1, 1}, this, &RadialSegment::MarkDirty};
  Property<ArcDirection> RadialDirection{"radialDirection", ArcDirection::Clockwise, this, &RadialSegment::MarkDirty};
  Property<ArcOrigin> RadialOrigin{"radialOrigin", ArcOrigin::Left, this, &RadialSegment::MarkDirty};
  Property<float> MeshResolution{"meshResolution", 0.1f, this, &RadialSegment::MarkDirty};  // steps per degree
  // Each stands on the inner edge, points outwards, and is as high as the ring is wide.
  RefList<RectTransform> Containers{"containers"};

  float InnerRadius() const { return _innerRadius; }
  float OuterRadius() const { return _outerRadius; }
  float StartAngle() const { return _startAngle; }
  float SweepAngle() const { return _sweepAngle; }
  void SetInnerRadius(float radius);  // at most the outer radius
  void SetOuterRadius(float radius);  // at least the inner radius
  void SetStartAngle(float degrees);  // clamped to 0 to 360
  void SetSweepAngle(float degrees);  // clamped to 0 to 360
  // Sets them in this order, so the inner radius is limited by the old outer one.
  void SetNewValues(float innerRadius, float outerRadius, float startAngle, float sweepAngle);

  // Rebuilds the mesh and places the containers at the end of the frame.
  void MarkDirty();

  // Half the shorter side of the rectangle.
  float MinRectSize() const;
  Vector2 PolarToCartesian(float radius, float angle) const;
  // Ring 0 is the inner edge, ring 1 the outer.
  Vector2 GetUV(float ring, float angle) const;
  bool IsAngleInsideArc(float angle) const;
  bool Raycast(Vector2 screenPoint, const Camera* camera) const;
  void AutoAlignChildRectTransforms();

  void Draw(VertexBuffer& buffer) override;
  std::shared_ptr<Texture> MainTexture() const override { return Sprite ? Sprite->From : Texture::White(); }
  bool IsHit(Vector2 screenPoint) const override;

  void OnCreated() override;
  void OnRectChanged() override { MarkDirty(); }
  void OnLateUpdate() override;

 private:
  float GetOriginOffset() const;
  float GetRadialDirection() const { return RadialDirection == ArcDirection::CounterClockwise ? 1 : -1; }
  // Converts one of the segment's angles to an angle of the plane: counter-clockwise from the right.
  float ToPlaneAngle(float angle) const { return GetOriginOffset() + GetRadialDirection() * angle; }
  // These three return a point of the sprite, from (0, 0) to (1, 1).
  Vector2 LinearUVMap(float ring, float angle) const;
  Vector2 RadialUVMap(float ring, float angle) const;
  static Vector2 PolarUVMapping(float ring, float angle);

  Property<float> _innerRadius{"innerRadius", 0.5f, this, &RadialSegment::MarkDirty};
  Property<float> _outerRadius{"outerRadius", 1, this, &RadialSegment::MarkDirty};
  Property<float> _startAngle{"startAngle", 0, this, &RadialSegment::MarkDirty};
  Property<float> _sweepAngle{"sweepAngle", 90, this, &RadialSegment::MarkDirty};
  Handle<IInjectUIVertexData> _injector;
  bool _mustAlignChildren = true;
};

}  // namespace qs::effects
