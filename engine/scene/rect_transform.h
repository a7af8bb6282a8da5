#pragma once

#include <array>
#include <memory>

#include "engine/math.h"

namespace qs {

class Anchor;
class GameObject;

// A placement in world space, independent of the parent.
struct WorldPlacement {
  Vector3 Position;
  Quaternion Rotation;
  Vector3 Scale;
};

enum class Axis { Horizontal, Vertical };
enum class Edge { Left, Right, Top, Bottom };

// The position, rotation and scale of a scene object relative to its parent, and its rectangle.
//
// The anchors select an area of the parent's rectangle, from (0, 0) at bottom left to (1, 1). The object's size is that
// area's size plus SizeDelta. AnchoredPosition is the offset of its pivot from the matching point of that area. An
// object that needs no rectangle has size zero.
class RectTransform {
 public:
  explicit RectTransform(GameObject& owner) : _owner(owner) {}
  RectTransform(const RectTransform&) = delete;

  Vector3 LocalPosition() const;
  void SetLocalPosition(Vector3 position);
  Quaternion LocalRotation() const { return _rotation; }
  void SetLocalRotation(Quaternion rotation) { _rotation = rotation; }
  Vector3 LocalEuler() const { return _rotation.ToEuler(); }
  void SetLocalEuler(Vector3 degrees) { _rotation = Quaternion::Euler(degrees); }
  Vector3 LocalScale() const { return _scale; }
  void SetLocalScale(Vector3 scale) { _scale = scale; }

  Vector3 Position() const { return ToWorld({}); }
  void SetPosition(Vector3 world);
  Quaternion Rotation() const;
  void SetRotation(Quaternion world);
  Vector3 Euler() const { return Rotation().ToEuler(); }
  void SetEuler(Vector3 degrees) { SetRotation(Quaternion::Euler(degrees)); }
  Vector3 Scale() const;  // in world space; exact unless a parent is both rotated and stretched
  WorldPlacement GetWorldPlacement() const { return {Position(), Rotation(), Scale()}; }
  void SetWorldPlacement(const WorldPlacement& world);
  void LookAt(Vector3 world, Vector3 up = {0, 1, 0});

  Vector3 ToWorld(Vector3 local) const;
  Vector3 ToLocal(Vector3 world) const;

  Vector2 AnchorMin() const { return _anchorMin; }
  void SetAnchorMin(Vector2 anchor) { SetAnchors(anchor, _anchorMax); }
  Vector2 AnchorMax() const { return _anchorMax; }
  void SetAnchorMax(Vector2 anchor) { SetAnchors(_anchorMin, anchor); }
  void SetAnchors(Vector2 min, Vector2 max);
  Vector2 Pivot() const { return _pivot; }
  void SetPivot(Vector2 pivot);
  Vector2 AnchoredPosition() const { return _anchored.Flat(); }
  void SetAnchoredPosition(Vector2 position) { _anchored = {position.X, position.Y, _anchored.Z}; }
  Vector3 AnchoredPosition3D() const { return _anchored; }
  void SetAnchoredPosition3D(Vector3 position) { _anchored = position; }
  Vector2 SizeDelta() const { return _sizeDelta; }
  void SetSizeDelta(Vector2 delta);

  // The corners' distance from the anchors' corners.
  Vector2 OffsetMin() const { return _anchored.Flat() - _sizeDelta * _pivot; }
  void SetOffsetMin(Vector2 offset);
  Vector2 OffsetMax() const { return _anchored.Flat() + _sizeDelta * (Vector2{1, 1} - _pivot); }
  void SetOffsetMax(Vector2 offset);

  // Its own rectangle in its own space: the pivot is at (0, 0).
  Rectangle LocalRectangle() const;
  Vector2 Size() const;
  // Sets the size along one axis and leaves the anchors as they are.
  void SetSize(Axis axis, float size);
  // Anchors the edge to the same edge of the parent, at distance `inset`, and sets the size along that axis.
  void SetInset(Edge edge, float inset, float size);
  void Stretch();  // fills the parent

  // Bottom left, top left, top right, bottom right.
  std::array<Vector3, 4> WorldCorners() const;

  GameObject& Owner() const { return _owner; }
  RectTransform* Parent() const;

  // Copies everything except the parent.
  void CopyFrom(const RectTransform& other);

 private:
  friend class GameObject;

  Vector2 AnchorPoint() const;

  // Applies a change and notifies the objects that it resizes.
  template <class Change>
  void Resize(Change change);
  void CompareSize(Vector2 before) const;
  void NotifyResized() const;

  GameObject& _owner;
  Vector3 _anchored;
  Quaternion _rotation;
  Vector3 _scale{1, 1, 1};
  Vector2 _anchorMin{0.5f, 0.5f};
  Vector2 _anchorMax{0.5f, 0.5f};
  Vector2 _pivot{0.5f, 0.5f};
  Vector2 _sizeDelta;
};

// A RectTransform lives as long as its object, so it uses the object's anchor.
const std::shared_ptr<Anchor>& AnchorOf(const RectTransform* rect);

}  // namespace qs
